/*
 * Decides how the lower part of a room's wall looks in each style. Wall asks EvenColorHeight how
 * far the even colour reaches and paints that area, DrawFoot lays a pattern over it, and Crown
 * adds shapes that rise above it. DrawFoot and Crown run on two different PaperedWall values, the
 * second of which begins at the height where the first ends.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The style of a wall's lower part. Plans of places know the styles by name.</summary>
public enum WallFoot
{
    Painted,

    Boards,

    Panels,

    Tiles,

    Skirting,

    /// <summary>
    /// Has no evenly coloured area: its height is 0, and Crown paints both lines over the
    /// wallpaper.
    /// </summary>
    Lines,

    Hills,

    Peaks,
}

internal readonly partial struct PaperedWall
{
    public static float EvenColorHeight(WallFoot foot, float painted) => foot switch
    {
        WallFoot.Boards => 1.16f,
        WallFoot.Panels => 1.02f,
        WallFoot.Tiles => 1.44f,
        WallFoot.Skirting => 0.24f,
        WallFoot.Lines => 0f,
        WallFoot.Hills => 0.3f,
        WallFoot.Peaks => 0.36f,
        _ => painted,
    };

    public static bool HasRail(WallFoot foot) => foot is WallFoot.Painted or WallFoot.Boards or WallFoot.Panels or WallFoot.Skirting;

    public void DrawFoot(WallFoot foot) =>
        Cover(foot switch { WallFoot.Boards => WallPaper.Boards, WallFoot.Panels => WallPaper.Panels, WallFoot.Tiles => WallPaper.Tiles, _ => WallPaper.Plain });

    /// <summary>Draws shapes above the evenly coloured part, over the wallpaper.</summary>
    public void Crown(WallFoot foot, Color paint)
    {
        // Widths in metres of one strip of the hills, and of one triangle.
        const float Hill = 0.2f, Peak = 0.7f;
        switch (foot)
        {
            case WallFoot.Lines:
                ClippedRectangle(Start, Start + Length, 0.94f, 1.1f, paint, 4f);
                ClippedRectangle(Start, Start + Length, 1.16f, 1.2f, paint, 4f);
                break;
            case WallFoot.Hills:
                // The far hills have less lift than the near ones, which therefore cover their
                // lower part. The near tops stay between 0.36 and 0.84 m, so they don't sink below
                // the even colour, which ends at 0.3 m.
                foreach (var (tone, lift, height, seed) in (ReadOnlySpan<(float, float, float, float)>)[(1.14f, 4f, 0.92f, 0.7f), (1f, 5f, 0.6f, 3.1f)])
                {
                    for (int i = FirstIndex(Hill); i * Hill < Start + Length; i++)
                    {
                        Slope(i * Hill, (i + 1) * Hill, At(i), At(i + 1), paint.Shade(tone), lift);
                    }

                    float At(int i) => height + (0.17f * MathF.Sin((i * Hill * 1.3f) + seed)) + (0.07f * MathF.Sin((i * Hill * 3.1f) + (seed * 2f)));
                }

                break;
            case WallFoot.Peaks:
                for (int i = FirstIndex(Peak); i * Peak < Start + Length; i++)
                {
                    // For i = 0, 1 and 2 the tops are at about 0.78, 0.90 and 1.02 m.
                    float top = 0.36f + (0.42f * (1f + (i % 3 * 0.28f)));
                    Slope(i * Peak, (i + 0.5f) * Peak, 0.36f, top, paint, 4f);
                    Slope((i + 0.5f) * Peak, (i + 1) * Peak, top, 0.36f, paint.Shade(1.12f), 4f);
                }

                break;
        }
    }

    /// <summary>Paints the area below a slanted line, only within this part of the wall.</summary>
    private void Slope(float left, float right, float leftTop, float rightTop, Color tone, float lift)
    {
        // A local function in a struct can't read the parameters of the primary constructor, so
        // Top needs these copies.
        var (bottom, ceiling) = (low, high);
        var (from, to) = (MathF.Max(left, Start), MathF.Min(right, Start + Length));
        if (to - from < 0.008f)
        {
            return;
        }

        var (a, b) = (Top(from), Top(to));
        if (MathF.Max(a, b) - low < 0.008f)
        {
            return;
        }

        var draft = model.Paint(tone, Finish.Inner);
        draft.Quad(
            draft.Corner(Place(from, low, PaintLiftMetres * lift), _normal), draft.Corner(Place(to, low, PaintLiftMetres * lift), _normal),
            draft.Corner(Place(to, b, PaintLiftMetres * lift), _normal), draft.Corner(Place(from, a, PaintLiftMetres * lift), _normal));

        // Uses the ends from before the cut, so that a strip keeps its slope at a door. If a strip
        // rising from 0.6 to 0.8 m is cut in the middle, its visible half starts at 0.7 m.
        float Top(float x) => Math.Clamp(leftTop + ((rightTop - leftTop) * (x - left) / (right - left)), bottom, ceiling);
    }
}
