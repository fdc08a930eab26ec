using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>
/// Moves the files of game versions before 2027 into the folders of <see cref="ServerFiles"/>. Those versions had one folder for all servers and
/// accounts. Names of files from servers on other machines began with "HOST@", and a file beside each land listed the accounts that had built there,
/// the latest builder first.
/// </summary>
internal static class FormerFiles
{
    /// <summary>What the player built in other players' rooms. The game converts it into worlds later.</summary>
    internal const string LeftWithHosts = "left-with-hosts";

    private const string BuildersExtension = ".owner", ProgressFile = "mysteries/progress";

    private static readonly string[] AccountFolders = ["things", "cubes", "mysteries"];

    private static readonly string[] ServerFolders =
    [
        "assets", "assets_qev", "assets_voices", "fetched-pictures", "flags", "handmade-online", "met-players", "paintings-online", "photos-online",
        "unpaid-battles", "unsent-letters",
    ];

    private static readonly string[] CopyFolders = ["waiting-lands", LeftWithHosts, "guests-work", "scene-draft"];

    private static PrivateStorage Storage => GameState.Storage;

    public static IEnumerable<string> AccountFiles =>
        AccountFolders.SelectMany(static folder => Storage.Files(folder).Select(name => $"{folder}/{name}"));

    /// <summary>Gives "HOST/ACCOUNT" of all accounts with files here, the latest builder first.</summary>
    public static string[] Move()
    {
        foreach (string folder in ServerFolders)
        {
            foreach (string name in Storage.Files(folder))
            {
                var (host, own) = Split(name);
                Move($"{folder}/{name}", $"{host}/{folder}/{own}");
            }
        }

        string[] owners =
        [
            .. AccountFiles.Where(static f => f.EndsWith(BuildersExtension, StringComparison.Ordinal)).OrderByDescending(TimeOf).SelectMany(BuildersIn)
                .Concat(AccountFiles.Where(IsProgress).Select(AccountOf).Where(static account => account.Length > 0).Select(FolderOf)).Distinct(),
        ];
        string last = owners.FirstOrDefault($"{ServerFiles.ThisMachine}/0");
        foreach (string file in AccountFiles.Where(static f => !f.EndsWith(BuildersExtension, StringComparison.Ordinal)).ToArray())
        {
            string text = Storage.ReadText(file)!;
            if (IsProgress(file))
            {
                string account = AccountOf(file);
                Move(file, $"{(account.Length > 0 ? FolderOf(account) : last)}/{ProgressFile}.json");
            }
            else if (file.EndsWith(".taken", StringComparison.Ordinal))
            {
                // Nothing reads these files any more.
                continue;
            }
            else if (file.EndsWith(KeptFiles.SentExtension, StringComparison.Ordinal))
            {
                // A note about an online land goes to the account that the note names. Notes about land in rooms have a blank in their names and are
                // dropped.
                var (host, land) = Split(Path.GetFileName(file));
                if (!land.Contains(' '))
                {
                    Move(file, $"{host}/{text.Split(' ')[^1]}/cubes/{land}");
                }
            }
            else
            {
                // Several accounts of this machine may have built on the same land. Each gets a copy.
                string[] theirs = [.. BuildersIn(Path.ChangeExtension(file, BuildersExtension)).DefaultIfEmpty(last)];
                Array.ForEach(theirs[1..], builder => Storage.WriteText($"{ServerFiles.Root}/{builder}/{file}", text));
                Move(file, $"{theirs[0]}/{file}");
            }
        }

        MoveCopies(last);

        foreach (string folder in ServerFolders.Concat(AccountFolders).Concat(CopyFolders).Where(static f => f != LeftWithHosts))
        {
            Storage.DeleteFolder(folder);
        }

        return owners is [] ? [last] : owners;
    }

    private static void MoveCopies(string last)
    {
        // Names are "HOST@ACCOUNT time", or "HOST@ACCOUNT host map kind" for what stood in another player's land.
        foreach (string file in CopyFolders[..2].SelectMany(static folder => Storage.Files(folder).Select(name => $"{folder}/{name}")).Where(static f => !f.EndsWith(" things", StringComparison.Ordinal)))
        {
            string account = Path.GetFileName(file).Split(' ')[0];
            Move(file, $"{(char.IsAsciiDigit(account.LastOrDefault()) ? FolderOf(account) : last)}/lands/{TimeOf(file).ToLocalTime():yyyy-MM-dd HH.mm.ss.fff}");
        }

        Move("land-before", $"{last}/lands/Back to what stood here before");
        Move("guests-work/land", $"{last}/lands/Last visit");
        Move("guests-work/things", "../world-safes/Last visit");
        Move("scene-draft/scene", "../world-npcs/Last scene");
    }

    private static void Move(string from, string to)
    {
        if (Storage.Exists(from) && !Storage.Exists($"{ServerFiles.Root}/{to}"))
        {
            Storage.Move(from, $"{ServerFiles.Root}/{to}");
        }
    }

    /// <summary>Lines are "HOST@ ACCOUNT", or " ACCOUNT" for a server on this machine. Lines without an account number are skipped.</summary>
    private static IEnumerable<string> BuildersIn(string file) =>
        (Storage.ReadText(file)?.Split('\n') ?? []).Where(static l => char.IsAsciiDigit(l.LastOrDefault())).Select(static l => FolderOf(l.Replace(" ", "", StringComparison.Ordinal)));

    private static bool IsProgress(string file) => file.StartsWith(ProgressFile, StringComparison.Ordinal);

    /// <summary>Empty for a player without a server.</summary>
    private static string AccountOf(string progress) => Records.TryFromJson<Notes>(Storage.ReadText(progress))?.Account ?? "";

    private static string FolderOf(string account)
    {
        var (host, number) = Split(account);
        return $"{host}/{number}";
    }

    private static (string Host, string Name) Split(string name) => name.Split('@', 2) is [var host, var rest] ? (host, rest) : (ServerFiles.ThisMachine, name);

    private static DateTime TimeOf(string file) => File.GetLastWriteTimeUtc(Storage.FullPath(file));

    private sealed class Notes
    {
        public string Account = "";
    }
}
