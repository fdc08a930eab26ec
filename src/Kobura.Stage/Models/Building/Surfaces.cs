/*
 * Draws flat rectangles and parallelograms as grids whose corners lie close together near the
 * edges. Occlusion darkens vertices, and colours blend between them, so without the extra corners
 * a dark corner would fade across the whole wall. FineSheet takes its cuts from CutShares, and
 * Floor and Ceiling differ in the order of their edges, which decides the visible side. Tiles
 * instead draws separate sheets, so that each can have its own tone.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Large flat surfaces with smaller cells near their edges, for soft shadow in the corners.</summary>
public static class Surfaces
{
    /// <summary>A parallelogram that is visible from the side to which <c>Cross(u, v)</c> points.</summary>
    public static void FineSheet(this Shapes.Draft draft, Vector3 corner, Vector3 u, Vector3 v, float cell = 6f)
    {
        var n = Vector3.Normalize(Vector3.Cross(u, v));
        Span<float> across = stackalloc float[40];
        Span<float> up = stackalloc float[40];
        across = CutShares(u.Length(), cell, across);
        up = CutShares(v.Length(), cell, up);
        for (int j = 0; j < up.Length; j++)
        {
            for (int i = 0; i < across.Length; i++)
            {
                int c = draft.Corner(corner + (u * across[i]) + (v * up[j]), n);
                if (i > 0 && j > 0)
                {
                    // Relies on Corner numbering its corners one after another, so the row before
                    // lies across.Length back. With 4 corners in a row, corner 5 closes the quad
                    // 0, 1, 5, 4.
                    draft.Quad(c - across.Length - 1, c - across.Length, c, c - 1);
                }
            }
        }
    }

    /// <param name="cell">Small cells show the soft shadow of furniture.</param>
    public static void Floor(this Shapes.Draft draft, float minX, float minZ, float maxX, float maxZ, float y, float cell = 6f) =>
        draft.FineSheet(new Vector3(minX, y, minZ), new Vector3(0f, 0f, maxZ - minZ), new Vector3(maxX - minX, 0f, 0f), cell);

    public static void Tiles(this Shapes.Draft draft, float minX, float minZ, float maxX, float maxZ, float y, float size, float amount = 0.03f)
    {
        var color = draft.Color;
        // Rounds the number of tiles up and shrinks them to fit: 5 m with size 2 gives 3 columns
        // of 1.67 m. An area without width or depth gives no tiles.
        var (columns, rows) = ((int)MathF.Ceiling((maxX - minX) / size), (int)MathF.Ceiling((maxZ - minZ) / size));
        var (width, depth) = ((maxX - minX) / columns, (maxZ - minZ) / rows);
        for (int i = 0; i < columns * rows; i++)
        {
            var (x, z) = (minX + (i % columns * width), minZ + (i / columns * depth));
            // The position goes into the number so that floors in different places don't repeat
            // the same pattern.
            draft.Color = color.Vary(i + (int)(minX * 13f) + (int)(minZ * 7f), amount);
            draft.Sheet(new Vector3(x, y, z), new Vector3(0f, 0f, depth), new Vector3(width, 0f, 0f));
        }

        // Puts the base colour back, or later drawing into this draft would use the tone of the
        // last tile.
        draft.Color = color;
    }

    public static void Ceiling(this Shapes.Draft draft, float minX, float minZ, float maxX, float maxZ, float y) =>
        draft.FineSheet(new Vector3(minX, y, minZ), new Vector3(maxX - minX, 0f, 0f), new Vector3(0f, 0f, maxZ - minZ));

    /// <summary>
    /// Writes the cuts into the given buffer as rising shares from 0 to 1, both included, and
    /// returns the used part. Up to 0.5 m there are no cuts between the ends.
    /// </summary>
    private static Span<float> CutShares(float length, float cell, Span<float> room)
    {
        int count = 0;
        room[count++] = 0f;
        if (length > 1.3f)
        {
            room[count++] = 0.4f / length;
            // The border strips are 0.4 m wide and the rest is divided evenly. A length of 10 m
            // with cells of 6 m gives 0, 0.04, 0.5, 0.96 and 1. The limit of 36 means at most 39
            // entries, which fit into the 40 of FineSheet.
            int middle = Math.Min((int)MathF.Ceiling((length - 0.8f) / cell), 36);
            for (int i = 1; i < middle; i++)
            {
                room[count++] = (0.4f + ((length - 0.8f) * i / middle)) / length;
            }

            room[count++] = 1f - (0.4f / length);
        }
        else if (length > 0.5f)
        {
            // The wall above a door must darken towards the ceiling like the wall beside it.
            room[count++] = MathF.Min(0.4f, length - 0.4f) / length;
            // Min and Max keep the two cuts in rising order when the strips overlap: at 0.6 m they
            // fall at 0.2 and 0.4 m.
            room[count++] = MathF.Max(0.4f, length - 0.4f) / length;
        }

        room[count++] = 1f;
        return room[..count];
    }
}
