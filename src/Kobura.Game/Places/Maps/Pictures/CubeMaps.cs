/*
 * Paints ten skies in code and offers each as a texture asset. For each pixel, Paint finds the
 * direction that it shows, Shade blends three colours by height, and the entry's own function adds
 * sun, stars, clouds or houses on top. Since colours depend on the direction alone and not on the
 * picture, patterns run on across the edges between the six squares.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>Surroundings painted on six square pictures side by side, in the order of <see cref="Atmosphere.SkyBox"/>.</summary>
internal static class CubeMaps
{
    private const int PicturePixels = 128;

    /// <summary>
    /// Entry i becomes cube map i + 1, so a new order changes which sky a name shows.
    /// </summary>
    private static readonly (string Top, string Horizon, string Ground, Func<Vector3, Color, Color> Paint)[] All =
    [
        ("#6FB4EE", "#EAF6FD", "#A9D384", static (way, c) => Sun(way, c, 0.5f, "#FFF8E2")),
        ("#5B6FC4", "#FFB98A", "#8E6F8F", static (way, c) => Sun(way, c, 0.12f, "#FFF0B8")),
        ("#141C46", "#46539A", "#1C2347", Stars),
        ("#7CC7F2", "#F2FCFF", "#3E9DB0", static (way, c) => way.Y < 0f && MathF.Sin(way.X / way.Y * 5f) > 0.8f ? Color.Lerp(c, Color.White, 0.4f) : Sun(way, c, 0.6f, "#FFFFFF")),
        ("#D8F08E", "#7CBF5C", "#4C7A44", static (way, c) => MathF.Sin(way.X * 9f) * MathF.Sin((way.Y * 7f) + (way.Z * 6f)) > 0.45f ? Color.Lerp(c, Color.White, 0.45f) : c),
        ("#F4F4FA", "#9AA0B8", "#5C617A", static (way, c) => way.Y > 0.55f && MathF.Abs(way.X) > 0.12f ? Color.White : c),
        ("#FFC6DC", "#FFF1F6", "#B9A6E8", static (way, c) => MathF.Sin((MathF.Atan2(way.X, way.Z) * 6f) + (way.Y * 4f)) > 0f ? Color.Lerp(c, Color.White, 0.5f) : c),
        ("#86C9F4", "#F3FAFF", "#9DCF86", Rainbow),
        ("#2B2550", "#8C5E9E", "#2A2444", City),
        ("#10204A", "#2E5B7A", "#E6F0F8", Aurora),
    ];

    [CatalogueFamily("cube maps")]
    public static void AddTo(Catalogue catalogue)
    {
        for (int i = 0; i < All.Length; i++)
        {
            // Each loader needs its own copy: the loop has a single i, which would be 10, past the
            // last entry, for a loader that runs after it.
            int number = i;
            catalogue.AddAsset($"cube_maps/cube_map_{i + 1}", () => new Texture(Paint(number), $"cube map {number + 1}"));
        }
    }

    private static Picture Paint(int number)
    {
        var (top, horizon, ground, paint) = All[number];
        var (high, middle, low) = (Color.FromHex(top), Color.FromHex(horizon), Color.FromHex(ground));
        return Paint(PicturePixels, way => paint(way, Shade(way, high, middle, low)));
    }

    internal static Picture Paint(int side, Func<Vector3, Color> color)
    {
        var picture = new Picture(side * 6, side);
        // Columns are painted in parallel and each writes only its own pixels, so color must bear
        // calls from several threads at once.
        Parallel.For(0, side * 6, column =>
        {
            for (int row = 0; row < side; row++)
            {
                // The half aims at the middle of a pixel. With side 128, column 130 is on picture
                // 1 at x = 2.5 / 128 * 2 - 1 = -0.96; y is positive in the upper rows.
                picture[column, row] = color(DirectionTo(column / side, (((column % side) + 0.5f) / side * 2f) - 1f, 1f - ((row + 0.5f) / side * 2f)));
            }
        });
        return picture;
    }

    /// <summary>
    /// Above the horizon the colour gets 0.95 of the way to high at the zenith; below it, low is
    /// reached already at Y = -1/6.
    /// </summary>
    internal static Color Shade(Vector3 way, Color high, Color middle, Color low) =>
        way.Y > 0f ? Color.Lerp(middle, high, 1f - MathF.Exp(way.Y * -3f)) : Color.Lerp(middle, low, MathF.Min(1f, way.Y * -6f));

    private static Vector3 DirectionTo(int side, float x, float y) => Vector3.Normalize(side switch
    {
        0 => new Vector3(1f, y, -x),
        1 => new Vector3(-1f, y, x),
        2 => new Vector3(x, 1f, -y),
        3 => new Vector3(x, -1f, y),
        4 => new Vector3(x, y, 1f),
        _ => new Vector3(-x, y, -1f),
    });

    internal static Color Sun(Vector3 way, Color color, float height, string light)
    {
        float near = Vector3.Dot(way, Vector3.Normalize(new Vector3(0.5f, height, 0.7f)));
        // A cosine above 0.985, within about 10 degrees, gives the full disc. Max is needed since
        // an even power of a negative number would make a second glow on the opposite side.
        return Color.Lerp(color, Color.FromHex(light), near > 0.985f ? 1f : MathF.Pow(MathF.Max(near, 0f), 24f) * 0.6f);
    }

    private static Color Stars(Vector3 way, Color color)
    {
        var cell = way * 26f;
        var (x, y, z) = ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y), (int)MathF.Floor(cell.Z));
        bool isStar = way.Y > 0f && Palette.Chance((x * 73) + (y * 179) + (z * 283)) > 0.94f
            && Vector3.Distance(cell, new Vector3(x + 0.5f, y + 0.5f, z + 0.5f)) < 0.3f;
        return isStar ? Color.White : Sun(way, color, 0.8f, "#E8ECFF");
    }

    private static Color Rainbow(Vector3 way, Color color)
    {
        // Maps cosines from 0.62 to 0.74 onto 0 to 1 across the bow: 0.68 gives 0.5, which is hue
        // 145.
        float at = (Vector3.Dot(way, Vector3.Normalize(new Vector3(0f, -0.25f, 1f))) - 0.62f) / 0.12f;
        return way.Y > 0f && at is > 0f and < 1f ? Color.Lerp(color, Color.FromHsv(at * 290f, 0.6f, 1f), 0.6f) : color;
    }

    private static Color City(Vector3 way, Color color)
    {
        float around = MathF.Atan2(way.X, way.Z) * 12f;
        int house = (int)MathF.Floor(around);
        float height = 0.1f + (0.4f * Palette.Chance(house));
        if (way.Y < -0.05f || way.Y > height)
        {
            return Stars(way, color);
        }

        // Each house has four window columns. At around = 5.4 the house is 5 and the column value
        // 1.6, whose fraction 0.6 passes. Below the horizon the remainder of Y is negative, so no
        // windows appear there.
        bool isWindow = (around - house) * 4f % 1f > 0.4f && way.Y * 26f % 1f > 0.4f
            && Palette.Chance((house * 57) + (int)(way.Y * 26f) + (int)((around - house) * 4f)) > 0.4f;
        return Color.FromHex(isWindow ? "#FFD98A" : "#3A3568");
    }

    private static Color Aurora(Vector3 way, Color color)
    {
        float band = MathF.Sin((MathF.Atan2(way.X, way.Z) * 3f) + (MathF.Sin(way.Y * 9f) * 0.8f));
        // The glow is strongest at Y = 0.45 and is cut off at 0.05, which keeps it clear of the
        // ground.
        float glow = way.Y > 0.05f ? MathF.Max(0f, band) * MathF.Exp(-MathF.Abs(way.Y - 0.45f) * 4f) : 0f;
        return Color.Lerp(Stars(way, color), Color.FromHex("#7DFFC4"), glow * 0.7f);
    }
}
