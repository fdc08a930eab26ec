/*
 * Draws one square piece of a ruin from four flags that tell which sides are open. Draw lays the
 * floor, then goes round the sides with a full wall or two short walls and an arch, and ends with
 * two columns. The parts add solid posts beside what they paint. Variation comes from
 * Palette.Chance and Vary, fed with numbers derived from the seed and the position of a stone.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Builder;

internal static class RuinModel
{
    private const float HalfSide = RuinPiece.SideMetres / 2f;
    private const float WallThickness = 0.5f;
    private const float HalfGateWidth = 1.5f;
    private const float StoneHeight = 0.42f;

    /// <param name="open">Whether the way continues at the top, right, bottom and left, as seen from above.</param>
    public static void Draw(Model m, IReadOnlyList<bool> open)
    {
        // Each set of open sides has its own seed: top and bottom give 17 + 68 = 85.
        int seed = open.Select(static (o, i) => o ? 17 << i : 0).Sum();
        Floor(m, seed);
        for (int side = 0; side < 4; side++)
        {
            var away = Vector3.Normalize(RuinPiece.NeighbourOffset(side));
            var along = new Vector3(away.Z, 0f, -away.X);
            // Moved in by half the thickness, so the wall's outer face lies on the edge of the
            // piece.
            var foot = away * (HalfSide - (WallThickness / 2f));
            if (open[side])
            {
                Wall(m, foot, along, -HalfSide, -HalfGateWidth, seed + side, 4);
                Wall(m, foot, along, HalfGateWidth, HalfSide, seed + side + 50, 4);
                Arch(m, foot, along);
            }
            else
            {
                Wall(m, foot, along, -HalfSide, HalfSide, seed + side, 5);
            }
        }

        // Only two opposite corners get a column, a broken one of 1.1 metres and a taller one.
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-1f, -1f), (1f, 1f)])
        {
            Column(m, new Vector3(x * (HalfSide - 1.5f), 0f, z * (HalfSide - 1.5f)), x > 0f ? 1.1f : 2.4f);
        }
    }

    private static void Floor(Model m, int seed)
    {
        const int Slabs = 5;
        float wide = RuinPiece.SideMetres / Slabs;
        for (int i = 0; i < Slabs * Slabs; i++)
        {
            // Middle of the slab: with slabs 1.4 metres wide the first is at -2.8.
            var (x, z) = (((i % Slabs) + 0.5f) * wide - HalfSide, ((i / Slabs) + 0.5f) * wide - HalfSide);
            bool isGrass = Palette.Chance(i + seed) > 0.86f;
            m.Post(isGrass ? Palette.Grass : Palette.Sand.Vary(i + seed, 0.06f), x, 0f, z, wide - 0.04f, isGrass ? 0.05f : 0.08f, wide - 0.04f, 0.03f);
        }

        // One solid post covers the whole square, including the gaps between the slabs.
        m.SolidPost(Vector3.Zero, RuinPiece.SideMetres, 0.08f, RuinPiece.SideMetres);
    }

    private static void Wall(Model m, Vector3 foot, Vector3 along, float from, float to, int seed, int rows)
    {
        // Stacks are about 0.9 metres wide and fill the length exactly: 7 metres give 8 of 0.875,
        // and the 2 metres beside a gate give 2 of 1.
        int count = (int)MathF.Round((to - from) / 0.9f);
        float wide = (to - from) / count;
        for (int i = 0; i < count; i++)
        {
            // Takes off up to two stones for a ruined top, so 5 rows leave 3 to 5.
            int high = rows - (int)(Palette.Chance((seed * 31) + i) * 2.99f);
            var at = foot + (along * (from + ((i + 0.5f) * wide)));
            for (int row = 0; row < high; row++)
            {
                // Abs(along) picks the axis of the wall and the other term the axis of its
                // thickness. This works only because walls run along x or z.
                var size = (Vector3.Abs(along) * (wide - 0.02f)) + ((Vector3.One - Vector3.UnitY - Vector3.Abs(along)) * (WallThickness - (0.06f * Palette.Chance(i + (row * 7) + seed))));
                m.Paint(Palette.Sand.Shade(0.94f).Vary((i * 13) + row + seed, 0.07f), Finish.Painted).Post(at + new Vector3(0f, row * StoneHeight, 0f), size.X, StoneHeight - 0.02f, size.Z, 0.05f);
            }

            if (Palette.Chance(seed + (i * 3)) > 0.7f)
            {
                m.Paint(Palette.Leaf.Vary(i)).Ball(at + new Vector3(0f, high * StoneHeight, 0f), new Vector3(0.34f, 0.14f, 0.34f));
            }

            // Unlike the painted stones, the solid part has no gaps and an even thickness.
            var solid = (Vector3.Abs(along) * wide) + ((Vector3.One - Vector3.UnitY - Vector3.Abs(along)) * WallThickness);
            m.SolidPost(at, solid.X, high * StoneHeight, solid.Z);
        }
    }

    private static void Arch(Model m, Vector3 foot, Vector3 along)
    {
        const int Stones = 9;

        // Height and width of the arch's posts in metres.
        const float Foot = 1.5f, Wide = 0.42f;
        var across = Vector3.Cross(along, Vector3.UnitY) * WallThickness;
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // The inner face of the post is at HalfGateWidth, so the passage stays 3 metres wide.
            var at = foot + (along * (side * (HalfGateWidth + (Wide / 2f))));
            // A tenth thicker than the wall, so the post stands out from it.
            var size = (Vector3.Abs(along) * Wide) + (Vector3.Abs(across) * 1.1f);
            m.Paint(Palette.Cream.Shade(0.96f), Finish.Painted).Post(at, size.X, Foot, size.Z, 0.04f);
            m.SolidPost(at, size.X, Foot, size.Z);
        }

        for (int i = 0; i < Stones; i++)
        {
            // Leaving out 0.03 at both ends of a stone makes the joints.
            var (from, to) = (Out(i + 0.03f), Out(i + 0.97f));
            var start = foot + (from * HalfGateWidth) + new Vector3(0f, Foot, 0f) - (across / 2f);
            // The plate starts at the inner radius; its edges are the chord at middle radius, the
            // direction outwards and the thickness.
            m.Paint(Palette.Cream.Shade(0.96f).Vary(i, 0.06f), Finish.Painted).Plate(start, (to - from) * (HalfGateWidth + (Wide / 2f)), (from + to) / 2f * Wide, across);
        }

        Vector3 Out(float stone)
        {
            // Stones 0 to 9 span a half circle from one post to the other. The factor 0.85
            // flattens it, so the opening is 1.5 + 1.5 * 0.85 = 2.775 metres high.
            var (sin, cos) = MathF.SinCos(MathF.PI * stone / Stones);
            return (along * cos) + (Vector3.UnitY * (sin * 0.85f));
        }
    }

    private static void Column(Model m, Vector3 foot, float high)
    {
        // Starts at 0.08, the top of the floor slabs. The last point has radius 0 and closes the
        // column.
        m.Paint(Palette.Cream).Lathe(foot + new Vector3(0f, 0.08f, 0f), [new(0.34f, 0f), new(0.34f, 0.12f), new(0.24f, 0.18f), new(0.21f, high), new(0f, high + 0.03f)], 12);
        m.SolidPost(foot, 0.5f, high, 0.5f);
    }
}
