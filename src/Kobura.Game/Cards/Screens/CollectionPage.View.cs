/*
 * Lays out the page of the player's cards: a filter and a total over a paged grid, the deck
 * beneath it, and a side column with the chosen card. The constructor builds the frame once around
 * widgets kept in fields, and later changes only replace their text or children. Grid and deck
 * cards both report a click through Choose, while Describe fills the side column from _chosen. A
 * card with a count of 0 is still listed, but covered and pale.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

internal sealed partial class CollectionPage
{
    private const float CardWidth = 112f, DeckWidth = 76f, LargeWidth = 252f;

    /// <summary>
    /// The options follow the order of Filters, so an index in the drop-down is also an index into
    /// Filters.
    /// </summary>
    private readonly DropDown _filter = new([.. Filters.Select(static f => f.Text)]) { Name = "card-filter", Width = 220f };
    private readonly Label _total = new("", Roles.Caption) { Name = "card-total" };
    private readonly Row _deck = new() { Gap = 10f, Name = "deck" };
    private readonly Column _large = new() { Gap = 10f, Width = LargeWidth, Name = "large-card" };
    /// <summary>
    /// This button and the next get their click actions in the constructor, since a field
    /// initializer can't refer to instance methods. Describe sets their texts for the chosen card.
    /// </summary>
    private readonly Button _inDeck = new("", null, Roles.Primary, "check") { Name = "in-deck" };
    private readonly Button _forTrade = new("", null, Roles.Button, "friendship") { Name = "for-trade" };
    private readonly PagedList<TCG_JSONCard> _list;

    public CollectionPage(TCG_Canvas canvas)
        : base(canvas)
    {
        static BlankState Nothing() => new("cards", "Nothing here yet", "Win battles to collect cards.");
        // Built here and not at the field, because it needs the canvas and the instance methods
        // Ask and Card. PageArrived ties the total to the list, so the count is written anew when
        // a page comes in.
        _list = new(canvas, PageSize, Ask, Card, Nothing, "The cards can't be had now.") { Grow = 1f, PageArrived = ShowTotal };
        (_list.List.CellWidth, _list.List.RowHeight, _list.List.Gap, _list.List.Name) = (CardWidth, (CardWidth * CardPaint.HeightPerWidth) + 8f, 12f, "collection");
        (_inDeck.Clicked, _forTrade.Clicked) = (OnClick_ToggleInDeck, OnClick_ToggleForTrade);
        Children.Add(Sheet("Cards", "cards", new Row
        {
            Gap = 22f,
            Grow = 1f,
            Across = Align.Stretch,
            Children =
            {
                new Column
                {
                    Gap = 12f,
                    Grow = 1f,
                    Children =
                    {
                        new Row { Gap = 14f, Children = { _filter, _total } },
                        _list,
                        new Panel
                        {
                            Role = Roles.Card,
                            Padding = new Edges(14f, 8f),
                            Children = { new Row { Gap = 16f, Children = { new Label("My deck", Roles.Heading) { Width = 86f }, _deck } } },
                        },
                    },
                },
                _large,
            },
        }));
    }

    private CardPictures Pictures => World.Get<CardPictures>();

    /// <summary>
    /// Only a count of exactly 1 takes the singular, so an empty list reads "0 cards".
    /// </summary>
    private void ShowTotal() => _total.Text = _list.List.Count == 1 ? "1 card" : $"{_list.List.Count} cards";

    /// <summary>
    /// The marks lie over the card's corner and let clicks through, so a click on them still
    /// reaches the card and chooses it. A running trade wins over a mere offer: with for_trade and
    /// in_trade both 1, the mark is #FF0059. A null entry stands for a mark that doesn't apply, and
    /// the count shows from 2 upwards.
    /// </summary>
    private Widget Card(TCG_JSONCard card) => new()
    {
        Children =
        {
            new TCG_CardListing(card, Pictures)
            {
                // Cards the player lacks keep their click action, because Describe then explains
                // how to get them.
                IsFaceDown = card.card_count == 0, IsPale = card.card_count == 0, Clicked = () => Choose(card), Width = CardWidth,
                Height = CardWidth * CardPaint.HeightPerWidth, Anchor = Engine.Anchor.Center,
            },
            new Row
            {
                Anchor = Engine.Anchor.BottomRight,
                Gap = 3f,
                IsClickThrough = true,
                Children =
                {
                    card.for_trade == 1 || card.in_trade == 1 ? new Mark("friendship", card.in_trade == 1 ? "#FF0059" : "#6B7280") : null,
                    card.in_deck == 1 ? new Mark("check", "#FF0DDF") : null,
                    card.card_count > 1 ? new Badge($"×{card.card_count}") { Verbatim = true } : null,
                },
            },
        },
    };

    private TCG_CardListing DeckCard(TCG_JSONCard card) => new(card, Pictures) { Width = DeckWidth, Height = DeckWidth * CardPaint.HeightPerWidth, Clicked = () => Choose(card) };

    /// <summary>
    /// Must run again after _chosen or the flags of the chosen card change, since the texts and
    /// buttons are worked out only here.
    /// </summary>
    private void Describe()
    {
        if (_chosen is not { } card)
        {
            _large.Children.Set([new BlankState("hand", "Choose a card", "Click one of yours to see it large.")]);
            return;
        }

        // rarity_power counts from 1 and RarityType from 0, so a power of 3 is cast from 2.
        string rarity = RarityBars.NameOf((RarityType)(card.rarity_power - 1));
        if (card.card_count == 0)
        {
            // The deck and trade buttons are left out here, so neither can be pressed for a card
            // the player doesn't have. The rarity name is translated on its own before it is put
            // into the sentence.
            _large.Children.Set(
            [
                new TCG_CardListing(card, Pictures) { IsFaceDown = true, IsPale = true, Width = LargeWidth, Height = LargeWidth * CardPaint.HeightPerWidth, Name = "missing-card" },
                new Label(rarity, Roles.Heading) { TextAlign = Align.Center },
                new Label(
                    $"You don't have it yet. Battles fill the bar \"{TranslationManager.Instance.Translate(rarity)}\", and a full one can bring this card. You can also trade for it.",
                    Roles.Caption)
                {
                    TextAlign = Align.Center,
                },
            ]);
            return;
        }

        (_inDeck.Text, _inDeck.Role, _inDeck.Icon) = card.in_deck == 1 ? ("Take out of the deck", Roles.Button, "minus") : ("Put into the deck", Roles.Primary, "plus");
        (_forTrade.Text, _forTrade.Selected) = (card.for_trade == 1 ? "Marked for trade" : "Mark for trade", card.for_trade == 1);
        // _inDeck and _forTrade are the same two objects for each card, so their text, role, icon
        // and selection have to be set anew above before they are shown.
        _large.Children.Set(
        [
            new TCG_CardListing(card, Pictures) { Width = LargeWidth, Height = LargeWidth * CardPaint.HeightPerWidth, Name = "chosen-card" },
            new Label(rarity, Roles.Heading) { TextAlign = Align.Center },
            new Label(card.card_count == 1 ? "You have one" : $"You have {card.card_count}", Roles.Caption) { TextAlign = Align.Center },
            _inDeck,
            _forTrade,
            new Button("Take a picture", OnClick_Snapshot, Roles.Quiet, "camera") { Name = "snapshot" },
        ]);
    }

    private sealed class Mark(string icon, string color) : Widget
    {
        /// <summary>
        /// The size is fixed at 24 by 24 whatever the room, which makes the corner radius of 12 in
        /// Paint draw a full circle.
        /// </summary>
        protected override System.Numerics.Vector2 MeasureContent(System.Numerics.Vector2 room) => new(24f);

        protected override void Paint(Painter painter, Style style)
        {
            painter.Fill(Area, Color.FromHex(color), 12f);
            painter.Icon(icon, Area.Center, 15f, Color.White);
        }
    }
}
