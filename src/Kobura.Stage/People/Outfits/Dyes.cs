/*
 * Turns the colour words of outfit recipes into colours and derives the darker tones that go with
 * a cloth. TryGet reads a word as a name from the table or as a # code, and Piece calls it for
 * bare words as well as for option values. Seam and Fold work from the cloth colour they are
 * given, so a dye needs no hand-picked shades beside it.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class Dyes
{
    public static readonly Color White = Color.FromHex("#FBF9F6");

    private static readonly Dictionary<string, Color> Named = new()
    {
        ["white"] = White,
        ["cream"] = Color.FromHex("#F7EBD3"),
        ["sand"] = Color.FromHex("#DDBF93"),
        ["camel"] = Color.FromHex("#C08F5B"),
        ["brown"] = Color.FromHex("#7A4E38"),
        ["cocoa"] = Color.FromHex("#56382F"),
        ["black"] = Color.FromHex("#2D2C3A"),
        ["ink"] = Color.FromHex("#272B45"),
        ["navy"] = Color.FromHex("#2F4483"),
        ["blue"] = Color.FromHex("#4F82D8"),
        ["sky"] = Color.FromHex("#9CCBF2"),
        ["denim"] = Color.FromHex("#5673A8"),
        ["teal"] = Color.FromHex("#3B9A9C"),
        ["mint"] = Color.FromHex("#A5DFC6"),
        ["green"] = Color.FromHex("#56A368"),
        ["forest"] = Color.FromHex("#35614F"),
        ["olive"] = Color.FromHex("#7F8450"),
        ["yellow"] = Color.FromHex("#FFD05E"),
        ["gold"] = Color.FromHex("#E9B548"),
        ["orange"] = Color.FromHex("#F39A4B"),
        ["red"] = Color.FromHex("#DB4A48"),
        ["wine"] = Color.FromHex("#93344A"),
        ["pink"] = Color.FromHex("#F6A9BE"),
        ["rose"] = Color.FromHex("#E4718F"),
        ["lilac"] = Color.FromHex("#BFA8E4"),
        ["plum"] = Color.FromHex("#6C4B8C"),
        ["silver"] = Color.FromHex("#C9CEDB"),
        ["grey"] = Color.FromHex("#8D94A8"),
        ["slate"] = Color.FromHex("#566085"),
        ["coal"] = Color.FromHex("#454A60"),
    };

    /// <summary>
    /// Names must match exactly, case included. On false, Piece keeps a bare word as a flag.
    /// </summary>
    public static bool TryGet(string word, out Color color) =>
        Named.TryGetValue(word, out color) || (word.StartsWith('#') && Color.TryFromHex(word, out color));

    public static Color Seam(Color cloth)
    {
        var (hue, saturation, value) = cloth.ToHsv();
        if (saturation < 0.06f && value > 0.8f)
        {
            // Warm lines would look like dirt on white.
            return Color.FromHsv(255f, 0.13f, value * 0.74f);
        }

        // Stronger colours lose more hue, up to 8 degrees. Bright cloth keeps 0.76 of its value,
        // darker cloth only 0.62.
        return Color.FromHsv(hue - (saturation * 8f), MathF.Min(1f, saturation + 0.12f), value * (value > 0.8f ? 0.76f : 0.62f));
    }

    public static Color Fold(Color cloth)
    {
        // The floor of 1 prevents a division by zero for black. Weak channels darken more than
        // strong ones, which deepens the colour: (200, 100, 100) becomes (172, 73, 78).
        float most = Math.Max(cloth.R, Math.Max(cloth.G, Math.Max(cloth.B, (byte)1)));
        byte Deeper(byte part, float cool) => (byte)(part * cool * (0.72f + (0.28f * part / most)));
        return new Color(Deeper(cloth.R, 0.86f), Deeper(cloth.G, 0.85f), Deeper(cloth.B, 0.91f), cloth.A);
    }
}
