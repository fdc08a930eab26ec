/*
 * Provides the pictures of players, complaints and kept looks. Each source pairs a key with a
 * function that loads the data through Fetch. Keys contain the picture's number or the look's
 * version, so a changed picture gets a new key instead of sharing the old one's.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Player;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

public static class PlayerPictures
{
    // The golden angle, so that successive accounts get clearly different colours.
    private const int HueStepDegrees = 137;

    /// <summary>
    /// Accounts 1, 2 and 3 get the hues 137, 274 and 51 (411 - 360).
    /// </summary>
    public static FramedAvatar PictureOf(ListedPlayer player, float size) =>
        new(size) { Frame = player.Frame, Source = SourceOf(player), Ground = Color.FromHsv(player.Id * HueStepDegrees % 360, 0.3f, 0.95f) };

    public static PictureSource? SourceOf(ListedPlayer player) =>
        player.Picture == 0 ? null : new(Key(player, player.Picture), () => Fetch("getPlayerPicture", ("player", player.Id)));

    /// <summary>
    /// A view sent with the complaint goes first. A picture that the player still has shares the
    /// key of their ordinary picture; one changed since then is asked for through the report.
    /// </summary>
    public static PictureSource? SourceOf(OpenReport report) =>
        report.HasView ? new($"report-{report.Id}", () => Fetch("getPlayerPicture", ("player", report.About.Id), ("report", report.Id))) { CanBeWithdrawn = true }
        : report.Picture == 0 ? null
        : report.Picture == report.About.Picture ? SourceOf(report.About)
        : new(Key(report.About, report.Picture), () => Fetch("getPlayerPicture", ("player", report.About.Id), ("report", report.Id)));

    public static PictureSource SourceOf(World world, KeptLook look) => world.Get<WardrobePictures>().Of($"kept-{look.Id}-{look.Version}", async () =>
        await Fetch("getKeptLook", ("id", look.Id)).ConfigureAwait(false) is { } told ? AvatarStyle.Read(Encoding.UTF8.GetString(told)) : null);

    private static string Key(ListedPlayer player, long picture) => $"player-{player.Id}-{picture}";

    private static async Task<byte[]?> Fetch(string func, params (string Field, long Id)[] fields)
    {
        var reply = await WebApi.Ask(func, fields.Select(static f => new ExtraParam(f.Field, f.Id.ToString(CultureInfo.InvariantCulture)))).ConfigureAwait(false);
        // Base64 turns 4 characters into at most 3 bytes, so the text's length is room enough; the
        // unused end is cut off below.
        byte[] file = new byte[reply[1].Length];
        return reply.IsOk && Convert.TryFromBase64String(reply[1], file, out int length) ? file[..length] : null;
    }
}
