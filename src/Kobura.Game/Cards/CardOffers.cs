/*
 * Defines the answer that the inbox offers for letters of the trade kind. A letter without a
 * sender gets no button; otherwise the button marks the letter as read, closes the inbox and shows
 * the card canvas before opening its trade page.
 */
using Kobura.Engine;
using Kobura.Game.Social;
using Kobura.Protocol.Cards;
using Kobura.Stage;

namespace Kobura.Game.Cards;

/// <summary>Adds a button for the trade page to the letters about a trade.</summary>
internal static class CardOffers
{
    [Listed]
    private static readonly LetterAnswer InInbox = new(TCG_JSONTrade.LetterKind, static (inbox, letter) => letter.From is { } player
        ? [FriendRequests.Choice("Trade", player, "cards", Roles.Primary, _ => Look(inbox, letter))]
        : []);

    private static void Look(Screen inbox, Protocol.Social.Letter letter)
    {
        Mailbox.Instance.MarkAsRead(letter);
        inbox.Close();
        TCG_Manager.Instance.OnClick_ShowCanvas();
        TCG_Manager.Instance.Open(MenuPage.Trade);
    }
}
