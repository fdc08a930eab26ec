/*
 * Shows cards in pages under a filter, and lets the chosen card be put in the deck or marked for
 * trade. Ask loads one page for the filter that is set, and a new filter restarts the list. Toggle
 * sends a change to the server, writes the answer into the card, and then refreshes description,
 * list and deck.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Poses;
using Kobura.Protocol.Cards;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

internal sealed partial class CollectionPage : CardPage
{
    private const int PageSize = 24;

    private static readonly (string Text, CardFilter Filter)[] Filters =
    [
        ("All cards", CardFilter.AllVisibleCards), ("My cards", CardFilter.AllMyCards), ("My deck", CardFilter.MyDeck),
        ("Marked for trade", CardFilter.MarkedForTrade), ("In a trade", CardFilter.InTrade),
    ];

    private TCG_JSONCard? _chosen;

    public override void Begin()
    {
        _filter.Changed = _ => _list.Restart();
        _list.Restart();
        ShowDeck();
        Describe();
    }

    /// <summary>
    /// Pages count from 0 here and from 1 in the request. A failed load and an empty result both
    /// give null.
    /// </summary>
    private async Task<Page<TCG_JSONCard>?> Ask(int page)
    {
        var got = await TCG_Service.Load<TCG_JSONCards>(
            "loadAllCards", new("page", Text(page + 1)), new("filterValue", Filters[_filter.Index].Filter.ToString()), new("limit", Text(PageSize))).ConfigureAwait(false);
        return got is null || (got.totalPages == 0) ? null : new(got.jsonTCGCards, got.totalElements);
    }

    private void Choose(TCG_JSONCard card)
    {
        _chosen = card;
        Describe();
    }

    private void OnClick_ToggleInDeck() => Toggle("updadeToggleCard", _inDeck);

    private void OnClick_ToggleForTrade() => Toggle("updateToggleTradeCard", _forTrade);

    private void OnClick_Snapshot()
    {
        PhoneCameraManager.Instance.OnClick_TakePictureScreenshotFashion();
    }

    private void Toggle(string func, Widget pressed)
    {
        // Needs a chosen card. The local variable keeps it, so a late reply still changes the card
        // that was sent, even if another has been chosen since.
        var card = _chosen!;
        Canvas.Send(func, pressed, reply =>
        {
            // The new state comes from the reply and isn't flipped here; func decides which of the
            // two flags gets it.
            int isOn = reply[1] == "1" ? 1 : 0;
            (card.in_deck, card.for_trade) = func == "updadeToggleCard" ? (isOn, card.for_trade) : (card.in_deck, isOn);
            Describe();
            _list.Reload();
            ShowDeck();
        }, [new("toggleCardKey", card.card_key), new("toggleCardId", card.id)]);
    }

    private void ShowDeck() => TCG_Service.Post(Canvas, "loadMyDeck", reply =>
    {
        if (Records.TryFromJson<TCG_JSONCards>(reply.Text) is { } deck)
        {
            _deck.Children.Set(deck.jsonTCGCards.Select(DeckCard));
        }
    });

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
