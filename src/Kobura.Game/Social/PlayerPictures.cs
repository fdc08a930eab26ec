using System.Globalization;
using Kobura.Game.Accounts;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>The pictures that players show of themselves.</summary>
public static class PlayerPictures
{
    /// <summary>The player's picture in its frame; it is fetched when it comes into view, and once only.</summary>
    public static FramedAvatar PictureOf(ListedPlayer player, float size) => new(size) { Frame = player.Frame, Source = SourceOf(player) };

    /// <summary>A look that a player keeps on a hanger.</summary>
    public static PictureSource SourceOf(KeptLook look) => new($"hanger-{look.Id}-{look.Version}", () => Fetch("getKeptLook", "id", look.Id));

    private static PictureSource? SourceOf(ListedPlayer player) =>
        player.Picture == 0 ? null : new($"player-{player.Id}-{player.Picture}", () => Fetch("getPlayerPicture", "player", player.Id));

    private static async Task<byte[]?> Fetch(string func, string field, long id)
    {
        var reply = await WebApi.Ask(func, [new(field, id.ToString(CultureInfo.InvariantCulture))]).ConfigureAwait(false);
        byte[] file = new byte[reply[1].Length];
        return reply.IsOk && Convert.TryFromBase64String(reply[1], file, out int length) ? file[..length] : null;
    }
}
