/*
 * Builds a whole house from one number, which decides width, storeys, roof height, colours and
 * which windows are lit. Draw sets walls and roof first, closes the gables, then adds rows of
 * windows with a door at the front, and a chimney. Window makes each window as a small model of
 * its own and puts it on the wall with a turn.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Town;

/// <summary>A plain house for the second row and the far side of town: nobody goes in, so it has no inside.</summary>
internal static class House
{
    private static readonly Color[] Walls = [Palette.Cream, Palette.Peach, Palette.Plaster, Palette.Sand, Palette.White, Palette.Blossom];
    private static readonly Color[] Roofs = [Palette.Roof, Palette.RoofBlue, Palette.Brick, Palette.Teal];

    /// <summary>Stands on the origin and looks forward; every number gives another house.</summary>
    public static Model Draw(int number)
    {
        var m = new Model();
        float width = 6.5f + (3f * Palette.Chance(number));
        float height = Palette.Chance(number + 1) > 0.45f ? 5.4f : 3f;
        float depth = 6.5f;
        // As 5 shares no factor with 6, nor 3 with 4 below, consecutive numbers go through all the
        // colours. Number 7 gives 35 % 6 = 5, Blossom, and 21 % 4 = 1, RoofBlue. A negative number
        // could give an index below zero.
        var wall = Walls[number * 5 % Walls.Length];
        m.Post(wall, 0f, -0.2f, 0f, width, height + 0.2f, depth);
        m.Post(wall.Shade(0.85f), 0f, -0.2f, 0f, width + 0.12f, 0.7f, depth + 0.12f);
        float rise = 1.8f + (0.8f * Palette.Chance(number + 2));
        var roof = Roofs[number * 3 % Roofs.Length];
        m.Paint(roof).Saddle(new Vector3((-width / 2f) - 0.4f, height - 0.25f, (-depth / 2f) - 0.5f), new Vector3((width / 2f) + 0.4f, height + rise, (depth / 2f) + 0.5f), 0.2f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var n = Vector3.UnitX * side;
            float x = side * width / 2f;
            var gable = m.Paint(wall);
            gable.Triangle(
                gable.Corner(new Vector3(x, height, -depth / 2f), n), gable.Corner(new Vector3(x, height, depth / 2f), n), gable.Corner(new Vector3(x, height + rise, 0f), n));
        }

        // A height of 3 gives one row at 0.9; 5.4 gives a second at 3.5.
        for (float y = 0.9f; y < height - 1.5f; y += 2.6f)
        {
            for (int i = 0; i < 3; i++)
            {
                float x = (i - 1) * width * 0.3f;
                // The door takes the middle of the ground row, and the wall behind it gets no
                // window there either.
                if (i == 1 && y < 1f)
                {
                    m.Post(Palette.Teal.Vary(number, 0.2f), x, 0f, depth / 2f, 1f, 2f, 0.12f, 0.02f);
                    continue;
                }

                Window(m, new Vector3(x, y, depth / 2f), 0f, number + i + (int)(y * 3f));
                Window(m, new Vector3(x, y, -depth / 2f), 180f, number + i + (int)(y * 5f));
            }

            Window(m, new Vector3(width / 2f, y, 0f), 90f, number + 7);
            Window(m, new Vector3(-width / 2f, y, 0f), -90f, number + 8);
        }

        m.Post(Palette.Brick, width * 0.28f, height + 0.3f, -1f, 0.6f, rise + 0.4f, 0.6f);
        return m;
    }

    /// <summary>
    /// The point is the middle of the lower edge. The pane lies 0.01 in front of the frame, so the
    /// two don't flicker.
    /// </summary>
    private static void Window(Model m, Vector3 at, float yaw, int number)
    {
        var window = new Model();
        window.Post(Palette.White, 0f, 0f, 0f, 1.3f, 1.3f, 0.12f);
        window.Paint(Palette.Sky, Palette.Chance(number) > 0.4f ? Finish.LitPane : Finish.Pane).Sheet(new Vector3(-0.55f, 0.1f, 0.07f), Vector3.UnitX * 1.1f, Vector3.UnitY * 1.1f);
        m.Put(window, at, yaw);
    }
}
