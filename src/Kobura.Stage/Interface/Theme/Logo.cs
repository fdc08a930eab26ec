/*
 * Draws the logo from letter icons laid side by side. AddTo registers three icons for each letter
 * under the prefixes "logo-shade-", "logo-rim-" and "logo-", and Paint looks them up by these
 * names, so the theme must have passed through AddTo first. Letters drives registration, measuring
 * and painting alike.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class Logo : Widget
{
    private const float StrokeWidth = 5f;

    /// <summary>
    /// Exceeds StrokeWidth by 3.2, so 1.6 units of rim show on each side of a stroke.
    /// </summary>
    private const float OutlineWidth = 8.2f;

    /// <summary>Each letter is drawn on a square with this side. All lengths of the logo are in the same units.</summary>
    private const float FieldSide = 24f;

    private const float ShadowDrop = 1.5f;

    private const float SideSpace = 0.5f;

    // "Hop" is the height above the line.
    private static readonly (string Name, string Strokes, float Width, float Hop)[] Letters =
    [
        ("K", "M 6 3.6 L 5 21 M 17.6 4.4 L 6.4 13 L 17.6 20.6", 18.4f, 0f),
        ("o", "", 18.6f, 0.6f),
        ("b", "M 4.6 3 L 5 15 O 11 15 6", 18.2f, 0f),
        ("u", "M 5 9.8 L 5 14.6 C 5 22.6 15.6 22.6 15.6 14.6 L 15.6 9.8 M 15.6 14 L 16.4 20.8", 17.6f, 0.9f),
        ("r", "M 4.8 9.8 L 5.2 20.8 M 5.2 15 C 5.6 11.2 8.2 9.6 11.4 10", 13.8f, 0f),
        ("a", "O 10.6 15 6 M 16.4 9.6 L 17 20.8", 19.4f, 0.5f),
    ];

    /// <summary>
    /// Stands in where a shape has nothing behind it, so that Behind is never left null.
    /// </summary>
    private static readonly IconShape Nothing = new("");

    /// <summary>
    /// The widths add up to 106; with 0.5 on both sides the logo is 107 units long.
    /// </summary>
    private static float Length => Letters.Sum(static l => l.Width) + (2f * SideSpace);

    public static void AddTo(Theme theme, EditionColors colors)
    {
        foreach (var (name, strokes, _, _) in Letters)
        {
            var (inner, outer) = name == "o" ? Blossom(colors) : (
                new IconShape(strokes, "", StrokeWidth) { Color = colors.Main },
                new IconShape(strokes, "", OutlineWidth));
            theme.AddIcon("logo-" + name, inner with { Behind = inner.Behind ?? Nothing });
            theme.AddIcon("logo-rim-" + name, outer with { Color = Color.White, Behind = Nothing });
            theme.AddIcon("logo-shade-" + name, outer with { Color = colors.Ink, Behind = Nothing });
        }
    }

    protected override Vector2 MeasureContent(Vector2 room)
    {
        float height = Height ?? 64f;
        // Keeps the proportions: the default height of 64 gives a width of 64 * 107 / 24, about
        // 285.
        return new Vector2(height * Length / FieldSide, height);
    }

    protected override void Paint(Painter painter, Style style)
    {
        float unit = Area.Height / FieldSide;
        // Painted from back to front; another order would cover the coloured letters.
        Line(painter, "logo-shade-", unit, ShadowDrop);
        Line(painter, "logo-rim-", unit, 0f);
        Line(painter, "logo-", unit, 0f);
    }

    private static (IconShape Inner, IconShape Outer) Blossom(EditionColors colors)
    {
        // Places five circles 4.7 units around (11, 14.4), the first straight above at (11, 9.7).
        // Invariant formatting keeps a decimal comma out of the path.
        string Petals(float radius) => string.Concat(Enumerable.Range(0, 5).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            return FormattableString.Invariant($"O {11 + (4.7f * sin)} {14.4f - (4.7f * cos)} {radius} ");
        }));
        var petals = new IconShape("", Petals(3.9f)) { Color = Color.Lerp(colors.Main, Color.White, 0.42f) };
        return (new IconShape("", "O 11 14.4 2.9") { Color = colors.Gold, Behind = petals }, new IconShape("", Petals(5.7f)));
    }

    private void Line(Painter painter, string layer, float unit, float lower)
    {
        float x = Area.X + (SideSpace * unit);
        foreach (var (name, _, width, hop) in Letters)
        {
            // Icons are placed by their centre, hence half a field to the right. Y grows
            // downwards, so a hop is subtracted.
            painter.Icon(layer + name, new Vector2(x + (FieldSide / 2f * unit), Area.Center.Y + ((lower - hop) * unit)), FieldSide * unit, Color.White);
            x += width * unit;
        }
    }
}
