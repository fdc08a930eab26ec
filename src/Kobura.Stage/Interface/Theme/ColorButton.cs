/*
 * Shows a colour as a button and names the nearest of twelve basic colours in its tip. NameOf
 * compares in HSV and first separates greys from the rest. Greys are then told apart by brightness
 * alone, other colours mainly by hue.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>The tip helps players who can't tell colours apart.</summary>
public sealed class ColorButton : Button
{
    private static readonly (string Name, Color Color)[] BasicColors =
    [
        .. new[]
        {
            ("White", "#FFFFFF"), ("Grey", "#8C8C94"), ("Black", "#2C2B36"), ("Brown", "#8A5540"), ("Red", "#DB4A48"), ("Orange", "#F08A3C"), ("Yellow", "#F9CB58"),
            ("Green", "#56A368"), ("Teal", "#3B9A9C"), ("Blue", "#4F82D8"), ("Purple", "#8A63C9"), ("Pink", "#F29AB4"),
        }.Select(static n => (n.Item1, Color.FromHex(n.Item2))),
    ];

    public ColorButton(Color color, Action clicked)
    {
        (Clicked, Role, Padding, Tip) = (clicked, Roles.Tile, 3f, NameOf(color));
        Children.Add(new ColorSpot(color));
    }

    public static string NameOf(Color color)
    {
        var given = color.ToHsv();
        bool isGrey = IsGrey(given);
        // Both groups need at least one entry in BasicColors, because MinBy throws on an empty
        // sequence here.
        return BasicColors.Where(n => IsGrey(n.Color.ToHsv()) == isGrey).MinBy(n => Difference(n.Color.ToHsv(), given, isGrey)).Name;
    }

    // Dark colours need more saturation to show their hue.
    private static bool IsGrey((float Hue, float Saturation, float Value) color) =>
        color.Saturation < 0.12f || color.Value < 0.25f || color.Saturation * color.Value < 0.12f;

    private static float Difference((float Hue, float Saturation, float Value) a, (float Hue, float Saturation, float Value) b, bool isGrey)
    {
        float hue = MathF.Abs(a.Hue - b.Hue);
        float shade = MathF.Abs(a.Value - b.Value);
        // Hue is a circle, so 350 and 10 are 20 apart, not 340. Opposite hues count 1, which
        // outweighs the largest differences in shade and saturation, 0.3 and 0.15.
        return isGrey ? shade : (MathF.Min(hue, 360f - hue) / 180f) + (0.3f * shade) + (0.15f * MathF.Abs(a.Saturation - b.Saturation));
    }
}
