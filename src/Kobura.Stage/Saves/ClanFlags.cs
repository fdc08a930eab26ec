/*
 * Keeps clan flags as base64 text in a shared folder, each under a name made of its id, name and
 * date. Fetch downloads a flag and stores it once it has proved to decode; Read makes a texture of
 * the stored text, and Find takes a file name apart into a flag record without its picture.
 */
using Kobura.Engine;

namespace Kobura.Stage.Saves;

public static class ClanFlags
{
    private const string Folder = "flags";

    private const int MostFlags = 100;

    public static string getFileName(string id, string name, string date)
    {
        string all = $"Flag†{id}†{name}†{date}";
        // Slashes become '-' too, so a flag named "A/B" adds no folder to the path.
        string safe = string.Concat(all.Select(static c => char.IsLetterOrDigit(c) || c is '†' or ' ' or '_' or '.' ? c : '-'));
        return safe.Length <= 100 ? safe : safe[..100];
    }

    public static bool doesFileExists(string fileName) =>
        GameState.IsRunning && PrivateStorage.IsSafeName(fileName) && GameState.Storage.Exists(PathOf(fileName));

    /// <summary>
    /// The parts come back as the file name holds them, with characters replaced and the end
    /// perhaps cut off.
    /// </summary>
    public static JSONFlags.JSONFlag? Find(string fileName) =>
        fileName.Split('†') is ["Flag", var id, var name, var date] ? new() { FlagID = id, FlagName = name, FlagDate = date } : null;

    /// <summary>The flag's picture; null if it is missing or damaged. A damaged file is removed.</summary>
    public static Texture? Read(string fileName)
    {
        if (GameState.Storage.ReadText(PathOf(fileName)) is not { } text)
        {
            return null;
        }

        if (Decode(text) is { } picture)
        {
            return new Texture(picture, fileName);
        }

        GameState.Storage.Delete(PathOf(fileName));
        return null;
    }

    public static async Task<bool> Fetch(JSONFlags.JSONFlag flag)
    {
        var reply = await WebApi.Ask("downloadFlagWithID", [new("flag_id", flag.FlagID)]).ConfigureAwait(false);
        // Exactly one flag must come back and decode before anything is written, so a bad reply
        // leaves a stored file as it was.
        if (Records.TryFromJson<JSONFlags>(reply.Text)?.jsonFlags is not [var got] || Decode(got.FlagBase64) is null)
        {
            return false;
        }

        try
        {
            GameState.Storage.WriteText(PathOf(getFileName(flag.FlagID, flag.FlagName, flag.FlagDate)), got.FlagBase64 + "\n");
            GameState.Storage.KeepNewest(ServerFiles.Shared(Folder), MostFlags);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static string PathOf(string fileName) => ServerFiles.Shared($"{Folder}/{fileName}");

    private static Picture? Decode(string address)
    {
        // Skips a prefix up to the first comma; without a comma IndexOf gives -1, and the text is
        // taken from 0.
        string base64 = address[(address.IndexOf(',') + 1)..].Trim();
        // Four base64 characters hold at most three bytes, so the text's length is room enough.
        byte[] file = new byte[base64.Length];
        return Convert.TryFromBase64String(base64, file, out int length) ? PictureFiles.Decode(file[..length]) : null;
    }
}
