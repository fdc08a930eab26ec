/*
 * Fills the catalogue with simple shapes, each a recipe that draws into a draft and then wraps the
 * result in a solid box. AddTo pairs a name and a first colour with a drawing action, and its
 * local Add runs that action and measures the corners it left behind. Flat shapes get an outline
 * from Around or Rays, or list its points, and pass it to Plaque; the moon, ring, crown and others
 * place their own corners or rods. Some actions change the draft's colour halfway, so the order of
 * their steps matters.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

/// <summary>Simple shapes from which players make things. Each is about a metre large, with its middle at the origin.</summary>
internal static class SmallParts
{
    /// <summary>
    /// Half the thickness, so a plate with the default depth is 0.22 thick. Moon and the middle of
    /// the flower read it too, which keeps them in step with the plates.
    /// </summary>
    private const float PlaqueHalfDepth = 0.11f;

    [CatalogueFamily("small-parts")]
    public static void AddTo(Catalogue catalogue)
    {
        Add("ball", Palette.Coral, static d => d.Ball(Vector3.Zero, 0.5f, 3));
        // A Lathe profile pairs the distance from the upright axis with the height above the start
        // point. After the flat base these points follow a circle of radius 0.5 (0.35 and 0.35
        // give about 0.495), and starting at -0.25 puts the dome between -0.25 and 0.25.
        Add(
            "half-ball", Palette.Teal,
            static d => d.Lathe(new(0f, -0.25f, 0f), [new(0f, 0f), new(0.5f, 0f), new(0.46f, 0.19f), new(0.35f, 0.35f), new(0.19f, 0.46f), new(0f, 0.5f)], 24));
        Add("egg", Palette.Cream, static d => d.Lathe(
            new(0f, -0.5f, 0f), [new(0f, 0f), new(0.2f, 0.05f), new(0.35f, 0.2f), new(0.38f, 0.38f), new(0.32f, 0.62f), new(0.19f, 0.86f), new(0f, 1f)], 24));
        Add("box", Palette.Mustard, static d => d.Block(new(-0.5f), new(0.5f), 0.04f));
        Add("plank", Palette.WoodLight, static d => d.Block(new(-0.5f, -0.06f, -0.15f), new(0.5f, 0.06f, 0.15f), 0.02f));
        Add("tile", Palette.Sky, static d => d.Block(new(-0.5f, -0.05f, -0.5f), new(0.5f, 0.05f, 0.5f), 0.02f));
        Add("stick", Palette.Wood, static d => d.Rod(new(0f, -0.5f, 0f), new(0f, 0.5f, 0f), 0.04f, 10));
        Add("pipe", Palette.Metal, static d => d.Rod(new(0f, 0f, -0.5f), new(0f, 0f, 0.5f), 0.5f, 24));
        // The last argument is the radius at the far end, so 0 brings the rod to a point. The
        // pyramid does the same with four sides.
        Add("cone", Palette.Coral, static d => d.Rod(new(0f, -0.5f, 0f), new(0f, 0.5f, 0f), 0.5f, 24, 0f));
        // The profile climbs the outside to 1, steps in from 0.45 to 0.39 for the rim, then goes
        // down to a floor at 0.06. Ending on the axis closes that floor.
        Add("cup", Palette.White, static d => d.Lathe(new(0f, -0.5f, 0f), [new(0f, 0f), new(0.32f, 0f), new(0.45f, 1f), new(0.39f, 1f), new(0.28f, 0.06f), new(0f, 0.06f)], 24));
        Add("pyramid", Palette.Mustard, static d => d.Rod(new(0f, -0.5f, 0f), new(0f, 0.5f, 0f), 0.66f, 4, 0f));
        Add("wedge", Palette.LeafLight, Wedge);
        // Radius plus thickness is the outer reach: 0.42 + 0.08 here and 0.47 + 0.03 for the thin
        // ring, so both end at 0.5.
        Add("ring", Palette.Mustard, static d => Ring(d, 0.42f, 0.08f));
        Add("thin-ring", Palette.Metal, static d => Ring(d, 0.47f, 0.03f));
        Add("drop", Palette.Sky, static d => d.Lathe(new(0f, -0.5f, 0f), [new(0f, 0f), new(0.2f, 0.06f), new(0.3f, 0.22f), new(0.27f, 0.42f), new(0.13f, 0.7f), new(0f, 1f)], 20));
        Add("gem", Color.FromHex("#8FD8F0"), static d => d.Lathe(new(0f, -0.45f, 0f), [new(0f, 0f), new(0.45f, 0.55f), new(0.28f, 0.8f), new(0f, 0.8f)], 8));
        Add("star", Palette.Mustard, static d => Plaque(d, Rays(5, 0.24f, 0.5f)));
        Add("spark", Palette.Lamp, static d => Plaque(d, Rays(4, 0.14f, 0.5f)));
        Add("sun", Palette.Mustard, static d => Plaque(d, Rays(12, 0.36f, 0.5f)));
        Add("heart", Palette.Red, static d => Plaque(d, Around(40, Heart)));
        Add("flower", Palette.Rose, static d =>
        {
            // The distance swings between 0.24 and 0.5 five times in one turn, which makes five
            // petals. The clover uses four swings between 0.22 and 0.5.
            Plaque(d, Around(60, static t => Out(t, 0.37f + (0.13f * MathF.Cos(t * 5f)))));
            d.Color = Palette.Mustard;
            // Reaches 0.15 deep where the plate ends at 0.11, so the middle stands out on both
            // faces.
            d.Ball(Vector3.Zero, new Vector3(0.13f, 0.13f, PlaqueHalfDepth + 0.04f));
        });
        Add("clover", Palette.Leaf, static d => Plaque(d, Around(60, static t => Out(t, 0.36f + (0.14f * MathF.Cos(t * 4f))))));
        // Half the width is 0.13 + 0.11 = 0.24 at mid height, where the sine is 1, and falls to 0
        // at both ends, which gives the two points.
        Add("leaf", Palette.Leaf, static d => Plaque(d, Around(30, static t => new Vector2(MathF.Sin(t) * (0.13f + (0.11f * MathF.Abs(MathF.Sin(t)))), MathF.Cos(t) * 0.5f))));
        Add("petal", Palette.Blossom, static d => d.Ball(Vector3.Zero, new Vector3(0.26f, 0.5f, 0.07f), 2));
        Add("disc", Palette.Teal, static d => Plaque(d, Around(32, static t => Out(t, 0.5f))));
        Add(
            "shield", Palette.Navy,
            static d => Plaque(
                d,
                [
                    new(0f, -0.5f), new(0.3f, -0.25f), new(0.42f, 0.1f), new(0.42f, 0.42f), new(0f, 0.5f), new(-0.42f, 0.42f), new(-0.42f, 0.1f),
                    new(-0.3f, -0.25f),
                ]));
        // The barbs lie at -0.05, below the origin, because Plaque needs to see each edge from
        // there. At +0.05 the edge from barb to shaft would run backwards and its triangle would
        // fold over the others.
        Add("arrow", Palette.Coral, static d => Plaque(
            d, [new(0f, 0.5f), new(-0.4f, -0.05f), new(-0.16f, -0.05f), new(-0.16f, -0.5f), new(0.16f, -0.5f), new(0.16f, -0.05f), new(0.4f, -0.05f)]));
        Add("bolt", Palette.Mustard, static d => Plaque(d, [new(0.12f, 0.5f), new(-0.28f, -0.04f), new(-0.05f, -0.06f), new(-0.14f, -0.5f), new(0.28f, 0.08f), new(0.05f, 0.1f)]));
        Add("moon", Palette.Lamp, Moon);
        Add("cloud", Palette.White, static d => d.Cluster(
            Vector3.Zero, [new(0f, 0.03f, 0f, 0.27f), new(-0.25f, -0.05f, 0f, 0.2f), new(0.26f, -0.04f, 0f, 0.21f), new(0.1f, 0.12f, 0.02f, 0.2f)], 3));
        Add("bow", Palette.Rose, Bow);
        Add("wing", Palette.White, Wing);
        Add("cat-ear", Palette.WoodDark, static d => Ear(d, 0.34f, 0.7f));
        Add("bunny-ear", Palette.White, static d => Ear(d, 0.19f, 1f));
        Add("horn", Palette.Cream, static d => Bend(d, 0.16f, 0.9f));
        Add("tail", Palette.Clay, static d => Bend(d, 0.1f, 1.6f));
        Add("feather", Palette.Teal, static d =>
        {
            // The plate runs from -0.34 to 0.5 in height, so the white shaft, which starts at
            // -0.5, shows beneath it.
            Plaque(d, Around(30, static t => new Vector2(MathF.Sin(t) * 0.13f, MathF.Cos(t) * 0.42f + 0.08f)), 0.03f);
            d.Color = Palette.White;
            d.Rod(new(0f, -0.5f, 0f), new(0f, 0.4f, 0f), 0.02f, 6, 0.008f);
        });
        Add("button", Palette.Red, static d =>
        {
            d.Rod(new(0f, 0f, -0.08f), new(0f, 0f, 0.08f), 0.5f, 28);
            Ring(d, 0.44f, 0.08f);
            d.Color = Palette.White;
            // Four dots at the corners of a square, on the front only. They end at 0.085, just
            // above the face at 0.08, so the two surfaces do not share a plane.
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-1f, -1f), (1f, -1f), (-1f, 1f), (1f, 1f)])
            {
                d.Rod(new(x * 0.13f, y * 0.13f, 0f), new(x * 0.13f, y * 0.13f, 0.085f), 0.06f, 10);
            }
        });
        Add("crown", Palette.Mustard, Crown);
        // The profile starts and ends at 0.28 instead of on the axis, which leaves a hole in the
        // middle.
        Add("brim", Palette.Navy, static d => d.Lathe(new(0f, -0.02f, 0f), [new(0.28f, 0f), new(0.5f, 0f), new(0.5f, 0.04f), new(0.28f, 0.04f)], 30));
        Add("hat-top", Palette.Navy, static d => d.Lathe(new(0f, -0.35f, 0f), [new(0.36f, 0f), new(0.33f, 0.62f), new(0.3f, 0.68f), new(0f, 0.7f)], 28));
        Add("spring", Palette.Metal, Spring);
        Add("bell", Palette.Mustard, static d =>
        {
            // The profile starts at radius 0.45, so the foot stays open. The lower ball hangs at
            // the rim as a clapper, and the upper one overlaps the top at 0.36.
            d.Lathe(new(0f, -0.4f, 0f), [new(0.45f, 0f), new(0.42f, 0.08f), new(0.3f, 0.25f), new(0.26f, 0.55f), new(0.14f, 0.72f), new(0f, 0.76f)], 24);
            d.Ball(new Vector3(0f, -0.42f, 0f), 0.1f);
            d.Ball(new Vector3(0f, 0.4f, 0f), 0.07f);
        });
        Add("mushroom", Palette.Red, static d =>
        {
            d.Lathe(Vector3.Zero, [new(0f, -0.02f), new(0.42f, 0f), new(0.5f, 0.08f), new(0.4f, 0.3f), new(0.2f, 0.44f), new(0f, 0.48f)], 22);
            d.Color = Palette.White;
            // The stem reaches from -0.5 to 0.02, slightly into the cap, whose underside lies
            // between -0.02 and 0, so no gap shows between them.
            d.Lathe(new(0f, -0.5f, 0f), [new(0.2f, 0f), new(0.15f, 0.3f), new(0.16f, 0.52f)], 16);
            // Five dots, 72 degrees apart. At 0.33 from the axis the cap is about 0.35 high, so
            // balls centred at 0.3 with radius 0.06 are mostly sunk and only low bumps show.
            for (int i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
                d.Ball(new Vector3(sin * 0.33f, 0.3f, cos * 0.33f), 0.06f);
            }
        });

        // Takes the box from the drawn corners, so a changed shape needs no second set of sizes.
        // It is one plain box, so the gaps in a ring or a cup count as solid too.
        void Add(string name, Color color, Action<Shapes.Draft> draw) => catalogue.AddThing("shapes/" + name, m =>
        {
            var draft = m.Paint(color);
            draw(draft);
            // Starts inside out, so that the first corner replaces both ends. An action that added
            // no corner to this draft would leave it that way, so each one must add at least one.
            var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            foreach (var p in draft.Positions)
            {
                (low, high) = (Vector3.Min(low, p), Vector3.Max(high, p));
            }

            m.Solid(low, high);
        });
    }

    /// <summary>
    /// Turn 0 points up and a quarter turn points to +X, so rising turns run clockwise when seen
    /// from +Z.
    /// </summary>
    private static Vector2 Out(float turn, float far) => new(MathF.Sin(turn) * far, MathF.Cos(turn) * far);

    /// <summary>
    /// Leaves out the end point, since a full turn would repeat the first one. Plaque joins last to
    /// first itself, and two equal neighbours would give it an edge without length, whose normal
    /// cannot be computed.
    /// </summary>
    private static Vector2[] Around(int count, Func<float, Vector2> at) => [.. Enumerable.Range(0, count).Select(i => at(i * MathF.Tau / count))];

    /// <summary>
    /// Alternates between outer and inner distance in steps of half a tip, starting with a tip
    /// straight up. Five tips give ten points, 36 degrees apart.
    /// </summary>
    private static Vector2[] Rays(int tips, float inner, float outer) => [.. Enumerable.Range(0, tips * 2).Select(i => Out(i * MathF.PI / tips, i % 2 == 0 ? outer : inner))];

    /// <summary>
    /// Dividing by 32 brings the half width of 16 to 0.5, and the 2.5 moves the curve up so that
    /// the origin lies well inside. The notch at t = 0 comes to 7.5 / 32 = 0.23 and the lower point
    /// to -14.5 / 32 = -0.45.
    /// </summary>
    private static Vector2 Heart(float t)
    {
        float sin = MathF.Sin(t);
        return new Vector2(16f * sin * sin * sin, (13f * MathF.Cos(t)) - (5f * MathF.Cos(2f * t)) - (2f * MathF.Cos(3f * t)) - MathF.Cos(4f * t) + 2.5f) / 32f;
    }

    /// <summary>Makes a thick plate with a soft edge. All points of the outline must be visible from the origin.</summary>
    private static void Plaque(Shapes.Draft d, ReadOnlySpan<Vector2> outline, float deep = PlaqueHalfDepth)
    {
        // Size of the flat part as a share of the whole plate. The rest slopes to the edge.
        const float Inner = 0.86f;
        // Twice the signed area, of which only the sign is used: positive for an outline that runs
        // anticlockwise, negative for clockwise. Callers pass both kinds, as Out runs clockwise
        // and the arrow's list does not.
        float area = 0f;
        for (int i = 0; i < outline.Length; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
            area += (a.X * b.Y) - (a.Y * b.X);
        }

        // Each half is a fan round the middle plus a slope down to the full outline at depth 0,
        // where the two halves meet.
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var n = Vector3.UnitZ * side;
            int middle = d.Corner(new Vector3(0f, 0f, side * deep), n);
            for (int i = 0; i < outline.Length; i++)
            {
                var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
                // The edge turned by a right angle. It points outwards on an anticlockwise
                // outline: from (1, 0) to (0, 1) it gives (1, 1) before scaling. The sign of the
                // area turns it round for clockwise ones.
                var edge = Vector2.Normalize(new Vector2(b.Y - a.Y, a.X - b.X));
                edge *= MathF.Sign(area);
                var slant = Vector3.Normalize(new Vector3(edge, side * 0.8f));
                int c = d.Corner(new Vector3(a * Inner, side * deep), n), e = d.Corner(new Vector3(b * Inner, side * deep), n);
                d.Triangle(middle, c, e);
                // Uses new corners at the places of c and e, because these need the slanted
                // normal. Shared corners would blur the crease between face and slope.
                d.Quad(
                    d.Corner(new Vector3(a * Inner, side * deep), slant), d.Corner(new Vector3(b * Inner, side * deep), slant),
                    d.Corner(new Vector3(b, 0f), slant), d.Corner(new Vector3(a, 0f), slant));
            }
        }
    }

    /// <summary>
    /// Lays a grid of corners over the tube, one row of Sides + 1 for each step round the ring.
    /// First and last row coincide, as do first and last corner of a row, so the grid closes
    /// without wrapping its numbers.
    /// </summary>
    private static void Ring(Shapes.Draft d, float radius, float thick)
    {
        const int Parts = 32, Sides = 10;
        for (int i = 0; i <= Parts; i++)
        {
            var way = new Vector3(Out(i * MathF.Tau / Parts, 1f), 0f);
            for (int k = 0; k <= Sides; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / Sides);
                var n = (way * cos) + (Vector3.UnitZ * sin);
                int c = d.Corner((way * radius) + (n * thick), n);
                if (i > 0 && k > 0)
                {
                    // Joins this corner to the one before it and to the same two in the previous
                    // row, 11 numbers back. This relies on corner numbers rising by one, so
                    // nothing else may be added inside the loops.
                    d.Quad(c - Sides - 2, c - Sides - 1, c, c - 1);
                }
            }
        }
    }

    /// <summary>
    /// The slope falls from the top edge at the back (-Z) to the bottom edge at the front (+Z).
    /// Faces repeat their corners because each needs its own normal.
    /// </summary>
    private static void Wedge(Shapes.Draft d)
    {
        Vector3 slope = Vector3.Normalize(new Vector3(0f, 1f, 1f)), h = new(0.5f);
        d.Quad(d.Corner(new(-h.X, -h.Y, h.Z), slope), d.Corner(new(h.X, -h.Y, h.Z), slope), d.Corner(new(h.X, h.Y, -h.Z), slope), d.Corner(new(-h.X, h.Y, -h.Z), slope));
        d.Quad(
            d.Corner(new(-h.X, -h.Y, h.Z), -Vector3.UnitY), d.Corner(new(h.X, -h.Y, h.Z), -Vector3.UnitY),
            d.Corner(new(h.X, -h.Y, -h.Z), -Vector3.UnitY), d.Corner(new(-h.X, -h.Y, -h.Z), -Vector3.UnitY));
        d.Quad(
            d.Corner(new(-h.X, -h.Y, -h.Z), -Vector3.UnitZ), d.Corner(new(h.X, -h.Y, -h.Z), -Vector3.UnitZ),
            d.Corner(new(h.X, h.Y, -h.Z), -Vector3.UnitZ), d.Corner(new(-h.X, h.Y, -h.Z), -Vector3.UnitZ));
        foreach (float side in (ReadOnlySpan<float>)[-0.5f, 0.5f])
        {
            var n = Vector3.UnitX * side;
            d.Triangle(d.Corner(new(side, -h.Y, h.Z), n), d.Corner(new(side, -h.Y, -h.Z), n), d.Corner(new(side, h.Y, -h.Z), n));
        }
    }

    /// <summary>
    /// Draws the crescent as a strip between two curves, since the origin lies in its hollow and
    /// Plaque could not fan out from there.
    /// </summary>
    private static void Moon(Shapes.Draft d)
    {
        const int Parts = 24;
        for (int i = 0; i < Parts; i++)
        {
            var (outerA, innerA) = Edge(i);
            var (outerB, innerB) = Edge(i + 1);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                var n = Vector3.UnitZ * side;
                d.Quad(At(outerA, n), At(outerB, n), At(innerB, n), At(innerA, n));
            }

            Rim(outerA, outerB, 1f);
            Rim(innerA, innerB, -1f);
        }

        // The Z of the normal is 1 or -1 and so also picks the face on which the corner lies.
        int At(Vector2 p, Vector3 n) => d.Corner(new Vector3(p, n.Z * PlaqueHalfDepth), n);

        void Rim(Vector2 a, Vector2 b, float out_)
        {
            // Takes the direction from the origin to the middle of the edge as its normal, turned
            // inwards for the inner curve. The small offset keeps the sum from being exactly zero,
            // which could not be normalized.
            var n = new Vector3(Vector2.Normalize(a + b + new Vector2(0.001f)) * out_, 0f);
            d.Quad(d.Corner(new Vector3(a, -PlaqueHalfDepth), n), d.Corner(new Vector3(a, PlaqueHalfDepth), n), d.Corner(new Vector3(b, PlaqueHalfDepth), n), d.Corner(new Vector3(b, -PlaqueHalfDepth), n));
        }

        static (Vector2, Vector2) Edge(int i)
        {
            // Sweeps from about 40 to 320 degrees, which leaves the opening centred on +X. The
            // thickness is 0 at both ends, where the curves meet in points, and greatest at i =
            // 12, where the inner curve comes in to 0.5 * 0.61 = 0.305.
            float turn = (MathF.PI * 0.22f) + (i * MathF.PI * 1.56f / Parts);
            var outer = new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * 0.5f;
            float thick = 0.3f * MathF.Sin(i * MathF.PI / Parts);
            return (outer, outer * (1f - (thick * 1.3f)));
        }
    }

    private static void Bow(Shapes.Draft d)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            d.Cluster(new Vector3(side * 0.27f, 0.04f, 0f),
            [
                new(new Vector3(side * 0.3f, 0.05f, 0f), 0.22f, new Vector3(1f, 1f, 0.5f)),
                new(new Vector3(side * 0.16f, 0.03f, 0f), 0.14f, new Vector3(1f, 0.8f, 0.5f)),
            ], 2);
            // The ribbon ends start 0.03 from the middle, inside the knot drawn below with a half
            // width of 0.1, so their upper ends are hidden.
            d.Plate(new Vector3(side * 0.03f, -0.02f, -0.03f), new Vector3(side * 0.16f, -0.03f, 0f), new Vector3(side * 0.14f, -0.4f, 0f), new Vector3(0f, 0f, 0.06f));
        }

        d.Ball(new Vector3(0f, 0.03f, 0f), new Vector3(0.1f, 0.12f, 0.12f), 2);
    }

    /// <summary>
    /// Fans seven feathers out from the shoulder, from 0.42 down to -1.02 radians, while their
    /// length shrinks from 0.98 to 0.38. The last ball covers the roots.
    /// </summary>
    private static void Wing(Shapes.Draft d)
    {
        const int Feathers = 7;
        var shoulder = new Vector3(-0.42f, 0.06f, 0f);
        for (int i = 0; i < Feathers; i++)
        {
            float turn = 0.42f - (i * 0.24f), far = 0.98f - (i * 0.1f);
            var feather = new Shapes.Draft { Color = d.Color.Vary(i, 0.03f) };
            // Centred at half its length, so that the root lies at the origin and the rotation
            // below swings the feather round its root.
            feather.Ball(new Vector3(far / 2f, 0f, 0f), new Vector3(far / 2f, 0.085f, 0.04f), 2);
            // Rotation must come first; after the move it would swing the shoulder round the
            // origin as well. Every second feather sits 0.02 further forward, so that overlapping
            // neighbours do not share a plane.
            d.Add(feather, Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(shoulder + new Vector3(0f, 0f, (i % 2) * 0.02f)));
        }

        d.Ball(shoulder + new Vector3(0.08f, 0.02f, 0f), new Vector3(0.13f, 0.15f, 0.08f), 2);
    }

    private static void Ear(Shapes.Draft d, float wide, float high)
    {
        Plaque(d, Around(30, Outline), 0.06f);
        d.Color = Palette.Rose;
        var inner = Around(30, t => Outline(t) * 0.62f);
        // Smaller in outline but deeper than the ear, 0.075 against 0.06, so the pink part stands
        // out on both faces.
        Plaque(d, inner, 0.075f);

        // The factor grows from 0.4 at the top to 1.1 at the bottom, which makes the ear narrow
        // above and broad below.
        Vector2 Outline(float t) => new(MathF.Sin(t) * wide * (0.75f - (0.35f * MathF.Cos(t))), MathF.Cos(t) * high / 2f);
    }

    /// <summary>
    /// Chains rods along an arc of length 1 that starts at (0, -0.5) and leans towards +X. The turn
    /// is the whole angle in radians and must not be 0, because Place divides by it.
    /// </summary>
    private static void Bend(Shapes.Draft d, float radius, float turn)
    {
        const int Parts = 12;
        var before = Place(0);
        for (int i = 1; i <= Parts; i++)
        {
            var at = Place(i);
            d.Rod(before, at, Thick(i - 1), 12, Thick(i));
            before = at;
        }

        Vector3 Place(int i)
        {
            float way = i * turn / Parts;
            return new Vector3((1f - MathF.Cos(way)) / turn, (MathF.Sin(way) / turn) - 0.5f, 0f);
        }

        // Tapers to 7 percent of the first radius. Each rod starts with the thickness at which the
        // one before it ended, so the joints do not step.
        float Thick(int i) => radius * (1f - (0.93f * i / Parts));
    }

    private static void Crown(Shapes.Draft d)
    {
        const int Tips = 7, Parts = 28;
        for (int i = 0; i < Parts; i++)
        {
            var (a, b) = (Around(i), Around(i + 1));
            var n = Vector3.Normalize(a + b);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                // Two walls, the outer at 0.5 facing out and the inner at 0.46 facing in. The
                // beads sit at 0.48, midway between them.
                float far = side > 0f ? 0.5f : 0.46f;
                d.Quad(At(a * far, -0.25f), At(b * far, -0.25f), At(b * far, High(i + 1)), At(a * far, High(i)));

                int At(Vector3 p, float y) => d.Corner(p with { Y = y }, n * side);
            }

            if (i % (Parts / Tips) == 0)
            {
                d.Ball((a * 0.48f) with { Y = High(i) + 0.02f }, 0.05f);
            }
        }

        static Vector3 Around(int i) => new(MathF.Sin(i * MathF.Tau / Parts), 0f, MathF.Cos(i * MathF.Tau / Parts));

        // Four steps make one tip: 0.25 at the peak, 0.1 on the way down, -0.02 in the dip and 0.1
        // up again. The cases fit only while Parts / Tips is 4.
        static float High(int i) => (i % (Parts / Tips)) switch { 0 => 0.25f, 2 => -0.02f, _ => 0.1f };
    }

    private static void Spring(Shapes.Draft d)
    {
        const int Parts = 60;
        for (int i = 0; i < Parts; i++)
        {
            d.Rod(Place(i), Place(i + 1), 0.035f, 6);
        }

        // Half a radian for each step makes 30 radians, nearly five turns, over a height of 1.
        // Without the cast the division would be whole and keep all but the last point at -0.5.
        static Vector3 Place(int i) => new(0.25f * MathF.Sin(i * 0.5f), ((float)i / Parts) - 0.5f, 0.25f * MathF.Cos(i * 0.5f));
    }
}
