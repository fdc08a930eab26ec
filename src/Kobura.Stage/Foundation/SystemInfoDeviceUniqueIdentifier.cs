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

    /// <summary>Without a password, the key is the only way back to the account.</summary>
    private const string Spare = "device-spare";

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(2);

    private static string? _known;

    static SystemInfoDeviceUniqueIdentifier() => GameState.SetStartValues(typeof(SystemInfoDeviceUniqueIdentifier));

    /// <summary>
    /// The key for the present server. Servers on other machines get one that is derived from the secret key and the host's name, so each server
    /// knows another one.
    /// </summary>
    public static string ForServer => GameState.ServerHost is { Length: > 0 } host
        ? Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.ASCII.GetBytes(getDeviceInfo()), Encoding.UTF8.GetBytes(host)))
        : getDeviceInfo();

    public static string getDeviceInfo()
    {
        if (_known is not { Length: > 0 })
        {
            _known = ReadOrMake();
        }

        return _known;
    }

    private static string ReadOrMake()
    {
        string? text = GameState.Storage.ReadText(File), known = Check(text);
        if (known is null)
        {
            string? spare = Check(GameState.Storage.TryReadText(Spare));
            if (text is not null)
            {
                GameState.World.Log.Warn(
                    $"The player's key can't be read and is kept as {GameState.Storage.PutAside(File)}; "
                    + $"{(spare is null ? "this is a new player for the server" : "its copy is used")}");
            }

            known = spare ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
            if (!GameState.Storage.TryWriteText(File, known))
            {
                GameState.World.Log.WarnOnce("The player's key can't be stored yet; without it the server won't know this player again");
                Task.Run(() => Insist(GameState.Storage, known));
            }
        }

        if (GameState.Storage.TryReadText(Spare) != known)
        {
            GameState.Storage.TryWriteText(Spare, known);
        }

        return known;
    }

    private static async Task Insist(PrivateStorage storage, string key)
    {
        while (storage.IsOpen && !storage.TryWriteText(File, key))
        {
            await Task.Delay(Pause).ConfigureAwait(false);
        }
    }

    private static string? Check(string? text) => text?.Trim() is { Length: >= 32 and <= 128 } key && key.All(char.IsAsciiLetterOrDigit) ? key : null;
}
