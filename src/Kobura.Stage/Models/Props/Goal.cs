/*
 * Draws the frame from thick rods, the net from thin ones, and solids that leave the mouth open.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>A football goal.</summary>
public static class Goal
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/goal")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        Vector3 left = new(-1.5f, 0f, 0f), right = new(1.5f, 0f, 0f), up = new(0f, 1.7f, 0f), back = new(0f, 0f, -0.9f);
        m.Rod(Palette.White, left, left + up, 0.05f, 8);
        m.Rod(Palette.White, right, right + up, 0.05f, 8);
        m.Rod(Palette.White, left + up, right + up, 0.05f, 8);
        m.Rod(Palette.Metal, left + back, right + back, 0.025f);
        m.Rod(Palette.Metal, left + up, left + back, 0.025f);
        m.Rod(Palette.Metal, right + up, right + back, 0.025f);
        // Runs from 1 to 9, because the frame's own rods already mark the edges of the net. One
        // rod goes down the slope and one across it: for i = 5 the first lies 1.5 from the left
        // post, and the second lies 0.85 below the bar and 0.45 behind it.
        for (int i = 1; i < 10; i++)
        {
            var x = Vector3.UnitX * (i * 0.3f);
            m.Rod(Palette.White, left + up + x, left + back + x, 0.008f, 3);
            var down = (back - up) * (i / 10f);
            m.Rod(Palette.White, left + up + down, right + up + down, 0.008f, 3);
        }

        m.SolidPost(left, 0.1f, 1.7f, 0.1f);
        m.SolidPost(right, 0.1f, 1.7f, 0.1f);
        // Blocks only the rear of the net, so that one can walk in between the posts.
        m.Solid(new Vector3(-1.5f, 0f, -0.9f), new Vector3(1.5f, 0.9f, -0.6f));
    }
}
