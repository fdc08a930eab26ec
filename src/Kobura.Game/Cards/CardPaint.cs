/*
 * Draws the front and back of a card and holds the colours and icons for rarities, surprises and
 * owners. Face and Back scale their measures by the height of the given place, and both leave out
 * details while it is narrow, so a card can be turned over just by changing its width. Face paints
 * from back to front: picture, name band, stars, badges, and the four numbers last.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

internal static class CardPaint
{
    public const float HeightPerWidth = 1.25f;

    /// <summary>
    /// Indexed by the number of the rarity, so the order must follow the enum; a value outside 0 to
    /// 5 throws.
    /// </summary>
    private static readonly Color[] RarityColors =
    [
        Color.FromHex("#8F9BB3"), Color.FromHex("#4FA870"), Color.FromHex("#3F86E0"), Color.FromHex("#9A59DB"), Color.FromHex("#EE9A25"), Color.FromHex("#EB4C7C"),
    ];

    private static readonly Color Ink = Color.FromHex("#2B2340"), Gold = Color.FromHex("#FFD257");

    private static readonly (SurpriseType Kind, string Icon, string Color)[] Badges =
    [
        (SurpriseType.bomb, "bomb", "#4A4458"), (SurpriseType.luck, "clover", "#2E9E5B"), (SurpriseType.lightning, "bolt", "#E8A400"),
        (SurpriseType.fire, "flame", "#E4572E"), (SurpriseType.resistant, "shield", "#3F7FD0"),
    ];

    public static Color Mine { get; } = Color.FromHex("#2F86E8");

    public static Color Theirs { get; } = Color.FromHex("#E8503F");

    public static Color ColorOf(RarityType rarity) => RarityColors[(int)rarity];

    /// <summary>
    /// A kind without a badge gives an empty name, because the default tuple's Icon is null.
    /// ColorOf throws for such a kind.
    /// </summary>
    public static string IconOf(SurpriseType kind) => Badges.FirstOrDefault(b => b.Kind == kind).Icon ?? "";

    public static Color ColorOf(SurpriseType kind) => Color.FromHex(Badges.First(b => b.Kind == kind).Color);

    /// <summary>
    /// The 31 letters cover exactly 10 to 40, so the index stays in range; other values, negative
    /// ones too, are written as numbers.
    /// </summary>
    public static string if10ThenA(int value) => value is >= 10 and <= 40 ? "fedcbaZYXWVTSRQPONMLKJIHGFEDCBA"[value - 10].ToString() : value.ToString(CultureInfo.InvariantCulture);

    /// <summary>While a card turns over, it is narrow and shows only its picture.</summary>
    public static void Face(Painter painter, Rect place, TCG_JSONCard card, string name, Texture? picture, Color frame, int bonus = 0)
    {
        // Measures are given for a card 188 high: at a height of 376, unit is 2 and the corner
        // radius 26.
        float unit = place.Height / 188f, radius = 13f * unit;
        painter.Shadow(place.Moved(new Vector2(0f, 3f * unit)), Ink.WithAlpha(0.35f), radius, 10f * unit);
        painter.Fill(place, Color.Lerp(frame, Color.White, 0.16f), radius, frame.Shade(0.82f));
        var inside = place.Inside(5f * unit);
        Picture(painter, inside, picture, radius - (4f * unit));
        // A full card is 0.8 times as wide as high, so the details vanish below 77.5% of its full
        // width.
        if (place.Width < place.Height * 0.62f)
        {
            return;
        }

        float band = 24f * unit;
        var foot = inside with { Y = inside.Bottom - band, Height = band };
        painter.Fill(foot, Ink.WithAlpha(0.78f), radius - (4f * unit));

        var label = foot.Inside(new Edges(6f * unit, 0f));
        // A long name shrinks to fit, but to no less than 75%: 90 of room for 100 of text gives
        // 0.9, and 60 of room gives 0.75. The 1 avoids a division by zero for an empty name.
        float size = 12.5f * unit, fits = label.Width / MathF.Max(1f, painter.Fonts.Measure(name, size, bold: true));
        painter.Text(name, label, new Style { TextSize = size * Math.Clamp(fits, 0.75f, 1f), Bold = true }, Color.White, Align.Center);
        for (int i = 0; i < card.rarity_power; i++)
        {
            painter.Icon("star-full", new Vector2(inside.X + ((9f + (i % 3 * 12f)) * unit), inside.Y + ((9f + (i / 3 * 12f)) * unit)), 13f * unit, Gold);
        }

        var badge = new Vector2(inside.Right - (12f * unit), inside.Y + (12f * unit));
        foreach (var (kind, icon, color) in Badges)
        {
            if (card.hasX(kind))
            {
                Disc(painter, badge, 10f * unit, Color.White);
                painter.Icon(icon, badge, 14f * unit, Color.FromHex(color));
                // Moves on only after a drawn badge, so missing kinds leave no gaps.
                badge.Y += 22f * unit;
            }
        }

        // With its ring a number has a radius of 15 units, so a distance of 16 keeps it inside the
        // edge. The side numbers are centred on the part above the name band.
        float middle = inside.X + (inside.Width / 2f), height = inside.Y + ((inside.Height - band) / 2f), far = 16f * unit;
        Figure(painter, new Vector2(middle, inside.Y + far), card.value_top, bonus, unit);
        Figure(painter, new Vector2(inside.Right - far, height), card.value_right, bonus, unit);
        Figure(painter, new Vector2(middle, foot.Y - (14f * unit)), card.value_down, bonus, unit);
        Figure(painter, new Vector2(inside.X + far, height), card.value_left, bonus, unit);
    }

    public static void Back(Painter painter, Rect place, Color frame)
    {
        float unit = place.Height / 188f, radius = 13f * unit;
        painter.Shadow(place.Moved(new Vector2(0f, 3f * unit)), Ink.WithAlpha(0.35f), radius, 10f * unit);
        painter.Fill(place, Color.Lerp(frame, Color.White, 0.16f), radius, frame.Shade(0.82f));
        // At most a quarter of the width on each side, so a narrow card keeps at least half its
        // width for the inside.
        var inside = place.Inside(MathF.Min(7f * unit, place.Width / 4f));
        painter.Fill(inside, Color.FromHex("#3A2F63"), radius - (4f * unit), Color.FromHex("#251C45"));
        if (place.Width < place.Height * 0.62f)
        {
            return;
        }

        painter.Border(inside.Grown(-5f * unit), Gold.WithAlpha(0.55f), radius - (8f * unit), 1.5f * unit);
        painter.Icon("flower", inside.Center, 62f * unit, Color.FromHex("#F39AC0"));
        foreach (var corner in (Vector2[])[new(-1f, -1f), new(1f, -1f), new(-1f, 1f), new(1f, 1f)])
        {
            painter.Icon("star-full", inside.Center + (corner * new Vector2(inside.Width * 0.32f, inside.Height * 0.36f)), 14f * unit, Gold.WithAlpha(0.8f));
        }
    }

    private static void Picture(Painter painter, Rect place, Texture? picture, float radius)
    {
        if (picture is null)
        {
            painter.Fill(place, Color.FromHex("#D7DEEA"), radius, Color.FromHex("#B9C4D6"));
            painter.DrawLight(place, Ink, radius);
            return;
        }

        // The larger scale fills the place and the excess is cut off evenly: a picture of 200 by
        // 100 in a square of 100 shows the part from 0.25 to 0.75 across, at full height.
        float wide = place.Width / picture.Width, high = place.Height / picture.Height, most = MathF.Max(wide, high);
        var part = new Rect((1f - (wide / most)) / 2f, (1f - (high / most)) / 2f, wide / most, high / most);
        painter.Image(picture, place, part, Color.White, radius);
    }

    private static void Figure(Painter painter, Vector2 at, int value, int bonus, float unit)
    {
        const float Radius = 13f;
        Disc(painter, at, (Radius + 2f) * unit, Ink.WithAlpha(0.4f));
        Disc(painter, at, Radius * unit, bonus > 0 ? Color.FromHex("#CFF5D6") : bonus < 0 ? Color.FromHex("#FFD6CF") : Color.White);
        var color = bonus > 0 ? Color.FromHex("#137A3A") : bonus < 0 ? Color.FromHex("#B3261E") : Ink;
        var place = new Rect(at.X - (Radius * unit), at.Y - (Radius * unit), 2f * Radius * unit, 2f * Radius * unit);
        // The bonus is added to the number and also colours it: 5 with a bonus of 1 is a green 6.
        painter.Text(if10ThenA(value + bonus), place, new Style { TextSize = 18f * unit, Bold = true }, color, Align.Center);
    }

    private static void Disc(Painter painter, Vector2 at, float radius, Color color) =>
        painter.Fill(new Rect(at.X - radius, at.Y - radius, radius * 2f, radius * 2f), color, radius);
}
