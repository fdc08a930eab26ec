using System.Globalization;
using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>Named copies of one kind of thing, a file each.</summary>
public sealed class SaveSlots<T>(string folder, bool enciphered = false)
    where T : class
{
    public IReadOnlyList<string> Names => GameState.Storage.Files(folder);

    public static string? FileName(string typed)
    {
        string name = string.Concat(typed.Select(static c => ":/\\?\"<>|".Contains(c) ? '_' : c)).TrimEnd('.', ' ');
        return PrivateStorage.IsSafeName(name) ? name : null;
    }

    /// <summary>Whether a typed name can be stored and sent unchanged. Characters that divide paths and messages are not allowed.</summary>
    public static bool IsName(string typed) => FileName(typed) == typed && typed.AsSpan().IndexOfAny('#', '†') < 0;

    /// <summary>Ignores upper and lower case, as some disks do.</summary>
    public string? Find(string name) => Names.FirstOrDefault(n => n.Equals(name, StringComparison.OrdinalIgnoreCase));

    public string FreeName()
    {
        string time = DateTime.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture), name = time;
        for (int i = 2; Names.Contains(name); i++)
        {
            name = $"{time} ({i})";
        }

        return name;
    }

    public void Save(string name, T record) => GameState.Storage.WriteText($"{folder}/{name}", TextOf(record));

    public bool SaveIfPossible(string name, T record) => GameState.Storage.TryWriteText($"{folder}/{name}", TextOf(record));

    /// <summary>Null if the file is gone or damaged.</summary>
    public T? Load(string name)
    {
        string? text = GameState.Storage.ReadText($"{folder}/{name}");
        try
        {
            return Records.TryFromJson<T>(enciphered && text is not null ? Ciphers.DecryptText(text, SaveGame.FileKey) : text);
        }
        catch (Exception e) when (e is FormatException or System.Security.Cryptography.CryptographicException)
        {
            return null;
        }
    }

    public void Rename(string name, string to) => GameState.Storage.Move($"{folder}/{name}", $"{folder}/{to}");

    public void Delete(string name) => GameState.Storage.Delete($"{folder}/{name}");

    private string TextOf(T record)
    {
        string json = Records.ToJson(record);
        return (enciphered ? Ciphers.EncryptText(json, SaveGame.FileKey) : json) + "\n";
    }
}
