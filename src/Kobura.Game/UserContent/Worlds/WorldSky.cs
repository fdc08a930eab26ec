/*
 * Holds the skies that a world can have and paints them onto cube maps. Draw shades each direction
 * from three base colours, passes the result through the sky's Paint function and multiplies it by
 * the tint. The Paint functions nest small helpers, each of which takes the direction and the
 * colour so far, so the outermost lies on top. The helpers share no changing state, which lets
 * WorldLook draw in a background task.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage.Models;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>A sky for worlds. Saved worlds contain its index in <see cref="All"/>, so add new skies at the end.</summary>
internal sealed record WorldSky(string Text, string Top, string Horizon, string Ground, Func<Vector3, Color, Color> Paint)
{
    private const int CubeSidePixels = 384;

    public static readonly IReadOnlyList<WorldSky> All =
    [
        new("Default Skybox", "#6FB4EE", "#EAF6FD", "#A9D384", static (way, c) => CubeMaps.Sun(way, Clouds(way, c, 0.42f), 0.5f, "#FFF8E2")),
        new("Cloudy", "#8FA3BC", "#D5DCE6", "#9FB48F", static (way, c) => Clouds(way, c, 0.2f)),
        new("Moonshine", "#0F1740", "#3A4A8F", "#1C2347", static (way, c) => Disc(way, Stars(way, c), new(0.35f, 0.5f, 0.8f), 0.985f, "#F6F1D8")),
        new("Planet", "#1B1038", "#6D3F7F", "#2A1B40", static (way, c) => Planet(way, Stars(way, c))),
        new("Aurora", "#10204A", "#2E5B7A", "#203A52", static (way, c) => Aurora(way, Stars(way, c))),
        new("Galaxy", "#0B0B24", "#2A1D4E", "#120F2B", static (way, c) => MilkyWay(way, Stars(way, c))),
        new("Ocean", "#4FA9E6", "#CFEFFA", "#2C86B4", static (way, c) => Waves(way, Clouds(way, c, 0.5f))),
        new("Ocean and Sun", "#5B8FD6", "#FFD9A0", "#3F7FA6", static (way, c) => CubeMaps.Sun(way, Waves(way, c), 0.16f, "#FFF3C4")),
        new("Blue NoColorP", "#2F7BEA", "#2F7BEA", "#2F7BEA", static (_, c) => c),
        new("Dawn NoColorP", "#8C7BD8", "#FFB199", "#E08C9B", static (_, c) => c),
        new("Rain", "#5D6B80", "#9AA6B5", "#6F7F78", static (way, c) => Streaks(way, Clouds(way, c, 0.05f))),
    ];

    /// <summary>Can be called on any thread.</summary>
    public Picture Draw(Color tint)
    {
        // Parsed once here rather than for every direction.
        var (high, middle, low) = (Color.FromHex(Top), Color.FromHex(Horizon), Color.FromHex(Ground));
        return CubeMaps.Paint(CubeSidePixels, way => Multiply(Paint(way, CubeMaps.Shade(way, high, middle, low)), tint));
    }

    /// <summary>
    /// A channel of 255 keeps the other's value; 200 with 128 gives 100. The alpha is that of the
    /// first colour.
    /// </summary>
    private static Color Multiply(Color a, Color b) => new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), a.A);

    /// <param name="clear">Part of the sky without clouds, from 0 to 1.</param>
    private static Color Clouds(Vector3 way, Color color, float clear)
    {
        if (way.Y < 0.03f)
        {
            return color;
        }

        // Projects the direction onto a flat layer overhead, so clouds crowd together towards the
        // horizon. The 0.25 limits how far they do.
        var at = new Vector2(way.X, way.Z) / (way.Y + 0.25f) * 2.2f;
        float thick = 0f;
        for (int i = 0; i < 4; i++)
        {
            // Four layers of waves, each twice as fine and half as strong as the one before, so
            // thick stays within 1.875 of 0.
            float times = 1 << i;
            thick += MathF.Sin((at.X * times) + (MathF.Sin(at.Y * times * 1.3f) * 1.4f) + i) * MathF.Cos((at.Y * times * 0.9f) - (i * 2f)) / times;
        }

        // The last factor fades clouds in from the horizon, up to full strength at a height of
        // 0.125.
        float cover = Math.Clamp(((thick * 0.35f) + 0.5f - clear) * 4f, 0f, 1f) * MathF.Min(1f, way.Y * 8f);
        return Color.Lerp(color, Color.Lerp(color, Color.White, 0.75f), cover);
    }

    private static Color Stars(Vector3 way, Color color)
    {
        var cell = way * 60f;
        var (x, y, z) = ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y), (int)MathF.Floor(cell.Z));
        float chance = Palette.Chance((x * 73) + (y * 179) + (z * 283));
        // A star's radius of 0.32 fits into its cell, whose sides are 0.5 from the middle, so no
        // star is cut off. A chance of 0.985 blends 0.78 of white.
        return way.Y > 0f && chance > 0.965f && Vector3.Distance(cell, new Vector3(x + 0.5f, y + 0.5f, z + 0.5f)) < 0.32f
            ? Color.Lerp(color, Color.White, 0.5f + ((chance - 0.965f) * 14f))
            : color;
    }

    private static Color Aurora(Vector3 way, Color color)
    {
        float around = MathF.Atan2(way.X, way.Z);
        // Whole multiples of the angle make the bands meet without a seam where it jumps from pi
        // to -pi.
        float band = MathF.Max(0f, MathF.Sin((around * 3f) + (MathF.Sin((way.Y * 7f) + around) * 0.9f)));
        float glow = way.Y > 0.03f ? band * MathF.Exp(-MathF.Abs(way.Y - 0.35f) * 4f) : 0f;
        var light = Color.Lerp(Color.FromHex("#7DFFC4"), Color.FromHex("#B98CFF"), Math.Clamp(0.5f + (MathF.Sin((around * 2f) + (way.Y * 3f)) * 0.9f), 0f, 1f));
        return Color.Lerp(color, light, glow * 0.75f);
    }

    private static Color Disc(Vector3 way, Color color, Vector3 at, float edge, string light)
    {
        float near = Vector3.Dot(way, Vector3.Normalize(at));
        // Without the maximum, the even power would make a second halo opposite the disc.
        return near > edge ? Color.FromHex(light) : Color.Lerp(color, Color.FromHex(light), MathF.Pow(MathF.Max(0f, near), 40f) * 0.35f);
    }

    private static Color Planet(Vector3 way, Color color)
    {
        var middle = Vector3.Normalize(new Vector3(0.5f, 0.42f, 0.75f));
        var aside = way - (middle * Vector3.Dot(way, middle));
        // The length is the same for a direction and its opposite, so 9 keeps planet and ring out
        // of the half behind.
        float far = Vector3.Dot(way, middle) > 0f ? aside.Length() : 9f;
        if (far < 0.24f)
        {
            return Color.FromHex(MathF.Sin((aside.Y + (aside.X * 0.3f)) * 70f) > 0.1f ? "#F2B07E" : "#E58F79").Shade(1.1f - (far * 1.6f));
        }

        // The factor 4.2 flattens the circle to a tilted ellipse. The planet has returned already,
        // so it covers the ring.
        float ring = new Vector2(aside.X, (aside.Y - (aside.X * 0.35f)) * 4.2f).Length();
        return far < 1f && ring is > 0.32f and < 0.46f ? Color.Lerp(color, Color.FromHex("#FFE3B8"), 0.75f) : color;
    }

    private static Color MilkyWay(Vector3 way, Color color)
    {
        // Near 0 along a great circle, which the sine makes wavy; the glow fades to both sides of
        // it.
        float off = Vector3.Dot(way, Vector3.Normalize(new Vector3(0.6f, -0.35f, 0.5f))) + (MathF.Sin(way.X * 7f) * 0.05f);
        float glow = MathF.Exp(-off * off * 28f) * (0.75f + (0.25f * MathF.Sin((way.X * 17f) + (way.Z * 13f))));
        return way.Y > -0.02f ? Color.Lerp(color, Color.FromHex(MathF.Abs(off) < 0.06f ? "#F5D6FF" : "#8E6BE0"), glow * 0.6f) : color;
    }

    /// <summary>
    /// Dividing by the height draws waves together towards the horizon, and the first condition
    /// keeps it from being 0.
    /// </summary>
    private static Color Waves(Vector3 way, Color color) =>
        way.Y < -0.01f && MathF.Sin((way.X / way.Y * 6f) + MathF.Sin(way.Z / way.Y * 4f)) > 0.82f ? Color.Lerp(color, Color.White, 0.35f) : color;

    private static Color Streaks(Vector3 way, Color color) =>
        way.Y > 0f && MathF.Sin((MathF.Atan2(way.X, way.Z) * 90f) + (way.Y * 12f)) > 0.93f ? Color.Lerp(color, Color.White, 0.2f) : color;
}
