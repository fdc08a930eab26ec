using System.Security.Cryptography;
using System.Text;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Multiplayer.Lobby;

/// <summary>Names the lobby. Only players in the same lobby meet. Incompatible versions and different editions have separate lobbies.</summary>
public static class LobbyVersion
{
    private static readonly Lazy<string> Fingerprint = new(static () =>
    {
        var shown = GameCode.Marked<PartOfAttribute>().Cast<Type>().Where(static t => t.IsAssignableTo(typeof(IShown)))
            .Select(static t => $"{t.Name} {((IShown)Activator.CreateInstance(t)!).Length}").Order(StringComparer.Ordinal);
        string all = string.Join('\n', [.. DeedKind.Meaning, .. shown, .. MovementCode.Meaning]);
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(all)).AsSpan(0, 6));
    });

    /// <summary>The version that this game sends to the rooms service. Its last word is the edition.</summary>
    public static string Now => $"{WebApi.Version} {Fingerprint.Value} {AllStaticMemberVariable.GAME.ToString().Split('_')[0]}";
}
