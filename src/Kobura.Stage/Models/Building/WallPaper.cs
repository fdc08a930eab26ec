using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>What the walls of a room are covered with.</summary>
public enum WallPaper
{
    Plain,
    Stripes,
    Flowers,

    /// <summary>Frames of wood, as in old and in important rooms.</summary>
    Panels,

    /// <summary>Boards that stand upright.</summary>
    Boards,

    /// <summary>Plaster that has come off here and there.</summary>
    Bricks,

    /// <summary>Square tiles of slightly different tones, as high as water splashes.</summary>
    Tiles,
}

/// <summary>How a wall looks on one of its sides, besides its colours.</summary>
/// <param name="Paper">Covers it above the dado.</param>
/// <param name="Ceiling">How high the ceiling is, under which a moulding runs.</param>
public readonly record struct WallTrim(WallPaper Paper, float Ceiling);

/// <summary>A stretch of wall that gets its paper.</summary>
internal readonly struct PaperedWall(Model model, Vector3 corner, Vector3 width, float low, float high, Color color)
{
    private const float Thin = 0.004f;

    private readonly Vector3 _along = Vector3.Normalize(width);
    private readonly Vector3 _off = Vector3.Normalize(Vector3.Cross(width, Vector3.UnitY));

    private float Length => width.Length();

    /// <summary>Patterns go on behind doors and windows, so they count from the same place on the whole wall.</summary>
    private float Start => Vector3.Dot(corner, _along);

    public void Cover(WallPaper paper)
    {
        switch (paper)
        {
            case WallPaper.Stripes:
                Stripes();
                break;
            case WallPaper.Flowers:
                Flowers();
                break;
            case WallPaper.Panels:
                Panels();
                break;
            case WallPaper.Boards:
                Boards();
                break;
            case WallPaper.Bricks:
                Bricks();
                break;
            case WallPaper.Tiles:
                Tiles();
                break;
        }
    }

    private void Stripes()
    {
        const float Step = 0.42f;
        for (int i = First(Step); i * Step < Start + Length; i++)
        {
            Patch(i * Step, (i * Step) + 0.2f, low, high, color.Shade(0.95f));
            Patch((i * Step) + 0.3f, (i * Step) + 0.32f, low, high, color.Shade(0.91f));
        }
    }

    private void Flowers()
    {
        const float Step = 0.46f;
        for (int i = First(Step); i * Step < Start + Length; i++)
        {
            for (int row = 0; row * Step < high; row++)
            {
                float x = (i + 0.5f) * Step, y = (row + (i % 2 == 0 ? 0.25f : 0.75f)) * Step;
                if (x - 0.08f < Start || x + 0.08f > Start + Length || y - 0.08f < low || y + 0.08f > high)
                {
                    continue;
                }

                var middle = Place(x, y, Thin);
                for (int petal = 0; petal < 5; petal++)
                {
                    var (sin, cos) = MathF.SinCos(petal * MathF.Tau / 5f);
                    model.Paint(color.Shade(0.9f), Finish.Inner).Disc(middle + (((_along * sin) + (Vector3.UnitY * cos)) * 0.042f), _off, 0.03f, 6);
                }

                model.Paint(color.Shade(1.08f), Finish.Inner).Disc(middle + (_off * Thin), _off, 0.022f, 6);
            }
        }
    }

    private void Panels()
    {
        int count = (int)MathF.Round(Length / 1.1f);
        float bottom = low + 0.14f, top = high - 0.26f, wide = Length / Math.Max(count, 1);
        for (int i = 0; i < count && top - bottom > 0.3f; i++)
        {
            float left = Start + (i * wide) + 0.12f, right = Start + ((i + 1) * wide) - 0.12f;
            Patch(left, right, bottom, top, color.Shade(0.95f));
            foreach (var (a, b, c, d) in (ReadOnlySpan<(float, float, float, float)>)
            [
                (left, right, top - 0.045f, top), (left, right, bottom, bottom + 0.045f), (left, left + 0.045f, bottom, top),
                (right - 0.045f, right, bottom, top),
            ])
            {
                Patch(a, b, c, d, color.Shade(c > bottom || d > bottom + 0.1f ? 0.84f : 1.06f), 2f);
            }
        }
    }

    private void Boards()
    {
        const float Step = 0.28f;
        for (int i = First(Step); i * Step < Start + Length; i++)
        {
            Patch(i * Step, (i + 1) * Step, low, high, color.Vary(i, 0.02f));
            Patch(i * Step, (i * Step) + 0.016f, low, high, color.Shade(0.85f), 2f);
        }
    }

    private void Bricks()
    {
        const float Wide = 0.36f, High = 0.14f;
        for (int i = First(Wide); i * Wide < Start + Length; i++)
        {
            for (int row = 0; row * High < high; row++)
            {
                // Whole corners of plaster are missing, not single bricks.
                int patch = ((int)MathF.Floor(i / 4f) * 31) + (row / 5 * 7);
                if (Palette.Chance(patch) > 0.24f || Palette.Chance((i * 53) + row) > 0.8f)
                {
                    continue;
                }

                float x = (i * Wide) + (row % 2 * Wide / 2f);
                Patch(x, x + Wide - 0.025f, row * High, ((row + 1) * High) - 0.025f, Color.Lerp(color, Palette.Clay, 0.45f).Vary((i * 7) + row, 0.05f));
            }
        }
    }

    private void Tiles()
    {
        const float Step = 0.24f, Top = 1.68f;
        for (int i = First(Step); i * Step < Start + Length; i++)
        {
            for (int row = 0; row * Step < Top; row++)
            {
                float tone = Palette.Chance((i * 17) + row);
                if (tone > 0.35f)
                {
                    Patch(i * Step, ((i + 1) * Step) - 0.014f, row * Step, ((row + 1) * Step) - 0.014f, color.Shade(tone > 0.86f ? 0.84f : 0.95f));
                }
            }
        }

        Patch(Start, Start + Length, Top, Top + 0.06f, color.Shade(0.78f));
    }

    private int First(float step) => (int)MathF.Floor(Start / step);

    private Vector3 Place(float along, float up, float lift) => corner + (_along * (along - Start)) + (Vector3.UnitY * (up - low)) + (_off * lift);

    /// <summary>A rectangle on the wall, cut where the stretch ends.</summary>
    private void Patch(float left, float right, float bottom, float top, Color tone, float lift = 1f)
    {
        (left, right, bottom, top) = (MathF.Max(left, Start), MathF.Min(right, Start + Length), MathF.Max(bottom, low), MathF.Min(top, high));
        if (right - left > 0.008f && top - bottom > 0.008f)
        {
            model.Paint(tone, Finish.Inner).Fine(Place(left, bottom, Thin * lift), _along * (right - left), Vector3.UnitY * (top - bottom));
        }
    }
}
