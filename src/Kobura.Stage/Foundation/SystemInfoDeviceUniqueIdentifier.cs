using System.Security.Cryptography;
using System.Text;
using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>
/// The device's secret key, with which the player logs in. It is made at the first start and kept in private storage. Never show it,
/// log it or send it to another player.
/// </summary>
[GameStateHolder]
public static class SystemInfoDeviceUniqueIdentifier
{
    internal const string File = "device";

    /// <summary>A copy of the key. Without a password, the key is the only way back to the account.</summary>
    private const string SpareFile = "device-spare";

    private static readonly TimeSpan RetryPause = TimeSpan.FromSeconds(2);

    private static string? _key;

    static SystemInfoDeviceUniqueIdentifier() => GameState.SetStartValues(typeof(SystemInfoDeviceUniqueIdentifier));

    /// <summary>
    /// The key for the present server. For a server on another machine it is derived from the secret key and the host's name, so that no server
    /// learns the key for another one.
    /// </summary>
    public static string ForServer => GameState.ServerHost is { Length: > 0 } host
        ? Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.ASCII.GetBytes(getDeviceInfo()), Encoding.UTF8.GetBytes(host)))
        : getDeviceInfo();

    public static string getDeviceInfo()
    {
        if (_key is not { Length: > 0 })
        {
            _key = ReadOrMake();
        }

        return _key;
    }

    private static string ReadOrMake()
    {
        string? text = GameState.Storage.ReadText(File), known = ParseKey(text);
        if (known is null)
        {
            string? spare = ParseKey(GameState.Storage.TryReadText(SpareFile));
            if (text is not null)
            {
                GameState.World.Log.Warn(
                    $"The player's key can't be read and is kept as {GameState.Storage.RenameDamaged(File)}; "
                    + $"{(spare is null ? "this is a new player for the server" : "its copy is used")}");
            }

            known = spare ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
            if (!GameState.Storage.TryWriteText(File, known))
            {
                GameState.World.Log.WarnOnce("The player's key can't be stored yet; without it the server won't know this player again");
                Task.Run(() => RetryStoring(GameState.Storage, known));
            }
        }

        if (GameState.Storage.TryReadText(SpareFile) != known)
        {
            GameState.Storage.TryWriteText(SpareFile, known);
        }

        return known;
    }

    private static async Task RetryStoring(PrivateStorage storage, string key)
    {
        while (storage.IsOpen && !storage.TryWriteText(File, key))
        {
            await Task.Delay(RetryPause).ConfigureAwait(false);
        }
    }

    private static string? ParseKey(string? text) => text?.Trim() is { Length: >= 32 and <= 128 } key && key.All(char.IsAsciiLetterOrDigit) ? key : null;
}
