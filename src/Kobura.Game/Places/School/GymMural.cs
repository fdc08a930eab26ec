/*
 * Builds the decoration of a wall with a door in its middle: a finished painting on the left, its
 * continuation as a white sketch on the right, and the painter's ladder and pots before it. Draw
 * makes the model, lets three helpers add to it, then adds the door lamp, lettering and notice
 * board. Flat shapes are ordered by small steps in Z, so a new one needs a depth of its own
 * between those it should cover and those that should cover it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

/// <summary>The origin is the middle of the wall's foot. Seen from the front, X runs to the left.</summary>
internal static class GymMural
{
    private const float LeftEdgeX = 9.2f;
    /// <summary>
    /// The wave on top adds up to 0.14 m, so the painting reaches 3.54 m and stays below the gym's
    /// windows, which start at 3.9 m.
    /// </summary>
    private const float TopHeight = 3.4f;
    private static readonly Color White = Palette.White.Shade(0.97f);

    public static Model Draw()
    {
        var m = new Model();
        Painted(m);
        Sketched(m);
        Tools(m);
        m.Post(Palette.Navy, 0f, 2.62f, 0.15f, 0.5f, 0.1f, 0.3f, 0.02f);
        m.Paint(Palette.Lamp, Finish.Glow).Post(new Vector3(0f, 2.57f, 0.17f), 0.42f, 0.06f, 0.22f);
        m.Lamp(new Vector3(0f, 2.4f, 1.2f), 8f, 1f);
        Lettering.Write(m, "GYM", new Vector3(0f, 3.2f, 0.03f), 0.75f, Palette.Navy);
        m.Put(NoticeBoard.Prop, new Vector3(-2.6f, 0.1f, 0.02f));
        return m;
    }

    private static void Painted(Model m)
    {
        // The strips go from back to front, and each hill is lower than the one behind it, so that
        // a band of every colour remains visible.
        WavyStrip(m, Palette.Sky, 0.012f, static x => TopHeight - (0.14f * MathF.Sin(x * 5f)));
        m.Paint(Palette.Mustard, Finish.Airy).Disc(new Vector3(6.9f, 2.55f, 0.016f), Vector3.UnitZ, 0.5f, 20);
        WavyStrip(m, Palette.LeafDeep, 0.02f, static x => 1.7f + (0.5f * MathF.Sin((x * 1.1f) + 0.6f)));
        WavyStrip(m, Palette.Leaf, 0.024f, static x => 1.15f + (0.4f * MathF.Sin((x * 0.9f) + 2.4f)));
        WavyStrip(m, Palette.LeafLight, 0.028f, static x => 0.75f + (0.22f * MathF.Sin(x * 1.6f)));
        for (int i = 0; i < 4; i++)
        {
            var at = new Vector3(3.4f + (i * 1.45f), 1.4f + (0.3f * (i % 2)), 0.032f);
            m.Paint(Palette.WoodDark, Finish.Airy).Sheet(at - new Vector3(0.04f, 0.45f, 0f), Vector3.UnitX * 0.08f, Vector3.UnitY * 0.5f);
            // The crown starts 0.12 m below the tree's centre and the trunk ends 0.05 m above it,
            // so the crown hides the trunk's end.
            m.Paint(Palette.Blossom, Finish.Airy).Disc(at + new Vector3(0f, 0.22f, 0.001f), Vector3.UnitZ, 0.34f, 12);
            m.Paint(Palette.White, Finish.Airy).Disc(at + new Vector3(-0.08f, 0.3f, 0.002f), Vector3.UnitZ, 0.12f, 10);
        }
    }

    /// <summary>
    /// Fills the area between a level 0.3 m and the given height with 22 quads, starting 2.3 m from
    /// the middle to keep clear of the door. The height must stay above 0.3.
    /// </summary>
    private static void WavyStrip(Model m, Color color, float z, Func<float, float> height)
    {
        const int Steps = 22;
        var draft = m.Paint(color, Finish.Airy);
        for (int i = 0; i < Steps; i++)
        {
            float from = 2.3f + ((LeftEdgeX - 2.3f) * i / Steps);
            // This is the same formula as the next step's start, so neighbouring quads share their
            // corners and no cracks appear.
            float to = 2.3f + ((LeftEdgeX - 2.3f) * (i + 1) / Steps);
            draft.Quad(
                draft.Corner(new Vector3(from, 0.3f, z), Vector3.UnitZ), draft.Corner(new Vector3(to, 0.3f, z), Vector3.UnitZ),
                draft.Corner(new Vector3(to, height(to), z), Vector3.UnitZ), draft.Corner(new Vector3(from, height(from), z), Vector3.UnitZ));
        }
    }

    private static void Sketched(Model m)
    {
        // The chalk's X axis is reversed and counts to the right as seen from the front. A point
        // at 4.6 lands at X -4.6, opposite the painted half.
        var chalk = new Chalk(m, new Vector3(0f, 0f, 0.015f), -Vector3.UnitX, Vector3.UnitY) { LineWidthMetres = 0.07f };
        chalk.Line(White, new(4.2f, 1.3f), new(5f, 1.75f), new(5.8f, 1.95f), new(6.7f, 1.7f), new(7.5f, 1.35f), new(8.3f, 1.7f), new(9.1f, 2.1f));
        // Outlines repeat their first point at the end, as that is what closes them.
        chalk.Line(White, new(4.6f, 0.5f), new(4.6f, 1.15f), new(6f, 1.15f), new(6f, 0.5f), new(4.6f, 0.5f));
        chalk.Line(White, new(6.2f, 0.5f), new(6.2f, 1.15f), new(7.6f, 1.15f), new(7.6f, 0.5f), new(6.2f, 0.5f));
        chalk.Line(White, new(6.55f, 0.72f), new(6.55f, 1f), new(6.48f, 1.12f), new(6.72f, 1.02f), new(6.9f, 1.02f), new(7.1f, 1.12f), new(7.05f, 0.72f));
        foreach (float x in (ReadOnlySpan<float>)[4.95f, 5.65f, 6.55f, 7.25f])
        {
            chalk.Ring(White, new Vector2(x, 0.42f), 0.14f, 8);
        }
    }

    private static void Tools(Model m)
    {
        Vector3 foot = new(-4.1f, 0f, 0.75f), head = new(-4.1f, 2.5f, 0.08f);
        foreach (float x in (ReadOnlySpan<float>)[-0.24f, 0.24f])
        {
            m.Rod(Palette.WoodLight, foot + (Vector3.UnitX * x), head + (Vector3.UnitX * x), 0.03f, 5);
        }

        for (int i = 1; i < 8; i++)
        {
            // Dividing by 8 while i runs from 1 to 7 leaves the ladder's ends free. The fourth
            // rung is halfway, at 1.25 m.
            var rung = Vector3.Lerp(foot, head, i / 8f);
            m.Rod(Palette.Wood, rung - (Vector3.UnitX * 0.24f), rung + (Vector3.UnitX * 0.24f), 0.02f, 5);
        }

        // One upright box stands in for the leaning ladder and covers its depth from foot to wall.
        m.SolidPost(new Vector3(-4.1f, 0f, 0.4f), 0.6f, 2f, 0.7f);
        Span<Color> paints = [Palette.Blossom, Palette.Sky, Palette.Red, Palette.Mustard];
        for (int i = 0; i < 4; i++)
        {
            var pot = new Vector3(-4.8f - (i * 0.3f), 0f, 0.5f + (0.16f * (i % 2)));
            m.Rod(Palette.Metal, pot, pot + new Vector3(0f, 0.17f, 0f), 0.1f, 10);
            // The paint lies 0.002 m above the pot's top to stay visible, and is narrower so that
            // a metal rim shows.
            m.Paint(paints[i]).Disc(pot + new Vector3(0f, 0.172f, 0f), Vector3.UnitY, 0.085f, 10);
        }
    }
}
