/*
 * Makes 16:9 pictures of clan flags, each fetched from the web service by its number, under a
 * source key that holds that number.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social.Clans;

internal static class FlagPictures
{
    public static FetchedPicture PictureOf(int flag, float height) => new(SourceOf(flag), "flag") { Width = height * 16f / 9f, Height = height, Radius = 6f };

    private static PictureSource SourceOf(int flag) => new($"clan-flag-{flag}", async () =>
    {
        var reply = await WebApi.Ask("downloadFlagWithID", [new("flag_id", flag.ToString(CultureInfo.InvariantCulture))]).ConfigureAwait(false);
        string address = Records.TryFromJson<JSONFlags>(reply.Text)?.jsonFlags is [var got] ? got.FlagBase64 : "";
        byte[] file = new byte[address.Length];
        // Base64 starts after the comma; without one IndexOf gives -1 and decoding starts at 0.
        // Unreadable or empty data gives null.
        return Convert.TryFromBase64String(address[(address.IndexOf(',') + 1)..], file, out int length) && length > 0 ? file[..length] : null;
    });
}
