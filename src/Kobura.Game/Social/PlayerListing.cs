/*
 * Draws a player as a clickable row: picture, name with caption below, and optional widgets at the
 * end. NameOf builds the name with clan, signs and colours, and is public like FriendSign, so that
 * other views can show names the same way.
 */
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Protocol.Social;

namespace Kobura.Game.Social;

public sealed class PlayerListing : Button
{
    public const float RowHeight = 62f;

    internal const string FriendIcon = "friendship";

    /// <summary>
    /// Changes the caption it is given, and hides it when its text is empty at this moment. Null
    /// entries in end are left out, so callers can pass optional widgets directly.
    /// </summary>
    public PlayerListing(ListedPlayer player, Label caption, Action clicked, params Widget?[] end)
    {
        (caption.Role, caption.Wrap, caption.Visible) = (Roles.Caption, false, caption.Text.Length > 0);
        (Role, Clicked, Name, Padding) = (Roles.Item, clicked, player.Name, new Edges(8f, 4f));
        Children.Add(new Row
        {
            Gap = 10f,
            Across = Align.Center,
            Children =
            {
                PlayerPictures.PictureOf(player, 52f),
                new Column { Gap = 0f, Grow = 1f, Children = { NameOf(player), caption } },
                end.OfType<Widget>(),
            },
        });
    }

    public static WrapRow NameOf(ListedPlayer player, string role = Roles.Text)
    {
        var inks = NameInks.Of(NameColors.Read(player.Colors));
        // The sign stands before whatever comes first: the clan if there is one, otherwise the
        // name. The two conditions on ahead must stay opposite, or the same icon would be put into
        // two rows or none.
        var sign = player.Sign.Length > 0 ? new Icon(player.Sign, 18f) { Color = inks.Sign } : null;
        var ahead = player.Clan.Length == 0 ? null : new Row
        {
            Gap = 6f,
            Children =
            {
                sign,
                new Label($"[{player.Clan}]", role)
                {
                    Verbatim = true, Wrap = false, Bold = true, TextSize = 12f, Color = inks.Clan,
                    Tip = $"\"{player.ClanName}\": {ClanRanks.Names[player.ClanRank]}",
                },
            },
        };
        var name = new Row
        {
            Gap = 6f,
            Children =
            {
                ahead is null ? sign : null,

                new Label(player.Name, role) { Verbatim = true, Wrap = false, LeastTextScale = role == Roles.Heading ? 0.55f : 0.7f, Bold = true, Color = inks.Name },
                player.IsVerified ? new Icon("check", 14f) { Tip = "Verified" } : null,
                FriendSign(player),
            },
        };
        // Clan and name are separate rows, so a narrow place can break the line between them but
        // not inside either.
        return new WrapRow { Gap = 6f, LineGap = 0f, Children = { ahead, name } };
    }

    public static Icon? FriendSign(ListedPlayer player) => player.Ties == Ties.Friends ? new Icon(FriendIcon, 15f) { Tip = "Your friend" } : null;
}
