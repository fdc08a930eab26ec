using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Protocol.Cards;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

/// <summary>A card in lists, hands and boards.</summary>
internal class TCG_CardListing : Widget
{
    private const float SlideTime = 0.35f, TurnTime = 0.45f;

    private readonly CardPictures _pictures;
    private PictureSource? _source;
    private Texture? _picture;
    private Color _shown;
    private bool _wasCovered, _isCovered;
    private Rect _from;
    private double _slides = double.NegativeInfinity, _turns = double.NegativeInfinity;

    /// <param name="frame">Null for the colour of the card's rarity.</param>
    public TCG_CardListing(TCG_JSONCard item, CardPictures pictures, Color? frame = null)
    {
        (Item, _pictures, _source, Name) = (item, pictures, pictures.Of(item.card_key), "card " + item.card_key);
        _shown = Frame = frame ?? CardPaint.ColorOf((RarityType)Math.Clamp(item.rarity_power - 1, 0, 5));
    }

    public TCG_JSONCard Item { get; private set; }

    public Color Frame { get; private set; }

    public bool IsCovered { get => _isCovered; init => _isCovered = _wasCovered = value; }

    public bool IsUp { get; set; }

    public bool IsPale { get; init; }

    public int Bonus { get; set; }

    public override bool CanFocus => Clicked is not null;

    public Color FrameAt(double now) => (now - _turns) / TurnTime >= 0.5 ? Frame : _shown;

    public void Show(TCG_JSONCard item) => (Item, _source, _picture) = (item, _pictures.Of(item.card_key), null);

    public void SlideFrom(Rect from, double now) => (_from, _slides) = (from, now);

    public void Turn(double when, Color frame, bool isCovered = false)
    {
        (_shown, _wasCovered, Frame, _isCovered, _turns) = (Frame, _isCovered, frame, isCovered, when);
        Repaint();
    }

    protected override Vector2 MeasureContent(Vector2 room) => new(MathF.Min(room.X, room.Y / CardPaint.Ratio), MathF.Min(room.Y, room.X * CardPaint.Ratio));

    protected override void Paint(Painter painter, Style style)
    {
        float slid = Math.Clamp((float)(painter.Now - _slides) / SlideTime, 0f, 1f);
        float turned = (float)(painter.Now - _turns) / TurnTime;
        if (slid < 1f || turned is < 1f and > -10f)
        {
            painter.KeepMoving();
        }

        float eased = 1f - MathF.Pow(1f - slid, 3f);
        var place = slid < 1f ? Between(_from, Area, eased) : Area;
        place = slid < 1f ? place.Grown(MathF.Sin(slid * MathF.PI) * 8f) : place;
        turned = Math.Clamp(turned, 0f, 1f);
        bool isOver = turned >= 0.5f;
        float wide = turned is > 0f and < 1f ? MathF.Max(0.04f, MathF.Abs(MathF.Cos(turned * MathF.PI))) : 1f;
        place = place with { X = place.Center.X - (place.Width * wide / 2f), Width = place.Width * wide };
        var frame = isOver ? Frame : _shown;
        if (IsUp || IsFocused)
        {
            painter.Border(place.Grown(5f), Color.FromHex("#FFD257"), 16f, 5f);
        }
        else if (IsHovered && Clicked is not null)
        {
            painter.Border(place.Grown(4f), Color.White.WithAlpha(0.8f), 16f, 3f);
        }

        if (isOver ? _isCovered : _wasCovered)
        {
            CardPaint.Back(painter, place, frame);
        }
        else
        {
            CardPaint.Face(painter, place, Item, Say(IdentityCard.Called(Item.card_name)), Picture(painter), frame, Bonus);
        }

        if (IsPale)
        {
            painter.Fill(place, Color.FromHex("#2B2340").WithAlpha(0.35f), 13f * place.Height / 188f);
        }
    }

    private Texture? Picture(Painter painter)
    {
        if (_picture is null && _source is not null)
        {
            _picture = Interface!.World.Get<PictureCache>().Find(_source, out bool isBroken);
            if (_picture is null)
            {
                painter.ChangeAt(painter.Now + (isBroken ? PictureCache.RetryAfter : 0.1));
            }
        }

        return _picture;
    }

    private static Rect Between(Rect a, Rect b, float t) =>
        new(a.X + ((b.X - a.X) * t), a.Y + ((b.Y - a.Y) * t), a.Width + ((b.Width - a.Width) * t), a.Height + ((b.Height - a.Height) * t));
}
