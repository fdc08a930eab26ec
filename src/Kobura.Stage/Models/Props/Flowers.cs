/*
 * Scatters flowers, fallen petals and blades of grass over an ellipse. Scatter gives a flower its
 * stem, two blades through Blades and a head through Blossom, while Petals only lays flat petals
 * on the ground. The variation comes from numbers derived from the seed and the index and passed
 * to Palette.Chance, not from a shared random source, so no call affects another.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Flowers
{
    private static readonly Color[] Colors = [Palette.Red, Palette.Mustard, Palette.Rose, Palette.White, Palette.Coral, Color.FromHex("#B79AE0")];

    public static void Scatter(Model m, Vector3 center, float reachX, float reachZ, int count, int seed)
    {
        for (int i = 0; i < count; i++)
        {
            // Steps of 7 leave room for the offsets up to 4 used below, so flowers in one call
            // don't share numbers. Flower 3 with seed 2 gets 2021.
            int number = (seed * 1000) + (i * 7);
            var (sin, cos) = MathF.SinCos(Palette.Chance(number) * MathF.Tau);
            // The square root spreads the flowers evenly over the area. Without it they would
            // crowd in the middle.
            float far = MathF.Sqrt(Palette.Chance(number + 1));
            float height = 0.12f + (0.13f * Palette.Chance(number + 2));
            var foot = center + new Vector3(cos * far * reachX, 0f, sin * far * reachZ);
            var head = foot + new Vector3((Palette.Chance(number + 3) - 0.5f) * 0.06f, height, (Palette.Chance(number + 4) - 0.5f) * 0.06f);
            m.Paint(Palette.Leaf.Vary(number), Finish.Small).Rod(foot, head, 0.012f, 3, 0.007f);
            Blades(m, foot, 2, height * 0.7f, Palette.Leaf, number);
            // One call uses two neighbouring colours in turn. Seed 3 gives 3000 / 7 = 428 for the
            // first flower, which is even, so it takes Colors[3], white, and the next takes
            // Colors[4], coral. The seed must not be negative.
            Blossom(m, head, Colors[(seed + (number / 7 % 2)) % Colors.Length], number);
        }
    }

    public static void Petals(Model m, Vector3 middle, float reachX, float reachZ, int count, int seed)
    {
        for (int i = 0; i < count; i++)
        {
            // The offsets 400 and 800 keep the draws for place and colour apart. From 178 petals
            // on, the numbers for colour run into those of the next seed.
            int number = (seed * 977) + i;
            var (sin, cos) = MathF.SinCos(Palette.Chance(number) * MathF.Tau);
            float far = MathF.Sqrt(Palette.Chance(number + 400));
            var at = middle + new Vector3(cos * far * reachX, 0f, sin * far * reachZ);
            var (turnX, turnZ) = MathF.SinCos(number * 2.4f);
            var (way, side) = (new Vector3(turnX, 0f, turnZ) * 0.065f, new Vector3(turnZ, 0f, -turnX) * 0.04f);
            var color = Color.Lerp(Palette.BlossomDeep, Palette.White, 0.3f + (0.5f * Palette.Chance(number + 800)));
            var draft = m.Paint(color, Finish.Small);
            int tip = draft.Corner(at - way, Vector3.UnitY, color.Shade(0.92f));
            int end = draft.Corner(at + (way * 0.75f), Vector3.UnitY, color);
            // The petal is a kite with its widest point towards the end. Both triangles go round
            // in the same sense, and swapping two corners would turn one of them over.
            draft.Triangle(tip, draft.Corner(at + (way * 0.4f) + side, Vector3.UnitY, color), end);
            draft.Triangle(tip, end, draft.Corner(at + (way * 0.4f) - side, Vector3.UnitY, color));
        }
    }

    /// <summary>
    /// Draws thin triangles that lean outwards from the foot. The number turns the whole tuft, so
    /// that neighbouring tufts differ.
    /// </summary>
    public static void Blades(Model m, Vector3 foot, int count, float height, Color color, int number)
    {
        var draft = m.Paint(color, Finish.Small);
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos((i * 2.4f) + number);
            var lean = new Vector3(sin, 0f, cos);
            var side = new Vector3(cos, 0f, -sin) * height * 0.09f;
            float tall = height * (0.7f + (0.5f * Palette.Chance(number + (i * 3))));
            var root = foot + (lean * 0.02f);
            var tip = foot + (lean * tall * 0.45f) + new Vector3(0f, tall, 0f);
            // Each blade is made twice, with the triangle turned towards the lean and away from
            // it, so that it shows from both sides.
            foreach (float face in (ReadOnlySpan<float>)[-1f, 1f])
            {
                // The normals on both sides point mostly up, so that neither side is dark.
                var normal = Vector3.Normalize((lean * face * 0.3f) + Vector3.UnitY);
                int a = draft.Corner(root - side, normal, color.Shade(0.88f));
                int b = draft.Corner(root + side, normal, color.Shade(0.88f));
                int c = draft.Corner(tip, normal, color.Shade(1.1f));
                draft.TriangleSeenFrom(a, b, c, lean * face);
            }
        }
    }

    /// <summary>
    /// Draws five petals, 72 degrees apart, around a yellow middle. The number serves as an angle
    /// in radians and turns the whole head.
    /// </summary>
    private static void Blossom(Model m, Vector3 head, Color color, int number)
    {
        var petals = m.Paint(color, Finish.Small);
        const float Size = 0.055f;
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos((i * MathF.Tau / 5f) + number);
            var way = new Vector3(sin, 0.55f, cos) * Size;
            var side = new Vector3(cos, 0f, -sin) * Size * 0.55f;
            foreach (float face in (ReadOnlySpan<float>)[-1f, 1f])
            {
                var normal = Vector3.Normalize(new Vector3(sin * 0.3f, 1f, cos * 0.3f));
                var shade = color.Shade(face > 0f ? 1f : 0.85f);
                int a = petals.Corner(head, normal, shade.Shade(0.85f));
                int b = petals.Corner(head + (way * 0.75f) + side, normal, shade);
                int c = petals.Corner(head + (way * 1.15f), normal, shade);
                int d = petals.Corner(head + (way * 0.75f) - side, normal, shade);
                // The petals rise outwards, so their upper side faces up and towards the middle.
                // This vector is nearly at right angles to the petal, and face flips it for the
                // darker underside.
                var outside = new Vector3(-sin * 0.5f, 1f, -cos * 0.5f) * face;
                petals.TriangleSeenFrom(a, b, c, outside);
                petals.TriangleSeenFrom(a, c, d, outside);
            }
        }

        m.Paint(Palette.Mustard, Finish.Small).Rod(head, head + new Vector3(0f, 0.018f, 0f), 0.018f, 5, 0.01f);
    }
}
