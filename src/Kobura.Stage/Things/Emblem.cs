/*
 * Holds flat outlines of signs and turns them into cushion-shaped solids. Each outline is a closed
 * loop of points around the origin, made once by Outline, or by Polar when a radius per angle is
 * enough; the angle starts at the top and turns towards +X. Draw stacks shrunken copies of the
 * loop along Z, and JoinRing connects each copy to the one before.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

internal static class Emblem
{
    public static readonly Vector2[] Heart = Outline(40, static t =>
    {
        var (sin, cos) = MathF.SinCos(t);
        return new Vector2(
            sin * sin * sin,
            ((13f * cos) - (5f * MathF.Cos(2f * t)) - (2f * MathF.Cos(3f * t)) - MathF.Cos(4f * t)) / 16f);
    });

    /// <summary>
    /// Ten corners alternate between radius 1 and 0.52, and 40 points put four on each edge. Point
    /// 6 gives corner = 1.5, halfway between corners 1 and 2.
    /// </summary>
    public static readonly Vector2[] Star = Outline(40, static t =>
    {
        float corner = t / MathF.Tau * 10f;
        int i = (int)corner;
        return Vector2.Lerp(Corner(i), Corner(i + 1), corner - i);

        static Vector2 Corner(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10f);
            return new Vector2(sin, cos) * (i % 2 == 0 ? 1f : 0.52f);
        }
    });

    public static readonly Vector2[] Flower = Polar(48, static t => 0.68f + (0.32f * MathF.Abs(MathF.Cos(3f * t))));

    /// <summary>
    /// Cosine is cut off at 0 below the middle, so the lower half is a plain arc of 0.62, while the
    /// sixth power draws the top into a point at 1.
    /// </summary>
    public static readonly Vector2[] Drop = Polar(32, static t => 0.62f + (0.38f * MathF.Pow(MathF.Max(0f, MathF.Cos(t)), 6f)));

    /// <summary>
    /// Of the six points only the top and bottom have a cosine near 1 or -1 and reach out fully.
    /// The other four have 0.5 or -0.5 and stay at 0.72.
    /// </summary>
    public static readonly Vector2[] Gem = Polar(6, static t => MathF.Abs(MathF.Cos(t)) > 0.9f ? 1f : 0.72f);

    public static readonly Vector2[] Snow = Polar(48, static t => 0.62f + (0.38f * MathF.Pow(MathF.Abs(MathF.Cos(3f * t)), 3f)));

    public static readonly Vector2[] Disc = Polar(24, static _ => 1f);

    /// <param name="size">About half of the sign's height.</param>
    /// <param name="thickness">Half of the sign's depth in its middle.</param>
    public static void Draw(Shapes.Draft draft, Vector2[] outline, Vector3 center, float size, float thickness)
    {
        const int Rings = 4;
        int count = outline.Length;
        // The draft may already hold corners, so the indices below count from here.
        int first = draft.CornerCount;
        for (int ring = 0; ring <= Rings; ring++)
        {
            // Goes from -90 to 90 degrees in five steps. The first and last ring shrink to the
            // centre and so close the back and front.
            var (sin, cos) = MathF.SinCos(((ring / (float)Rings) - 0.5f) * MathF.PI);
            for (int i = 0; i < count; i++)
            {
                // The line between both neighbours, taken around the loop's end, stands for the
                // outline's direction here. The two must not coincide, or the normal could not be
                // computed.
                var along = outline[(i + 1) % count] - outline[(i + count - 1) % count];
                var outwards = Vector2.Normalize(new Vector2(along.Y, -along.X));
                // Turns the normal away from the origin whichever way the outline runs, which
                // holds only for outlines that surround the origin.
                outwards *= Vector2.Dot(outwards, outline[i]) < 0f ? -1f : 1f;

                // The root keeps the sign full towards its faces: at 45 degrees the ring still has
                // 0.84 of its size. Max guards against a cosine rounded to just below 0 at the
                // ends.
                float reach = MathF.Sqrt(MathF.Max(0f, cos));
                var place = new Vector3(outline[i] * reach * size, sin * thickness);
                draft.Corner(center + place, Vector3.Normalize(new Vector3(outwards * cos, sin * 1.2f)));
            }

            if (ring > 0)
            {
                JoinRing(draft, first + ((ring - 1) * count), count);
            }
        }
    }

    /// <summary>
    /// Relies on Draw adding count corners per ring in the same order, so the matching corner of
    /// the next ring is count further on. The last quad wraps to the first corner.
    /// </summary>
    private static void JoinRing(Shapes.Draft draft, int first, int count)
    {
        for (int i = 0; i < count; i++)
        {
            int next = (i + 1) % count;
            draft.Quad(first + i, first + next, first + count + next, first + count + i);
        }
    }

    private static Vector2[] Polar(int count, Func<float, float> radius) => Outline(count, t =>
    {
        var (sin, cos) = MathF.SinCos(t);
        return new Vector2(sin, cos) * radius(t);
    });

    private static Vector2[] Outline(int count, Func<float, Vector2> at) =>
        [.. Enumerable.Range(0, count).Select(i => at(i * MathF.Tau / count))];
}
