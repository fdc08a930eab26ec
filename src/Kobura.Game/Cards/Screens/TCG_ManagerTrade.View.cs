/*
 * Lays out the trade page: the list of trades on one side and a form on the other, which either
 * offers a new trade or shows an existing one. ShowForm is the hub: it sets _shownTrade, clears
 * the shared fields, asks for the cards of both sides and adds the buttons that Actions allows.
 * Card replies come later, so Load checks that their trade is still the one shown. FillCards and
 * ShowOwn keep the player's side in step with the drop-down, where index 0 means that no card is
 * picked.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

internal sealed partial class TCG_ManagerTrade : CardPage
{
    private const float CardWidth = 128f;
    private const string PickCard = "Pick a card";

    /// <summary>
    /// The keys are the enum names, because a trade carries its status as text. TRADE_IN_PROGRESS
    /// has no entry, so Entry brings its own colours for that case.
    /// </summary>
    private static readonly Dictionary<string, Color> Colors = new()
    {
        [nameof(TradeStatuse.TRADE_ACCEPTED)] = Color.FromHex("#A2D98C"),
        [nameof(TradeStatuse.TRADE_FINALIZED)] = Color.FromHex("#8FFF55"),
        [nameof(TradeStatuse.TRADE_CANCELLED)] = Color.FromHex("#986574"),
        [nameof(TradeStatuse.TRADE_DECLINED)] = Color.FromHex("#E0547C"),
    };

    private readonly ScrollList _list = new() { Name = "trades", RowHeight = 92f, Gap = 8f };
    private readonly Widget _state = new();
    private readonly Column _form = new() { Gap = 12f, Name = "trade-form" };
    /// <summary>
    /// This field, the name and the partner row live as long as the page and are put into each new
    /// form, so ShowForm has to reset them or the last trade's values would show through.
    /// </summary>
    private readonly DropDown _choice = new([PickCard]) { Name = "trade-card" };
    private readonly TextField _name = new("Name of the trade") { Name = "trade-name", MostLetters = 40 };
    private readonly Row _partnerRow = new() { Gap = 10f };
    /// <summary>
    /// Here "mine" is the player at this screen. In a trade record the "mine" fields belong to
    /// whoever opened the trade, so ShowForm has to swap the sides for a trade of someone else.
    /// </summary>
    private readonly Widget _mine = new() { Width = CardWidth, Height = CardWidth * CardPaint.HeightPerWidth }, _theirs = new() { Width = CardWidth, Height = CardWidth * CardPaint.HeightPerWidth };

    public TCG_ManagerTrade(TCG_Canvas canvas)
        : base(canvas)
    {
        _choice.Changed = _ => ShowOwn();
        // The button is added below by walking to the first child of the sheet's first child and
        // casting it to Row. If Sheet ever nests its heading differently, that cast or index
        // throws.
        var sheet = Sheet("Trade", "friendship", new Row
        {
            Gap = 20f,
            Grow = 1f,
            Across = Align.Stretch,
            Children = { new Widget { Grow = 1f, Children = { _list, _state } }, new Panel { Role = Roles.Card, Width = 400f, Children = { _form } } },
        });
        ((Row)sheet.Children[0].Children[0]).Children.Add(new Button("New trade", OnClick_TradeAction_NewTrade, Roles.Button, "plus") { Name = "new-trade" });
        Children.Add(sheet);
    }

    /// <summary>
    /// Index 0 is the "Pick a card" line, so index 1 means _marked[0]. If _marked has become
    /// shorter than the options, the result is null and not an exception.
    /// </summary>
    private TCG_JSONCard? Card => _choice.Index > 0 ? _marked.ElementAtOrDefault(_choice.Index - 1) : null;

    private CardPictures Pictures => World.Get<CardPictures>();

    /// <summary>
    /// The list and the blank state share one place, so both are set together. Null takes an
    /// earlier blank state away.
    /// </summary>
    private void ShowTrades(BlankState? state)
    {
        _list.Show(_trades, Entry);
        _state.Children.Set([state]);
    }

    /// <summary>
    /// The strip takes the status colour only for archived or accepted trades. A declined trade
    /// that isn't archived therefore shows #FFD257, and an archived one whose status has no entry
    /// in Colors shows #FFFCD3. An empty user name on either side replaces the status text, as that
    /// player is gone.
    /// </summary>
    private Button Entry(TCG_JSONTrade trade) => new("", () => initTrade(trade), Roles.Tile)
    {
        Name = "trade " + trade.id,
        Padding = 8f,
        Children =
        {
            new Row
            {
                Gap = 12f,
                Children =
                {
                    new Widget
                    {
                        Width = 10f,
                        Height = 70f,
                        Children = { new Strip(trade.archived == 1 || trade.trade_status == nameof(TradeStatuse.TRADE_ACCEPTED)
                            ? Colors.GetValueOrDefault(trade.trade_status, Color.FromHex("#FFFCD3"))
                            : Color.FromHex("#FFD257")) },
                    },
                    new Column
                    {
                        Gap = 2f,
                        Grow = 1f,
                        Children =
                        {
                            new Label(trade.trade_name) { Verbatim = true, Bold = true, Wrap = false },
                            new Label(trade.user_name_mine.Length == 0 || trade.user_name_other_player.Length == 0
                                ? "The other player has left the game"
                                : TextOf(trade.trade_status), Roles.Caption),
                            new Label(Dates.Read(trade.last_update), Roles.Caption) { Verbatim = true, TextSize = 11f },
                        },
                    },
                    Giver(trade.user_name_mine, trade.card_name_mine),
                    new Icon("refresh", 18f),
                    Giver(trade.user_name_other_player, trade.card_name_other_player),
                },
            },
        },
    };

    /// <summary>
    /// An empty player name shows as a dash and an empty card name as dots, the latter while no
    /// card has been put in yet.
    /// </summary>
    private static Column Giver(string player, string card) => new()
    {
        Gap = 2f,
        Width = 120f,
        Children =
        {
            new Label(player.Length > 0 ? player : "—", Roles.Caption) { Verbatim = true, Wrap = false, LeastTextScale = 0.7f, TextAlign = Align.Center },
            new Label(card.Length > 0 ? card : "…") { Bold = true, TextSize = 14f, MostLines = 2, TextAlign = Align.Center },
        },
    };

    /// <summary>
    /// The last arm takes TRADE_CANCELLED and also any status text not listed here.
    /// </summary>
    private static string TextOf(string status) => status switch
    {
        nameof(TradeStatuse.TRADE_IN_PROGRESS) => "Waits for an answer",
        nameof(TradeStatuse.TRADE_ACCEPTED) => "Accepted",
        nameof(TradeStatuse.TRADE_DECLINED) => "Declined",
        nameof(TradeStatuse.TRADE_FINALIZED) => "Swapped",
        _ => "Cancelled",
    };

    /// <summary>
    /// Call with null for a new trade. _shownTrade has to be set before Load is called, because
    /// Load remembers it to recognise late replies.
    /// </summary>
    private void ShowForm(TCG_JSONTrade? trade)
    {
        (_shownTrade, _partner) = (trade, null);
        _name.SetSilently(trade?.trade_name ?? "");
        // Set silently, so that Changed doesn't run ShowOwn in the middle of the reset. Both
        // places are emptied by hand just below.
        _choice.SetSilently(0);
        _mine.Children.Set([new EmptyPlace(CardWidth)]);
        _theirs.Children.Set([new EmptyPlace(CardWidth)]);
        // With no trade both comparisons are against null and give false.
        bool isMine = trade?.is_this_my_trade.Length > 0, isOpen = trade?.archived == 0;
        // A card is picked for a new trade, or to answer someone else's open trade that has no
        // second card. For example, a foreign trade with archived 0 and an empty
        // card_id_other_player shows the drop-down; once that id is filled, it doesn't.
        bool picks = trade is null || (!isMine && isOpen && trade.card_id_other_player.Length == 0);
        // The player's own card goes to _mine in both cases. If another player opened the trade
        // with card "7" in card_id_mine, "7" is loaded into _theirs.
        if (trade is not null)
        {
            Load(_mine, isMine ? trade.card_id_mine : trade.card_id_other_player);
            Load(_theirs, isMine ? trade.card_id_other_player : trade.card_id_mine);
        }

        // A null entry leaves that row out, so the choice, partner and name appear only where they
        // are needed.
        _form.Children.Set(
        [
            new Label(trade is null ? "New trade" : TextOf(trade.trade_status), Roles.Heading),
            new Row
            {
                Gap = 16f,
                Anchor = Engine.Anchor.Center,
                Children =
                {
                    Side("You", _mine),
                    new Icon("refresh", 30f),
                    Side(trade is null ? "Partner" : isMine ? trade.user_name_other_player : trade.user_name_mine, _theirs, trade is not null),
                },
            },
            picks ? _choice : null,
            trade is null ? _partnerRow : null,
            trade is null ? _name : null,
            .. Actions(trade, isMine),
        ]);
        // _partner was cleared above, so this puts the row back to "With whom?".
        ShowPartner();
    }

    /// <summary>
    /// Decides by status and ownership what the player may do. A new trade can only be offered, and
    /// an archived one gets no buttons.
    /// </summary>
    private IEnumerable<Widget> Actions(TCG_JSONTrade? trade, bool isMine)
    {
        if (trade is null)
        {
            yield return Action("Offer the card", "start-trade", Roles.Primary, OnClick_TradeAction_Start);
            yield break;
        }

        if (trade.archived == 1)
        {
            yield break;
        }

        // A trade of one's own with a status not named here, such as TRADE_FINALIZED, matches no
        // case and gets no buttons.
        switch ((trade.trade_status, isMine))
        {
            case (nameof(TradeStatuse.TRADE_IN_PROGRESS) or nameof(TradeStatuse.TRADE_DECLINED), true):
                yield return Action("Delete", "delete-trade", Roles.Danger, OnClick_TradeAction_Delete);
                break;
            case (nameof(TradeStatuse.TRADE_ACCEPTED), true):
                yield return Action("Swap the cards", "finalize-trade", Roles.Primary, b => Send(TradeStatuse.TRADE_FINALIZED, b));
                yield return Action("Cancel", "cancel-trade", Roles.Button, b => Send(TradeStatuse.TRADE_CANCELLED, b));
                break;
            // For someone else's trade, only the answer already given is left out: in progress
            // offers both buttons, accepted offers just Decline, and declined offers just Accept.
            case (_, false):
                if (trade.trade_status != nameof(TradeStatuse.TRADE_ACCEPTED))
                {
                    yield return Action("Accept with this card", "accept-trade", Roles.Primary, b => Send(TradeStatuse.TRADE_ACCEPTED, b, needsCard: true));
                }

                if (trade.trade_status != nameof(TradeStatuse.TRADE_DECLINED))
                {
                    yield return Action("Decline", "decline-trade", Roles.Button, b => Send(TradeStatuse.TRADE_DECLINED, b));
                }

                break;
        }
    }

    /// <summary>
    /// The click action is attached after the button exists, because it hands that same button to
    /// the handler.
    /// </summary>
    private static Button Action(string text, string name, string role, Action<Widget> clicked)
    {
        var button = new Button(text, null, role) { Name = name, IgnoresHastyClicks = true };
        button.Clicked = () => clicked(button);
        return button;
    }

    /// <summary>
    /// isName is true when the text is a player's name, which must be shown as it is; "You" and
    /// "Partner" are ordinary interface texts.
    /// </summary>
    private static Column Side(string name, Widget card, bool isName = false) =>
        new()
        {
            Gap = 6f, Across = Align.Center, Width = CardWidth,
            Children = { card, new Label(name, Roles.Caption) { Verbatim = isName, Wrap = false, LeastTextScale = 0.7f, TextAlign = Align.Center } },
        };

    private void FillCards(string? picked)
    {
        // The options must keep the order of _marked, since Card turns the index straight back
        // into a place in that list.
        _choice.Options = [PickCard, .. _marked.Select(static c => $"{TranslationManager.Instance.Translate(c.card_name)} ({c.card_count})")];
        // FindIndex gives -1 when the card isn't there, and 1 + -1 = 0 selects the prompt. The
        // third card has index 2 and becomes option 3.
        _choice.SetSilently(1 + _marked.FindIndex(c => c.id == picked));
        // The silent change doesn't call ShowOwn, so it is done here. With null the place is left
        // alone and keeps a card that Load may have put there.
        if (picked is not null)
        {
            ShowOwn();
        }
    }

    private void ShowOwn() => _mine.Children.Set([Card is { } card ? new TCG_CardListing(card, Pictures) : new EmptyPlace(CardWidth)]);

    private void ShowPartner() => _partnerRow.Children.Set(
    [
        new Label(_partner?.Name ?? "With whom?") { Verbatim = _partner is not null, Grow = 1f, Bold = _partner is not null, Name = "trade-partner" },
        new Button("Find", OnClick_TradeAction_Browse, Roles.Button, "search") { Name = "browse-partner" },
    ]);

    /// <summary>
    /// An empty id means that side has no card, and the empty place set by ShowForm stays.
    /// </summary>
    private void Load(Widget place, string cardId)
    {
        if (cardId.Length == 0)
        {
            return;
        }

        // Remembered for the reply: if the player opens another trade in the meantime, the
        // comparison fails and the old card isn't drawn into the new form.
        var trade = _shownTrade;
        TCG_Service.Post(Canvas, "loadCardById", reply =>
        {
            // The pattern wants exactly one card. Any other reply leaves the empty place without a
            // notice.
            if (trade == _shownTrade && Records.TryFromJson<TCG_JSONCards>(reply.Text) is { jsonTCGCards: [var card] })
            {
                place.Children.Set([new TCG_CardListing(card, Pictures)]);
            }
        }, new Stage.ExtraParam("cardId", cardId));
    }

    private sealed class Strip(Color color) : Widget
    {
        protected override void Paint(Painter painter, Style style) => painter.Fill(Area, color, 5f);
    }
}
