/*
 * Keeps a color as four bytes and converts it from and to hex text, parts from 0 to 1, and hue,
 * saturation and value. Calculations are done in floats and come back through Byte, which clamps,
 * or through Mix, which relies on Lerp to clamp the share. Both round to the nearest byte.
 */
using System.Globalization;
using System.Numerics;

namespace Kobura.Engine;

public readonly record struct Color(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color White = new(255, 255, 255);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>
    /// Unreadable text gives white, so use TryFromHex where the difference matters.
    /// </summary>
    public static Color FromHex(string text) => TryFromHex(text, out var color) ? color : White;

    /// <summary>
    /// Takes six or eight digits with or without #, and null counts as empty. The color is white if
    /// it fails.
    /// </summary>
    public static bool TryFromHex(string? text, out Color color)
    {
        color = White;
        var digits = (text ?? "").AsSpan().Trim().TrimStart('#');
        if ((digits.Length != 6 && digits.Length != 8)
            || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint value))
        {
            return false;
        }

        // Six digits get a full alpha at the end: FFE6BF becomes FFE6BFFF.
        value = digits.Length == 6 ? (value << 8) | 0xFF : value;
        color = new Color((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    public static Color FromParts(float r, float g, float b, float a = 1f) => new(Byte(r), Byte(g), Byte(b), Byte(a));

    /// <summary>Hue in degrees, the other values from 0 to 1.</summary>
    public static Color FromHsv(float hue, float saturation, float value, float a = 1f)
    {
        // Brings any hue into the circle and counts it in sixths: -30 becomes 330 and then 5.5.
        float h = (((hue % 360f) + 360f) % 360f) / 60f;
        float c = value * saturation;
        // Rises and falls within each pair of sixths. Hue 30 with full saturation and value gives
        // 0.5, and so the color (255, 128, 0).
        float x = c * (1f - MathF.Abs((h % 2f) - 1f));
        float m = value - c;
        var (r, g, b) = (int)h switch
        {
            0 => (c, x, 0f),
            1 => (x, c, 0f),
            2 => (0f, c, x),
            3 => (0f, x, c),
            4 => (x, 0f, c),
            _ => (c, 0f, x),
        };
        return FromParts(r + m, g + m, b + m, a);
    }

    public (float Hue, float Saturation, float Value) ToHsv()
    {
        var v = ToVector();
        float max = MathF.Max(v.X, MathF.Max(v.Y, v.Z));
        float d = max - MathF.Min(v.X, MathF.Min(v.Y, v.Z));
        // Gray has no hue and gets 0. If red is largest and blue is above green, the result is
        // negative and is turned by 360 below.
        float hue = d == 0f ? 0f
            : max == v.X ? 60f * (((v.Y - v.Z) / d) % 6f)
            : max == v.Y ? 60f * (((v.Z - v.X) / d) + 2f)
            : 60f * (((v.X - v.Y) / d) + 4f);
        return (hue < 0f ? hue + 360f : hue, max == 0f ? 0f : d / max, max);
    }

    public static Color Lerp(Color a, Color b, float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        return new Color(Mix(a.R, b.R, t), Mix(a.G, b.G, t), Mix(a.B, b.B, t), Mix(a.A, b.A, t));
    }

    public Color WithAlpha(float alpha) => this with { A = Byte(alpha) };

    /// <summary>
    /// A factor above 1 brightens until a part reaches 255. The alpha stays.
    /// </summary>
    public Color Shade(float factor) => FromParts(R / 255f * factor, G / 255f * factor, B / 255f * factor, A / 255f);

    public Vector4 ToVector() => new(R / 255f, G / 255f, B / 255f, A / 255f);

    /// <summary>
    /// The alpha is written only if it isn't 255. TryFromHex reads both forms.
    /// </summary>
    public string ToHex() => A == 255 ? $"#{R:X2}{G:X2}{B:X2}" : $"#{R:X2}{G:X2}{B:X2}{A:X2}";

    public override string ToString() => ToHex();

    private static byte Byte(float part) => (byte)Math.Clamp((int)MathF.Round(part * 255f), 0, 255);

    private static byte Mix(byte a, byte b, float t) => (byte)MathF.Round(a + ((b - a) * t));
}
