/*
 * Draws one of ten small pictures from flat coloured shapes, facing positive Z. Draw picks a motif
 * by number and gives it a fresh Brush, which maps positions from -1 to 1 onto the picture's real
 * size. The motifs paint from back to front, because the Brush lifts each new shape a little above
 * the last. Changing the order of calls in a motif therefore changes what covers what.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class WallPicture
{
    private static readonly Action<Brush>[] Motifs = [Hills, Cat, Boat, Flowers, Mountain, Fish, House, Night, Balloon, Fruit];

    /// <summary>
    /// Numbers past the end wrap round, so 13 gives Flowers, but a negative one would fall outside
    /// the array. The size is halved because the Brush measures from the middle.
    /// </summary>
    public static void Draw(Model m, int number, Vector3 middle, float width, float height) =>
        Motifs[number % Motifs.Length](new Brush(m, middle, new Vector2(width, height) / 2f));

    private static void Hills(Brush b)
    {
        b.Block(Palette.Sky, -1f, -1f, 1f, 1f);
        b.Dot(Palette.Mustard, 0.4f, 0.45f, 0.3f);
        b.Arch(Palette.LeafLight, -0.35f, -1f, 0.65f, 1.1f);
        b.Arch(Palette.Leaf, 0.4f, -1f, 0.6f, 0.7f);
    }

    private static void Cat(Brush b)
    {
        b.Block(Palette.Mustard, -1f, -1f, 1f, 1f);
        b.Triangle(Palette.Navy, new(-0.62f, 0.1f), new(-0.1f, 0.25f), new(-0.55f, 0.72f));
        b.Triangle(Palette.Navy, new(0.62f, 0.1f), new(0.55f, 0.72f), new(0.1f, 0.25f));
        // The head comes after the ears to cover their lower corners, and before the eyes and
        // nose, which lie on it.
        b.Dot(Palette.Navy, 0f, -0.1f, 0.66f, 16);
        b.Dot(Palette.LeafLight, -0.27f, 0f, 0.13f, 8);
        b.Dot(Palette.LeafLight, 0.27f, 0f, 0.13f, 8);
        b.Triangle(Palette.Rose, new(-0.1f, -0.2f), new(0f, -0.32f), new(0.1f, -0.2f));
    }

    private static void Boat(Brush b)
    {
        b.Block(Palette.Cream, -1f, -0.4f, 1f, 1f);
        b.Block(Palette.Teal, -1f, -1f, 1f, -0.4f);
        b.Triangle(Palette.Coral, new(0f, -0.22f), new(0.62f, -0.22f), new(0f, 0.78f));
        b.Triangle(Palette.White, new(-0.08f, -0.22f), new(-0.08f, 0.55f), new(-0.55f, -0.22f));
        b.Arch(Palette.WoodDark, 0f, -0.26f, 0.66f, -0.32f);
    }

    private static void Flowers(Brush b)
    {
        b.Block(Palette.Blossom, -1f, -1f, 1f, 1f);
        ReadOnlySpan<(float X, float Y, Color Color)> blossoms = [(-0.45f, 0.3f, Palette.Coral), (0.05f, 0.55f, Palette.Mustard), (0.5f, 0.25f, Palette.Red)];
        foreach (var (x, y, color) in blossoms)
        {
            // The stem ends in the middle of its blossom, whose dot then hides the tip.
            b.Triangle(Palette.Leaf, new(-0.05f, -0.4f), new(0.05f, -0.4f), new(x, y));
            b.Dot(color, x, y, 0.29f, 10);
            b.Dot(Palette.White, x, y, 0.1f, 6);
        }

        // The vase comes last and reaches up to -0.3, so it hides the feet of the stems at -0.4.
        b.Block(Palette.Teal, -0.3f, -0.88f, 0.3f, -0.3f);
    }

    private static void Mountain(Brush b)
    {
        b.Block(Palette.Rose, -1f, -1f, 1f, 1f);
        b.Triangle(Palette.Navy, new(-1f, -1f), new(0.7f, -1f), new(-0.15f, 0.7f));
        // The snow shares the mountain's peak, and its lower corners lie on the slopes: at 0.2,
        // which is 1.2 / 1.7 of the way up, the left slope is at -1 + 0.85 * 1.2 / 1.7 = -0.4.
        // Move the mountain and these corners have to follow.
        b.Triangle(Palette.White, new(-0.4f, 0.2f), new(0.1f, 0.2f), new(-0.15f, 0.7f));
        b.Triangle(Palette.Teal, new(0f, -1f), new(1f, -1f), new(0.55f, -0.1f));
    }

    private static void Fish(Brush b)
    {
        b.Block(Palette.Teal, -1f, -1f, 1f, 1f);
        b.Triangle(Palette.Coral, new(0.3f, -0.1f), new(0.78f, -0.45f), new(0.78f, 0.25f));
        b.Dot(Palette.Coral, -0.12f, -0.1f, 0.5f, 14);
        b.Dot(Palette.White, -0.32f, 0f, 0.12f, 8);
        b.Dot(Palette.Navy, -0.34f, 0f, 0.06f, 6);
        b.Dot(Palette.Sky, -0.55f, 0.6f, 0.12f, 8);
        b.Dot(Palette.Sky, -0.3f, 0.78f, 0.08f, 6);
    }

    private static void House(Brush b)
    {
        b.Block(Palette.Sky, -1f, -0.5f, 1f, 1f);
        b.Block(Palette.LeafLight, -1f, -1f, 1f, -0.5f);
        b.Block(Palette.Cream, -0.7f, -0.7f, 0.25f, 0.05f);
        b.Triangle(Palette.Red, new(-0.85f, 0.05f), new(0.4f, 0.05f), new(-0.22f, 0.62f));
        b.Block(Palette.Wood, -0.35f, -0.7f, -0.08f, -0.2f);
        b.Block(Palette.WoodDark, 0.56f, -0.7f, 0.66f, -0.1f);
        b.Dot(Palette.Leaf, 0.6f, 0.05f, 0.33f, 10);
    }

    private static void Night(Brush b)
    {
        b.Block(Palette.Navy, -1f, -1f, 1f, 1f);
        b.Dot(Palette.Cream, 0.25f, 0.35f, 0.42f, 14);
        // A second dot in the colour of the sky covers part of the moon and leaves a crescent.
        b.Dot(Palette.Navy, 0.45f, 0.45f, 0.36f, 14);
        ReadOnlySpan<Vector2> stars = [new(-0.6f, 0.65f), new(-0.3f, 0.15f), new(-0.75f, -0.1f), new(0.7f, -0.2f)];
        foreach (var star in stars)
        {
            // Four sides make each star a small diamond.
            b.Dot(Palette.Mustard, star.X, star.Y, 0.06f, 4);
        }

        b.Arch(Palette.Teal, 0f, -1f, 1f, 0.55f);
    }

    private static void Balloon(Brush b)
    {
        b.Block(Palette.LeafLight, -1f, -1f, 1f, -0.75f);
        b.Block(Palette.Sky, -1f, -0.75f, 1f, 1f);
        b.Triangle(Palette.Red, new(-0.5f, 0.12f), new(0f, -0.45f), new(0.5f, 0.12f));
        b.Dot(Palette.Red, 0f, 0.3f, 0.56f, 16);
        b.Triangle(Palette.Mustard, new(-0.17f, 0.3f), new(0f, -0.4f), new(0.17f, 0.3f));
        b.Arch(Palette.Mustard, 0f, 0.3f, 0.17f, 0.42f);
        b.Block(Palette.Wood, -0.12f, -0.68f, 0.12f, -0.48f);
    }

    private static void Fruit(Brush b)
    {
        b.Block(Palette.Cream, -1f, -0.45f, 1f, 1f);
        b.Block(Palette.Sky, -1f, -1f, 1f, -0.45f);
        b.Dot(Palette.Mustard, 0.38f, -0.1f, 0.36f);
        b.Triangle(Palette.Mustard, new(0.12f, 0.05f), new(0.64f, 0.05f), new(0.4f, 0.55f));
        b.Dot(Palette.Red, -0.3f, -0.15f, 0.42f);
        b.Triangle(Palette.Leaf, new(-0.28f, 0.25f), new(0.05f, 0.35f), new(-0.1f, 0.55f));
    }

    /// <summary>Paints flat shapes over each other. Positions go from -1 to 1. A dot of radius 1 is as wide as the picture's shorter side.</summary>
    private sealed class Brush(Model m, Vector3 middle, Vector2 half)
    {
        /// <summary>
        /// Shapes in one plane would flicker through each other, so each lies this much nearer to
        /// the viewer. The last of the eleven shapes in Flowers is 10 * 0.0015 = 0.015 in front of
        /// the first.
        /// </summary>
        private const float LayerDistance = 0.0015f;

        /// <summary>
        /// Counts the shapes painted so far. The first one gets no lift and lies exactly at middle,
        /// so the caller has to keep middle clear of the wall.
        /// </summary>
        private int _layers;

        public void Block(Color color, float left, float low, float right, float high) =>
            Fan(color, [At(left, low), At(right, low), At(right, high), At(left, high)]);

        public void Triangle(Color color, Vector2 a, Vector2 b, Vector2 c) => Fan(color, [At(a.X, a.Y), At(b.X, b.Y), At(c.X, c.Y)]);

        /// <summary>
        /// The radius is scaled by one number for both directions, so a dot stays round in a wide
        /// picture, where Block and Arch stretch. With a width of 0.6 and a height of 0.4, a radius
        /// of 0.5 becomes 0.1.
        /// </summary>
        public void Dot(Color color, float x, float y, float radius, int sides = 12) =>
            m.Paint(color, Finish.Airy).Disc(At(x, y) + (Vector3.UnitZ * LayerDistance * _layers++), Vector3.UnitZ, radius * MathF.Min(half.X, half.Y), sides);

        /// <summary>
        /// Nine points go from the right end over the middle to the left end in steps of 22.5
        /// degrees, and the line back to the first point is the flat side. A negative high hangs
        /// the curve below y: the hull in Boat goes from -0.26 down to -0.58.
        /// </summary>
        public void Arch(Color color, float x, float y, float wide, float high)
        {
            Span<Vector3> rim = stackalloc Vector3[9];
            for (int i = 0; i < rim.Length; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / (rim.Length - 1));
                rim[i] = At(x + (cos * wide), y + (sin * high));
            }

            Fan(color, rim);
        }

        /// <summary>
        /// Splits the outline into triangles that all start at its first corner, two fewer than it
        /// has corners: 2 for a block, 7 for an arch. This only fills shapes without dents. The
        /// layer is counted once per shape, so its triangles stay in one plane.
        /// </summary>
        private void Fan(Color color, ReadOnlySpan<Vector3> rim)
        {
            var draft = m.Paint(color, Finish.Airy);
            var up = Vector3.UnitZ * LayerDistance * _layers++;
            for (int i = 2; i < rim.Length; i++)
            {
                draft.Triangle(draft.Corner(rim[0] + up, Vector3.UnitZ), draft.Corner(rim[i - 1] + up, Vector3.UnitZ), draft.Corner(rim[i] + up, Vector3.UnitZ));
            }
        }

        private Vector3 At(float x, float y) => middle + new Vector3(x * half.X, y * half.Y, 0f);
    }
}
