using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>
/// Paths of files that belong to one server, because servers use the same numbers for different things and players. Until the server has named the
/// player, <see cref="Own"/> gives the paths of the account that last played on it. The first account on a server takes over the files that were
/// made without an account.
/// </summary>
[GameStateHolder]
public static class ServerFiles
{
    /// <summary>Lists the accounts that have folders here as "HOST/FOLDER ACCOUNT", the last one played first.</summary>
    internal const string AccountsFile = Root + "/accounts of this machine";

    internal const string Root = "servers", ThisMachine = "localhost";

    private static string[]? _accounts;
    private static (string Host, long Account, string Folder) _current;

    static ServerFiles() => GameState.SetStartValues(typeof(ServerFiles));

    private static string Host => GameState.ServerHost.Length == 0 ? ThisMachine : GameState.ServerHost.Replace(':', '-');

    public static string Shared(string path) => $"{Root}/{Host}/{path}";

    public static string Own(string path)
    {
        long account = AllStaticMemberVariable.basicUser?.accountNumber ?? 0;
        if (_current.Folder is null || _current.Account != account || _current.Host != Host)
        {
            _current = (Host, account, Find(account));
        }

        return $"{Root}/{_current.Folder}/{path}";
    }

    private static string Find(long account)
    {
        var storage = GameState.Storage;
        _accounts ??= storage.ReadText(AccountsFile)?.Split('\n') ?? Array.ConvertAll(FormerFiles.Move(), static a => $"{a} {a.Split('/')[1]}");
        string first = $"{Host}/0";
        string[] here = Array.FindAll(_accounts, static a => a.StartsWith(Host + '/', StringComparison.Ordinal));
        string now = Array.Find(here, a => account == 0 || a.EndsWith($" {account}", StringComparison.Ordinal))
            ?? (here is [] || here[0] == first + " 0" ? $"{first} {account}" : $"{Host}/{account} {account}");
        string folder = now.Split(' ')[0];
        if (here is [] && _accounts is [var elsewhere, ..])
        {
            CopyBuildings($"{Root}/{elsewhere.Split(' ')[0]}", $"{Root}/{folder}");
        }

        if (now != _accounts.FirstOrDefault() || !storage.Exists(AccountsFile))
        {
            _accounts = [now, .. _accounts.Where(a => a.Split(' ')[0] != folder)];
            storage.TryWriteText(AccountsFile, string.Join('\n', _accounts));
        }

        return folder;
    }

    private static void CopyBuildings(string from, string to)
    {
        var storage = GameState.Storage;
        foreach (string file in new[] { "things", "cubes" }.SelectMany(folder => storage.Files($"{from}/{folder}").Select(name => $"{folder}/{name}"))
            .Where(static f => !f.EndsWith(KeptFiles.SentExtension, StringComparison.Ordinal)))
        {
            storage.TryWriteBytes($"{to}/{file}", storage.ReadBytes($"{from}/{file}")!);
        }
    }
}
