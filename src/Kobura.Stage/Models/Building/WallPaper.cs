/*
 * Paints wallpaper patterns as thin shapes just in front of a wall face that the caller has
 * already coloured. Cover picks the pattern, which loops over its repeats and sends rectangles
 * through ClippedRectangle; shapes that can't be clipped, such as flowers, are left out where they
 * don't fit. Positions are distances from the model's origin along the wall and heights from the
 * wall's bottom, and Place converts them. Random-looking details come from Palette.Chance with
 * numbers built from the position.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Plans of places know the styles by name.</summary>
public enum WallPaper
{
    Plain,
    Stripes,
    Flowers,

    Panels,

    Boards,

    Bricks,

    Patched,

    Tiles,
}

/// <summary>
/// CeilingMetres is measured from the wall's bottom. Wall ends the paper there and puts a white
/// ledge just below that height.
/// </summary>
public readonly record struct WallTrim(WallPaper Paper, float CeilingMetres, WallFoot Foot = WallFoot.Painted);

internal readonly partial struct PaperedWall(Model model, Vector3 corner, Vector3 width, float low, float high, Color color)
{
    private const float PaintLiftMetres = 0.004f;

    private readonly Vector3 _along = Vector3.Normalize(width);
    /// <summary>
    /// The direction of the width decides which side is painted: the same wall with its width
    /// reversed gets the opposite normal.
    /// </summary>
    private readonly Vector3 _normal = Vector3.Normalize(Vector3.Cross(width, Vector3.UnitY));

    private float Length => width.Length();

    /// <summary>Distance from the model's origin along the wall. Patterns count from the origin, so they continue evenly after a door.</summary>
    private float Start => Vector3.Dot(corner, _along);

    /// <summary>
    /// Plain has no case, so the colour below stays as it is.
    /// </summary>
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
            case WallPaper.Patched:
                Patched();
                break;
            case WallPaper.Tiles:
                Tiles();
                break;
        }
    }

    private void Stripes()
    {
        const float Step = 0.42f;
        for (int i = FirstIndex(Step); i * Step < Start + Length; i++)
        {
            ClippedRectangle(i * Step, (i * Step) + 0.2f, low, high, color.Shade(0.95f));
            ClippedRectangle((i * Step) + 0.3f, (i * Step) + 0.32f, low, high, color.Shade(0.91f));
        }
    }

    private void Flowers()
    {
        const float Step = 0.46f;
        for (int i = FirstIndex(Step); i * Step < Start + Length; i++)
        {
            for (int row = 0; row * Step < high; row++)
            {
                float x = (i + 0.5f) * Step, y = (row + (i % 2 == 0 ? 0.25f : 0.75f)) * Step;
                // Petals reach 0.042 + 0.03 = 0.072 m from the middle, so a margin of 0.08 m keeps
                // whole flowers inside. Rows count from the floor, and those below low are dropped
                // here too.
                if (x - 0.08f < Start || x + 0.08f > Start + Length || y - 0.08f < low || y + 0.08f > high)
                {
                    continue;
                }

                var middle = Place(x, y, PaintLiftMetres);
                for (int petal = 0; petal < 5; petal++)
                {
                    var (sin, cos) = MathF.SinCos(petal * MathF.Tau / 5f);
                    model.Paint(color.Shade(0.9f), Finish.Inner).Disc(middle + (((_along * sin) + (Vector3.UnitY * cos)) * 0.042f), _normal, 0.03f, 6);
                }

                model.Paint(color.Shade(1.08f), Finish.Inner).Disc(middle + (_normal * PaintLiftMetres), _normal, 0.022f, 6);
            }
        }
    }

    private void Panels()
    {
        // Unlike the other patterns, panels are fitted to this part of the wall. A length of 3 m
        // gives 3 panels of 1 m, each with 0.12 m free at both sides; a length below 0.55 m gives
        // none, and Math.Max then avoids dividing by zero.
        int count = (int)MathF.Round(Length / 1.1f);
        float bottom = low + 0.14f, top = high - 0.26f, wide = Length / Math.Max(count, 1);
        for (int i = 0; i < count && top - bottom > 0.3f; i++)
        {
            float left = Start + (i * wide) + 0.12f, right = Start + ((i + 1) * wide) - 0.12f;
            ClippedRectangle(left, right, bottom, top, color.Shade(0.95f));
            foreach (var (a, b, c, d) in (ReadOnlySpan<(float, float, float, float)>)
            [
                (left, right, top - 0.045f, top), (left, right, bottom, bottom + 0.045f), (left, left + 0.045f, bottom, top),
                (right - 0.045f, right, bottom, top),
            ])
            {
                // Only the lower strip is light: it starts at bottom and is just 0.045 m high. The
                // side strips start there too, but their upper end lies above bottom + 0.1, so
                // they are dark like the top one.
                ClippedRectangle(a, b, c, d, color.Shade(c > bottom || d > bottom + 0.1f ? 0.84f : 1.06f), 2f);
            }
        }
    }

    private void Boards()
    {
        const float Step = 0.28f;
        for (int i = FirstIndex(Step); i * Step < Start + Length; i++)
        {
            ClippedRectangle(i * Step, (i + 1) * Step, low, high, color.Vary(i, 0.02f));
            // The seam needs the higher lift to be visible on top of its own board.
            ClippedRectangle(i * Step, (i * Step) + 0.016f, low, high, color.Shade(0.85f), 2f);
        }
    }

    private void Bricks()
    {
        const float BrickWidth = 0.36f, BrickHeight = 0.14f;
        for (int i = FirstIndex(BrickWidth); i * BrickWidth < Start + Length; i++)
        {
            for (int row = 0; row * BrickHeight < high; row++)
            {
                // Plaster is missing in larger areas, not above single bricks.
                int patch = ((int)MathF.Floor(i / 4f) * 31) + (row / 5 * 7);
                if (Palette.Chance(patch) > 0.24f || Palette.Chance((i * 53) + row) > 0.8f)
                {
                    continue;
                }

                // Odd rows are shifted by half a brick. Brick 5 in row 3 starts at 1.8 + 0.18 =
                // 1.98 m and ends at 2.315 m, which leaves a joint of 0.025 m.
                float x = (i * BrickWidth) + (row % 2 * BrickWidth / 2f);
                ClippedRectangle(x, x + BrickWidth - 0.025f, row * BrickHeight, ((row + 1) * BrickHeight) - 0.025f, Color.Lerp(color, Palette.Clay, 0.45f).Vary((i * 7) + row, 0.05f));
            }
        }
    }

    private void Patched()
    {
        const float Step = 1.15f;
        for (int i = FirstIndex(Step); i * Step < Start + Length; i++)
        {
            // The distance along the normal is part of the number, so that parallel walls don't
            // repeat the same damage. The offsets added to it below keep the separate choices
            // apart.
            int number = (i * 97) + (int)(Vector3.Dot(corner, _normal) * 31f);
            float x = (i + 0.2f + (0.6f * Palette.Chance(number))) * Step, y = low + ((high - low) * (0.15f + (0.7f * Palette.Chance(number + 1))));
            // The result 4 has no case and leaves this stretch of the wall whole.
            switch ((int)(Palette.Chance(number + 2) * 5f))
            {
                case 0:
                    MissingPlaster(x, y, number);
                    break;
                case 1 or 2:
                    var tone = Palette.Chance(number + 3) > 0.5f ? color.Shade(1.035f) : color.Shade(0.955f);
                    UnevenPatch(x, y, new Vector2(0.3f + (0.25f * Palette.Chance(number + 10)), 0.2f + (0.2f * Palette.Chance(number + 11))), number, tone);
                    break;
                case 3:
                    Crack(x, y, number);
                    break;
            }
        }

        ClippedRectangle(Start, Start + Length, low, low + 0.16f, color.Shade(0.95f));
    }

    private void MissingPlaster(float x, float y, int number)
    {
        // Five rows, narrower by 0.1 m per row from the middle, make a rough round hole. Rim, hole
        // and bricks have lifts of 1, 2 and 3, so the rim of one row can't cover the hole of the
        // row next to it.
        for (int row = -2; row <= 2; row++)
        {
            float half = 0.44f - (0.1f * MathF.Abs(row)) + (0.08f * Palette.Chance(number + row + 40)), bottom = y + (row * 0.13f);
            ClippedRectangle(x - half - 0.03f, x + half + 0.03f, bottom - 0.03f, bottom + 0.16f, color.Shade(1.07f));
            ClippedRectangle(x - half, x + half, bottom, bottom + 0.13f, color.Shade(0.8f), 2f);
            for (float left = x - half + (row % 2 == 0 ? 0f : -0.13f); left < x + half; left += 0.27f)
            {
                ClippedRectangle(MathF.Max(left, x - half), MathF.Min(left + 0.25f, x + half), bottom + 0.01f, bottom + 0.12f,
                    Color.Lerp(color, Palette.Clay, 0.62f).Vary(number + (int)(left * 40f) + row, 0.07f), 3f);
            }
        }
    }

    private void Crack(float x, float y, int number)
    {
        for (int i = 0; i < 7; i++)
        {
            float aside = 0.16f * (Palette.Chance(number + 50 + i) - 0.5f), next = y - 0.12f;
            // A piece outside the wall is skipped, but the point still moves on below, so that
            // later pieces keep their places.
            if (MathF.Min(x, x + aside) > Start + 0.02f && MathF.Max(x, x + aside) < Start + Length - 0.02f && next > low && y < high)
            {
                model.Paint(color.Shade(0.74f), Finish.Inner).Sheet(
                    Place(x, y, PaintLiftMetres * 2f), (_along * aside) + (Vector3.UnitY * (next - y)), _along * (0.016f - (0.0018f * i)));
            }

            (x, y) = (x + aside, next);
        }
    }

    private void UnevenPatch(float x, float y, Vector2 size, int number, Color tone)
    {
        const int Sides = 9;
        // The triangles aren't clipped, so a patch that might cross an edge is left out.
        if (x - size.X < Start || x + size.X > Start + Length || y - size.Y < low || y + size.Y > high)
        {
            return;
        }

        var draft = model.Paint(tone, Finish.Inner);
        int heart = draft.Corner(Place(x, y, PaintLiftMetres * 1.5f), _normal);
        for (int i = 0; i <= Sides; i++)
        {
            // The remainder makes the last corner equal to the first, which closes the outline:
            // ten corners give nine triangles around the heart.
            var (sin, cos) = MathF.SinCos(i % Sides * MathF.Tau / Sides);
            float far = 0.6f + (0.4f * Palette.Chance(number + 60 + (i % Sides)));
            int corner = draft.Corner(Place(x + (cos * size.X * far), y + (sin * size.Y * far), PaintLiftMetres * 1.5f), _normal);
            if (i > 0)
            {
                draft.Triangle(heart, corner - 1, corner);
            }
        }
    }

    private void Tiles()
    {
        // As a foot the pattern is cut at 1.44 m, which is six rows of 0.24 m, and the strip above
        // Top disappears.
        const float Step = 0.24f, Top = 1.68f;
        for (int i = FirstIndex(Step); i * Step < Start + Length; i++)
        {
            for (int row = 0; row * Step < Top; row++)
            {
                float tone = Palette.Chance((i * 17) + row);
                if (tone > 0.35f)
                {
                    ClippedRectangle(i * Step, ((i + 1) * Step) - 0.014f, row * Step, ((row + 1) * Step) - 0.014f, color.Shade(tone > 0.86f ? 0.84f : 0.95f));
                }
            }
        }

        ClippedRectangle(Start, Start + Length, Top, Top + 0.06f, color.Shade(0.78f));
    }

    /// <summary>
    /// Rounds down, also below zero. For a start of -0.5 and a step of 0.42 it gives -2; a plain
    /// cast would give -1 and leave the first 0.08 m bare.
    /// </summary>
    private int FirstIndex(float step) => (int)MathF.Floor(Start / step);

    /// <summary>
    /// Start and low are subtracted because the corner already lies there. With a start of 2 and a
    /// low of 1, the point (2.5, 1.2) is 0.5 m along and 0.2 m above the corner.
    /// </summary>
    private Vector3 Place(float along, float up, float lift) => corner + (_along * (along - Start)) + (Vector3.UnitY * (up - low)) + (_normal * lift);

    /// <summary>
    /// Callers may pass rectangles that lie partly or wholly outside; what remains below 8 mm isn't
    /// drawn. The lift counts in steps of PaintLiftMetres, and overlapping shapes need different
    /// steps.
    /// </summary>
    private void ClippedRectangle(float left, float right, float bottom, float top, Color tone, float lift = 1f)
    {
        (left, right, bottom, top) = (MathF.Max(left, Start), MathF.Min(right, Start + Length), MathF.Max(bottom, low), MathF.Min(top, high));
        if (right - left > 0.008f && top - bottom > 0.008f)
        {
            model.Paint(tone, Finish.Inner).FineSheet(Place(left, bottom, PaintLiftMetres * lift), _along * (right - left), Vector3.UnitY * (top - bottom));
        }
    }
}
