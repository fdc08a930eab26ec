using System.Security.Cryptography;

namespace Kobura.Game.Foundation;

/// <summary>
/// The player's only key: made at the first start and kept in private storage. It goes to the own server alone; never
/// show it, log it or give it to another player.
/// </summary>
public static class SystemInfoDeviceUniqueIdentifier
{
    private const string File = "device";

    public static string getDeviceInfo()
    {
        string? known = GameState.Storage.ReadText(File)?.Trim();
        if (known is { Length: >= 32 and <= 128 } && known.All(char.IsAsciiLetterOrDigit))
        {
            return known;
        }

        if (known is not null)
        {
            GameState.World.Log.Warn($"The player's key can't be read and is kept as {GameState.Storage.PutAside(File)}; this is a new player for the server");
        }

        string made = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        GameState.Storage.WriteText(File, made);
        return made;
    }
}
