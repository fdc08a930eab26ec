using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Protocol.Social;

namespace Kobura.Game.Social;

/// <summary>A row of a list: a player's picture, sign and name, a quieter line, and what stands at the end. A click leads to all that can be done with them.</summary>
public sealed class PlayerListing : Button
{
    public const float RowHeight = 62f;

    /// <summary>The icon that no player can choose as their sign.</summary>
    internal const string OfFriends = "friendship";

    /// <param name="caption">Stands below the name.</param>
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

    /// <summary>
    /// The name in the colours that the player has chosen, with sign and clan in front of it, or above a long one. Behind it stand the marks of verified players and
    /// friends.
    /// </summary>
    public static WrapRow NameOf(ListedPlayer player, string role = Roles.Text)
    {
        var inks = NameInks.Of(NameColors.Read(player.Colors));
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
                // Above a long name a sign stands only beside a clan, never alone.
                ahead is null ? sign : null,

                // The letters of a heading get as small as others do.
                new Label(player.Name, role) { Verbatim = true, Wrap = false, Smallest = role == Roles.Heading ? 0.55f : 0.7f, Bold = true, Color = inks.Name },
                player.IsVerified ? new Icon("check", 14f) { Tip = "Verified" } : null,
                FriendSign(player),
            },
        };
        return new WrapRow { Gap = 6f, LineGap = 0f, Children = { ahead, name } };
    }

    /// <summary>Stands behind the names of friends alone, since others can have a similar name. Null for all others.</summary>
    public static Icon? FriendSign(ListedPlayer player) => player.Ties == Ties.Friends ? new Icon(OfFriends, 15f) { Tip = "Your friend" } : null;
}
