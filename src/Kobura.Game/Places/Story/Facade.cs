/*
 * Builds the outsides of houses that are only seen from the street, each as a new model which the
 * caller places. School, Cottage and Hut share one scheme: a wall block that starts below the
 * floor, a slightly wider plinth, a roof, and one solid box around the walls. Starting below zero
 * keeps the walls closed where the ground lies lower than the floor. School gets its window rows
 * from Windows and Pane, while Cottage and Window leave theirs to House. The window numbers are
 * derived from sizes and positions, so neighbours can differ without a stored list.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Game.Places.Town;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

/// <summary>Houses without an inside. The origin is the middle of their floor, and they look forward (Z).</summary>
internal static class Facade
{
    private const float Storey = SchoolPlan.Storey;

    public static Model School(float width, float depth, int storeys, Color wall, Color accent)
    {
        var m = new Model();
        float height = storeys * Storey;
        m.Paint(wall).Block(new Vector3(-width / 2f, -1f, -depth / 2f), new Vector3(width / 2f, height, depth / 2f));
        m.Post(Palette.StoneDark, 0f, -1f, 0f, width + 0.16f, 1.45f, depth + 0.16f, 0.02f);
        for (int floor = 1; floor <= storeys; floor++)
        {
            m.Post(Palette.White, 0f, (floor * Storey) - 0.16f, 0f, width + 0.22f, 0.2f, depth + 0.22f, 0.02f);
        }

        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-1f, -1f), (1f, -1f), (-1f, 1f), (1f, 1f)])
        {
            // Each pillar's middle lies 0.2 inside the corner and half its width is 0.35, so it
            // stands out 0.15 from both walls.
            m.Post(accent, x * ((width / 2f) - 0.2f), 0f, z * ((depth / 2f) - 0.2f), 0.7f, height, 0.7f, 0.04f);
        }

        // Lies at 0.06 above the walls because the top white band already reaches 0.04.
        m.Paint(Palette.Sand, Finish.Airy).Floor(-width / 2f, -depth / 2f, width / 2f, depth / 2f, height + 0.06f, 8f);
        for (int side = 0; side < 4; side++)
        {
            float length = side % 2 == 0 ? width : depth;
            // Each wall is drawn as if it were the front and then turned by 90 degrees a step.
            // Length and distance swap on odd sides: with width 20 and depth 12, side 1 is 12 long
            // and 10 away from the middle.
            float out0 = (side % 2 == 0 ? depth : width) / 2f;
            var face = new Model();
            Windows(face, length, storeys, out0, (int)width + side, accent);
            m.Put(face, Vector3.Zero, side * 90f);
        }

        m.SolidPost(new Vector3(0f, -1f, 0f), width, height + 1f, depth);
        return m;
    }

    public static Model Cottage(float width, float depth, float height, Color wall, Color roof, Color wood)
    {
        var m = new Model();
        m.Paint(wall).Block(new Vector3(-width / 2f, -0.8f, -depth / 2f), new Vector3(width / 2f, height, depth / 2f));
        m.Post(Palette.StoneDark, 0f, -0.8f, 0f, width + 0.14f, 1.1f, depth + 0.14f, 0.02f);
        float rise = depth * 0.36f;
        m.SaddleRoof(roof, new Vector3((-width / 2f) - 0.5f, height - 0.25f, (-depth / 2f) - 0.6f), new Vector3((width / 2f) + 0.5f, height + rise, (depth / 2f) + 0.6f), 0.2f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var n = Vector3.UnitX * side;
            float x = side * width / 2f;
            var gable = m.Paint(wall);
            // Closes the end wall between the top of the block and the ridge, which runs along X
            // at z = 0.
            gable.Triangle(
                gable.Corner(new Vector3(x, height, -depth / 2f), n), gable.Corner(new Vector3(x, height, depth / 2f), n),
                gable.Corner(new Vector3(x, height + rise, 0f), n));
            // One window for each floor of 2.7, as long as 1.4 is left above its foot. A height of
            // 5.6 gives windows at 0.9 and 3.6, and a height of 2.3 or less gives none.
            for (float y = 0.9f; y < height - 1.4f; y += 2.7f)
            {
                House.Window(m, new Vector3(x, y, depth * 0.18f), side * 90f, (int)(y + width), wood, 1.2f);
            }
        }

        // Starts inside the roof and ends at height + rise + 0.5, half a metre above the ridge.
        m.Post(Palette.Brick, width * 0.3f, height + 0.2f, -depth * 0.18f, 0.6f, rise + 0.3f, 0.6f);
        m.SolidPost(new Vector3(0f, -0.8f, 0f), width, height + 0.8f, depth);
        return m;
    }

    public static Model Window(int number, Color wood, float width)
    {
        var m = new Model();
        House.Window(m, Vector3.Zero, 0f, number, wood, width);
        return m;
    }

    public static Model Hut(float width, float depth, Color wall, Color roof)
    {
        var m = new Model();
        m.Paint(wall).Block(new Vector3(-width / 2f, -0.6f, -depth / 2f), new Vector3(width / 2f, 2.9f, depth / 2f));
        m.Post(wall.Shade(0.82f), 0f, -0.6f, 0f, width + 0.12f, 1f, depth + 0.12f, 0.02f);
        m.Post(roof, 0f, 2.85f, 0f, width + 0.7f, 0.22f, depth + 0.7f, 0.05f).Post(roof.Shade(0.9f), 0f, 3.07f, 0f, width - 0.4f, 0.14f, depth - 0.4f, 0.04f);
        m.Post(Palette.White, 0f, 2.7f, 0f, width + 0.14f, 0.12f, depth + 0.14f, 0.02f);
        // From -0.6 it reaches 3.1, so it takes in the lower roof slab in height but not the
        // overhang.
        m.SolidPost(new Vector3(0f, -0.6f, 0f), width, 3.7f, depth);
        return m;
    }

    private static void Windows(Model m, float length, int storeys, float away, int number, Color accent)
    {
        // Windows stand 3 apart and the cast rounds down: a length of 20 gives 6, with middles
        // from -7.5 to 7.5.
        int count = (int)((length - 2f) / 3f);
        for (int floor = 0; floor < storeys; floor++)
        {
            for (int i = 0; i < count; i++)
            {
                float x = (i - ((count - 1) / 2f)) * 3f;
                // Both 31 and 7 leave 1 when divided by 3, so the curtains that Pane hangs on
                // every third number move one window to the left with each floor.
                Pane(m, new Vector3(x, (floor * Storey) + 0.95f, away), number + (floor * 31) + (i * 7));
            }

            m.Post(accent.Shade(1.1f), 0f, (floor * Storey) + 0.72f, away, (count * 3f) - 0.6f, 0.14f, 0.09f, 0.01f);
        }
    }

    private static void Pane(Model m, Vector3 at, int number)
    {
        m.Post(Palette.White, at.X, at.Y, at.Z, 2.1f, 1.5f, 0.12f);
        var pane = m.Paint(Palette.Sky.Vary(number, 0.08f), Palette.Chance(number) > 0.75f ? Finish.LitPane : Finish.Pane);
        pane.Sheet(at + new Vector3(-0.96f, 0.09f, 0.07f), Vector3.UnitX * 0.92f, Vector3.UnitY * 1.32f);
        pane.Sheet(at + new Vector3(0.04f, 0.09f, 0.07f), Vector3.UnitX * 0.92f, Vector3.UnitY * 1.32f);
        if (number % 3 == 0)
        {
            // The colour must change after the glass is drawn. The finish stays, so a curtain in a
            // lit window is lit as well.
            pane.Color = Palette.Cream;
            pane.Sheet(at + new Vector3(-0.96f, 0.09f, 0.075f), Vector3.UnitX * 0.34f, Vector3.UnitY * 1.32f);
        }
    }
}
