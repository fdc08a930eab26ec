/*
 * Builds the duck pen: a fence across a corridor, a gate for its opening, and a house with straw
 * and water. Fence and Gate share the wire mesh of Wire and the height of the posts, so they look
 * like one piece. The gate is modelled from its hinge side and adds no solid, while the fence
 * blocks the way beside and above the opening.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class DuckCorner
{
    private const float FenceHeight = 1.05f;

    /// <summary>Fits a corridor that is four metres wide and runs along Z.</summary>
    public static readonly Prop Fence = new(static m =>
    {
        // Both halves come from the same numbers, mirrored by side. The inner poles at 0.64 leave
        // the opening in the middle free.
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            Wire(m, side * 0.66f, side * 1.96f);
            foreach (float x in (ReadOnlySpan<float>)[0.64f, 1.3f, 1.94f])
            {
                Pole(m, side * x);
            }

            // The solid is higher than the fence, so that nobody jumps over it.
            m.SolidPost(new Vector3(side * 1.32f, 0f, 0f), 1.4f, 2.9f, 0.1f, isOpen: true);
        }

        // Closes the space above the opening from 2 to 2.9, level with the solids beside it, so
        // that the way through stays free below but there is none over the top.
        m.SolidPost(new Vector3(0f, 2f, 0f), 1.3f, 0.9f, 0.1f, isOpen: true);
        Feather(m, new Vector3(-1.05f, 0.72f, 0.03f));
    });

    public static readonly Prop Gate = new(static m =>
    {
        // The gate reaches from 0.04 to 1.1 instead of lying around the origin, so turning the
        // prop swings it like a door.
        Wire(m, 0.04f, 1.1f);
        foreach (float x in (ReadOnlySpan<float>)[0.04f, 1.1f])
        {
            m.Post(Palette.WoodLight, x, 0.08f, 0f, 0.07f, FenceHeight - 0.1f, 0.045f, 0.012f);
        }

        m.Rod(Palette.WoodLight, new Vector3(0.06f, 0.2f, 0.025f), new Vector3(1.08f, 0.86f, 0.025f), 0.028f, 8);
        m.Post(Palette.Cream, 0.57f, 0.42f, 0.05f, 0.46f, 0.24f, 0.025f, 0.02f);
        Lettering.Write(m, "DUCK", new Vector3(0.57f, 0.54f, 0.067f), 0.1f, Palette.Teal);
        m.Post(Palette.Mustard, 1.05f, 0.78f, 0.04f, 0.07f, 0.1f, 0.03f, 0.012f);
    });

    public static readonly Prop Home = new(static m =>
    {
        var straw = Color.FromHex("#EBCB74");
        m.Paint(straw).Lathe(new Vector3(0f, 0f, 0.25f), [new(0.85f, 0f), new(0.8f, 0.03f), new(0.5f, 0.055f), new(0f, 0.06f)], 18);
        for (int i = 0; i < 40; i++)
        {
            // A step of 2.4 radians is about 137.5 degrees, close to the golden angle, so the
            // stalks spread without forming rows. The distance runs through seven values from 0.35
            // to 0.86.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float far = 0.35f + (i % 7 * 0.085f);
            var at = new Vector3(sin * far, 0.055f, 0.25f + (cos * far));
            m.Rod(straw.Vary(i, 0.12f), at, at + new Vector3(MathF.Sin(i) * 0.16f, 0.025f, MathF.Cos(i) * 0.16f), 0.007f, 4);
        }

        m.Post(Palette.Teal, 0f, 0.04f, -0.1f, 0.78f, 0.46f, 0.62f, 0.02f);
        m.SaddleRoof(Palette.Coral, new Vector3(-0.48f, 0.5f, -0.5f), new Vector3(0.48f, 0.8f, 0.3f), 0.05f);
        // Fills the space between the top of the box at 0.5 and the slopes of the roof.
        m.Paint(Palette.Teal).Block(new Vector3(-0.37f, 0.48f, -0.36f), new Vector3(0.37f, 0.58f, 0.16f));
        // The disc makes the round top of the doorway and the post below it the straight part.
        // Both are 0.34 wide and meet at the disc's middle, y = 0.27.
        m.Paint(Palette.WoodDark).Disc(new Vector3(0f, 0.27f, 0.214f), Vector3.UnitZ, 0.17f, 20);
        m.Post(Palette.WoodDark, 0f, 0.05f, 0.205f, 0.34f, 0.22f, 0.02f);
        // The profile goes up the outside, over the rim and down again to the middle, which leaves
        // a hollow for the water.
        m.Paint(Palette.White).Lathe(new Vector3(0.55f, 0.04f, 0.62f), [new(0.13f, 0f), new(0.19f, 0.08f), new(0.165f, 0.08f), new(0.14f, 0.05f), new(0f, 0.05f)], 18);
        m.Paint(Palette.Sky).Disc(new Vector3(0.55f, 0.105f, 0.62f), Vector3.UnitY, 0.16f, 18);
        Feather(m, new Vector3(-0.42f, 0.09f, 0.72f));
        m.SolidPost(new Vector3(0f, 0f, -0.1f), 0.8f, 0.8f, 0.62f);
    });

    private static void Pole(Model m, float x)
    {
        m.Post(Palette.WoodLight, x, 0f, 0f, 0.08f, FenceHeight, 0.08f, 0.015f);
        m.Paint(Palette.Wood).Ball(new Vector3(x, FenceHeight + 0.03f, 0f), 0.055f, 2);
    }

    /// <summary>
    /// Draws a mesh between two rails. The ends may come in either order, as the mirrored half of
    /// the fence passes -0.66 before -1.96; they are sorted first because the widths and the loop
    /// need from &lt; to.
    /// </summary>
    private static void Wire(Model m, float from, float to)
    {
        (from, to) = (MathF.Min(from, to), MathF.Max(from, to));
        const float Low = 0.14f, High = 0.92f, Mesh = 0.13f;
        foreach (float y in (ReadOnlySpan<float>)[Low, High])
        {
            m.Post(Palette.Wood, (from + to) / 2f, y - 0.03f, 0f, to - from, 0.06f, 0.035f, 0.01f);
        }

        // Each strand climbs at 45 degrees, and foot is the x where it would leave the lower rail.
        // The loop starts left of the fence, so that cut-off strands fill the corner too.
        for (float foot = from - (High - Low) + Mesh; foot < to - 0.01f; foot += Mesh)
        {
            // For from = 0.66 the first foot is 0.01: the strand is cut to x = 0.66 to 0.79 and
            // rises from y = 0.79 to 0.92.
            float left = MathF.Max(foot, from), right = MathF.Min(foot + High - Low, to);
            var (start, end) = (new Vector2(left, Low + left - foot), new Vector2(right, Low + right - foot));
            m.Rod(Palette.Metal, new Vector3(start, 0f), new Vector3(end, 0f), 0.005f, 4);
            // Mirrors the strand between the rails: y becomes 1.06 - y, so 0.79 turns into 0.27.
            m.Rod(Palette.Metal, new Vector3(start.X, High + Low - start.Y, 0f), new Vector3(end.X, High + Low - end.Y, 0f), 0.005f, 4);
        }
    }

    private static void Feather(Model m, Vector3 at)
    {
        m.Paint(Palette.White).Ball(at, new Vector3(0.022f, 0.065f, 0.008f), 2);
        m.Rod(Palette.Cream, at - new Vector3(0f, 0.1f, 0f), at, 0.004f, 4);
    }
}
