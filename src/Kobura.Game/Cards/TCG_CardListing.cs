/*
 * Draws one card and animates it sliding into place and turning over. No animation is stepped:
 * SlideFrom and TurnOver only note a start time and the state before, and Paint works out the
 * current picture from the painter's clock. While something moves or a picture is still missing,
 * Paint asks for another repaint.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Protocol.Cards;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

internal class TCG_CardListing : Widget
{
    private const float SlideSeconds = 0.35f, TurnSeconds = 0.45f;

    private readonly CardPictures _pictures;
    private PictureSource? _source;
    private Texture? _picture;
    private Color _frameBefore;
    private bool _wasFaceDown, _isFaceDown;
    private Rect _slideFrom;
    /// <summary>
    /// Minus infinity makes the elapsed time endless, so a new card counts as having finished both
    /// movements.
    /// </summary>
    private double _slideStart = double.NegativeInfinity, _turnStart = double.NegativeInfinity;

    public TCG_CardListing(TCG_JSONCard item, CardPictures pictures, Color? frame = null)
    {
        (Item, _pictures, _source, Name) = (item, pictures, pictures.Of(item.card_key), "card " + item.card_key);
        // rarity_power counts from 1: 1 gives 0, while 0 is clamped to 0 and 9 to 5, so the cast
        // stays within 0 to 5.
        _frameBefore = Frame = frame ?? CardPaint.ColorOf((RarityType)Math.Clamp(item.rarity_power - 1, 0, 5));
    }

    public TCG_JSONCard Item { get; private set; }

    public Color Frame { get; private set; }

    /// <summary>
    /// Sets the side before and after alike, so a card is drawn the same way until its first turn.
    /// </summary>
    public bool IsFaceDown { get => _isFaceDown; init => _isFaceDown = _wasFaceDown = value; }

    public bool IsPicked { get; set; }

    public bool IsPale { get; init; }

    public int Bonus { get; set; }

    public override bool CanFocus => Clicked is not null;

    /// <summary>
    /// The colour changes halfway through the turn, after 0.225 seconds, at the same point where
    /// Paint changes sides.
    /// </summary>
    public Color FrameAt(double now) => (now - _turnStart) / TurnSeconds >= 0.5 ? Frame : _frameBefore;

    /// <summary>
    /// The old picture is dropped so that Paint looks up the new one. Frame and side stay as they
    /// are.
    /// </summary>
    public void Show(TCG_JSONCard item) => (Item, _source, _picture) = (item, _pictures.Of(item.card_key), null);

    public void SlideFrom(Rect from, double now) => (_slideFrom, _slideStart) = (from, now);

    /// <summary>
    /// The right side is read in full before anything is assigned, so the old frame and side are
    /// kept as the state before. A time in the future is allowed, and the old side shows until
    /// then.
    /// </summary>
    public void TurnOver(double when, Color frame, bool isCovered = false)
    {
        (_frameBefore, _wasFaceDown, Frame, _isFaceDown, _turnStart) = (Frame, _isFaceDown, frame, isCovered, when);
        Repaint();
    }

    /// <summary>
    /// Fits the card's proportions into the room: whichever of width and height is tighter sets the
    /// other.
    /// </summary>
    protected override Vector2 MeasureContent(Vector2 room) => new(MathF.Min(room.X, room.Y / CardPaint.HeightPerWidth), MathF.Min(room.Y, room.X * CardPaint.HeightPerWidth));

    protected override void Paint(Painter painter, Style style)
    {
        float slid = Math.Clamp((float)(painter.Now - _slideStart) / SlideSeconds, 0f, 1f);
        float turned = (float)(painter.Now - _turnStart) / TurnSeconds;
        // Repaints begin 10 turn lengths, or 4.5 seconds, before a planned turn, so that its start
        // isn't missed.
        if (slid < 1f || turned is < 1f and > -10f)
        {
            painter.KeepMoving();
        }

        // Fast at first, then slower: halfway in time gives 1 - 0.5³ = 0.875 of the way.
        float eased = 1f - MathF.Pow(1f - slid, 3f);
        var place = slid < 1f ? Between(_slideFrom, Area, eased) : Area;
        place = slid < 1f ? place.Grown(MathF.Sin(slid * MathF.PI) * 8f) : place;
        turned = Math.Clamp(turned, 0f, 1f);
        bool isOver = turned >= 0.5f;
        // The cosine narrows the card towards the middle of the turn and widens it again: at 0.25
        // it is about 0.71 wide. At the middle it would be 0, so at least 0.04 is kept. The next
        // line keeps the centre in place.
        float wide = turned is > 0f and < 1f ? MathF.Max(0.04f, MathF.Abs(MathF.Cos(turned * MathF.PI))) : 1f;
        place = place with { X = place.Center.X - (place.Width * wide / 2f), Width = place.Width * wide };
        var frame = isOver ? Frame : _frameBefore;
        if (IsPicked || IsFocused)
        {
            painter.Border(place.Grown(5f), Color.FromHex("#FFD257"), 16f, 5f);
        }
        else if (IsHovered && Clicked is not null)
        {
            painter.Border(place.Grown(4f), Color.White.WithAlpha(0.8f), 16f, 3f);
        }

        if (isOver ? _isFaceDown : _wasFaceDown)
        {
            CardPaint.Back(painter, place, frame);
        }
        else
        {
            CardPaint.Face(painter, place, Item, Translate(IdentityCard.KnownName(Item.card_name)), Picture(painter), frame, Bonus);
        }

        if (IsPale)
        {
            painter.Fill(place, Color.FromHex("#2B2340").WithAlpha(0.35f), 13f * place.Height / 188f);
        }
    }

    /// <summary>
    /// A picture once found is kept. Until then a repaint is planned, in 0.1 seconds while it loads
    /// or after RetrySeconds if it is broken.
    /// </summary>
    private Texture? Picture(Painter painter)
    {
        if (_picture is null && _source is not null)
        {
            _picture = Interface!.World.Get<PictureCache>().Find(_source, out bool isBroken);
            if (_picture is null)
            {
                painter.ChangeAt(painter.Now + (isBroken ? PictureCache.RetrySeconds : 0.1));
            }
        }

        return _picture;
    }

    private static Rect Between(Rect a, Rect b, float t) =>
        new(a.X + ((b.X - a.X) * t), a.Y + ((b.Y - a.Y) * t), a.Width + ((b.Width - a.Width) * t), a.Height + ((b.Height - a.Height) * t));
}
