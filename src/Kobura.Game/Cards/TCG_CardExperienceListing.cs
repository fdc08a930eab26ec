/*
 * Shows what a player gained towards one rarity and lets a full bar be exchanged for a card.
 * Nothing moves until Collect is called; after that, Follow has to be called with the passed
 * seconds to move the gain and the bar. GainBar holds the amounts, and this panel only displays
 * them. A click on the button asks the server for a card, which then turns over in the place of
 * the card back.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage;

namespace Kobura.Game.Cards;

/// <summary>The card experience of one rarity as a bar. A full bar can be exchanged for a card.</summary>
internal sealed class TCG_CardExperienceListing : Panel
{
    private const float CardWidth = 104f, StartShift = 18f;

    private readonly TCG_Canvas _canvas;
    private readonly TCG_JSONRewardArray _row;
    private readonly GainBar _bar;
    private readonly Widget _place = new() { Width = CardWidth, Height = CardWidth * CardPaint.HeightPerWidth };
    private readonly ProgressBar _progress = new();
    private readonly Label _text = new("", Roles.Caption) { Verbatim = true, TextAlign = Align.Center };
    private readonly Label _gained;
    private readonly Button _take;
    /// <summary>
    /// _isExchanging is true from the click until the reply and keeps Follow from enabling the
    /// button again, so one full bar isn't sent twice.
    /// </summary>
    private bool _isCollecting, _isExchanging;

    private float _gainedShift;

    public TCG_CardExperienceListing(TCG_Canvas canvas, TCG_JSONRewardArray row)
    {
        (_canvas, _row, _bar) = (canvas, row, new GainBar(row.card_exp, row.card_exp_gained, row.card_exp_limit));
        (Role, Padding, Name) = (Roles.Card, new Edges(8f, 12f), "bar-" + row.rarityType);
        _text.Name = "exp-" + row.rarityType;
        _gained = new Label($"+{row.card_exp_gained}") { Verbatim = true, Bold = true, TextAlign = Align.Center, Opacity = 0f };
        // Part of the column from the start but invisible and disabled; Follow makes it usable
        // once the bar is full.
        _take = new Button("Take it", OnClick_Reward, Roles.Primary) { Name = "take-" + row.rarityType, Opacity = 0f, Enabled = false, Padding = new Edges(6f, 6f, 6f, 9f) };
        _place.Children.Add(new Back(CardPaint.ColorOf(row.rarityType)));
        Children.Add(new Column
        {
            Gap = 8f,
            Across = Align.Center,
            Children =
            {
                new Label(row.rarityTypePretty) { Bold = true, TextSize = 14f, Wrap = false, LeastTextScale = 0.7f }, _place, _gained,
                new Column { Gap = 3f, Width = 120f, Children = { _progress, _text } }, _take,
            },
        });
        _bar.ShowIn(_progress, _text);
    }

    /// <summary>
    /// With atOnce the gain stands in its final place and the bar is finished right away. Otherwise
    /// both are left for Follow to move. A gain of 0 stays hidden.
    /// </summary>
    public void Collect(bool atOnce)
    {
        _isCollecting = true;
        _gained.Opacity = _row.card_exp_gained > 0 ? 1f : 0f;
        _gainedShift = atOnce ? 0f : StartShift;
        if (atOnce)
        {
            _bar.Finish();
        }
    }

    public void Follow(float seconds)
    {
        if (!_isCollecting)
        {
            return;
        }

        // Moves 40 units a second, so the start shift of 18 is used up after 18 / 40 = 0.45
        // seconds and then stays at 0.
        _gainedShift = MathF.Max(0f, _gainedShift - (seconds * 40f));
        _gained.Shift = new Vector2(0f, _gainedShift);
        _bar.Follow(seconds);
        _bar.ShowIn(_progress, _text);
        if (_bar.IsFull && !_isExchanging)
        {
            (_take.Opacity, _take.Enabled) = (1f, true);
        }
    }

    private void OnClick_Reward()
    {
        (_isExchanging, _take.Enabled) = (true, false);
        TCG_Service.Post(_canvas, "getRewardRandomCard", reply =>
        {
            // In this case _isExchanging stays set, so Follow doesn't offer the button again. The
            // general failure below clears it, and a bar that is still full enables the button in
            // the next Follow.
            if (reply.Status == "NOT_ENOUGH")
            {
                _canvas.Interface.Notice("something went wrong, not enough Experience", Roles.Failure);
            }
            else if (Records.TryFromJson<TCG_JSONCards>(reply.Text) is { jsonTCGCards: [var card] })
            {
                TCG_Manager.doUnlocksCardExpSounde();
                _take.Opacity = 0f;
                // Takes the price off the bar before the exchange is released. If the bar is full
                // even then, Follow brings the button back for another card.
                _bar.Spend();
                _isExchanging = false;
                var won = new TCG_CardListing(card, _canvas.World.Get<CardPictures>()) { IsFaceDown = true, Name = "won-card", Tip = card.card_name };
                // The card starts face down and begins to turn after 0.2 seconds, keeping its own
                // frame colour.
                won.TurnOver(_canvas.World.Time.RealNow + 0.2, won.Frame);
                _place.Children.Set([won]);
            }
            else
            {
                _isExchanging = false;
                _canvas.Interface.Notice(ApiReply.GeneralError, Roles.Failure);
            }
        }, new ExtraParam("rarity", _row.rarityType.ToString()));
    }

    private sealed class Back(Color frame) : Widget
    {
        protected override void Paint(Painter painter, Style style) => CardPaint.Back(painter, Area, frame);
    }
}
