/*
 * Registers builders for floors, stairs, barriers and water, each of which fills the Model it is
 * given. Pieces that should line up with walls take their sizes from Walls.Width and Walls.Height,
 * the others use fixed numbers. Drawing and blocking are separate calls: carpets, the path and the
 * pond are drawn without solids, while stairs and bridge add one solid per step or board so that
 * their outline can be followed. Repeated parts are centred by offsetting the loop index by half
 * the count.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Grounds
{
    /// <summary>
    /// Follows the wall width so that floors, railings, fences and hedges end where a wall does.
    /// The platform's legs and the hedge's spacing are literal numbers and do not follow it.
    /// </summary>
    private const float FloorSide = Walls.Width;

    [CatalogueFamily("grounds")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("build/floor", static m => Slab(m, FloorSide, FloorSide, Palette.WoodLight));
        catalogue.AddThing("build/floor-large", static m => Slab(m, 2f * FloorSide, 2f * FloorSide, Palette.WoodLight));
        catalogue.AddThing("build/path", Path);
        catalogue.AddThing("build/carpet", static m =>
        {
            m.Paint(Palette.White).Post(Vector3.Zero, 2f, 0.02f, 1.4f, 0.01f);
            // Its top at 0.03 lies 0.01 above the white layer, so the two surfaces do not
            // coincide, and being 0.2 smaller each way it leaves a white border of 0.1.
            m.Paint(Palette.Coral, Finish.Painted).Post(new Vector3(0f, 0.005f, 0f), 1.8f, 0.025f, 1.2f, 0.01f);
        });
        catalogue.AddThing("build/round-carpet", static m =>
        {
            m.Paint(Palette.White).Lathe(Vector3.Zero, [new(1f, 0f), new(1f, 0.02f), new(0f, 0.02f)], 28);
            m.Paint(Palette.Teal, Finish.Painted).Lathe(new Vector3(0f, 0.005f, 0f), [new(0.88f, 0f), new(0.88f, 0.025f), new(0f, 0.025f)], 28);
        });
        // Ten steps of a tenth of the wall height climb exactly one storey, so the count and the
        // divisor must change together.
        catalogue.AddThing("build/stairs", static m => Stairs(m, 10, Walls.Height / 10f));
        catalogue.AddThing("build/steps", static m => Stairs(m, 3, 0.2f));
        catalogue.AddThing("build/ramp", Ramp);
        catalogue.AddThing("build/platform", static m =>
        {
            // The slab hangs down from Walls.Height, putting its top level with the top of a wall.
            // Each leg has its own solid, so the space underneath stays open.
            m.Paint(Palette.WoodLight, Finish.Painted).Post(new Vector3(0f, Walls.Height - 0.12f, 0f), FloorSide, 0.12f, FloorSide);
            foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-1f, -1f), (1f, -1f), (-1f, 1f), (1f, 1f)])
            {
                m.Post(Palette.Wood, x * 1.38f, 0f, z * 1.38f, 0.16f, Walls.Height - 0.12f, 0.16f, 0.015f);
                m.SolidPost(new Vector3(x * 1.38f, 0f, z * 1.38f), 0.16f, Walls.Height - 0.12f, 0.16f);
            }

            m.SolidPost(new Vector3(0f, Walls.Height - 0.12f, 0f), FloorSide, 0.12f, FloorSide);
        });
        catalogue.AddThing("build/railing", static m => Rails(m, Palette.White, 0.95f, 0.05f, 13));
        catalogue.AddThing("build/fence", Fence);
        catalogue.AddThing("build/hedge", static m =>
        {
            for (int i = 0; i < 5; i++)
            {
                float x = (i - 2f) * 0.6f;
                // Lobes are given in the model's coordinates, hence the repeated x. The shade
                // mixes at.Y and n.Y: 0.7 and 1 give 0.35 + 0.35 = 0.7 of the way to LeafLight,
                // and the clamp keeps the mix within 0 to 1.
                m.Paint(Palette.Leaf).Cluster(
                    new Vector3(x, 0.5f, 0f), [new(x, 0.35f, 0f, 0.42f), new(x + 0.1f, 0.7f, 0.04f, 0.36f), new(x - 0.12f, 0.66f, -0.05f, 0.34f)],
                    1, static (at, n) => Color.Lerp(Palette.LeafDeep, Palette.LeafLight, Math.Clamp((at.Y * 0.5f) + (n.Y * 0.35f), 0f, 1f)));
            }

            m.SolidPost(Vector3.Zero, FloorSide, 1f, 0.6f);
        });
        catalogue.AddThing("build/stone-wall", StoneWall);
        catalogue.AddThing("build/bridge", Bridge);
        catalogue.AddThing("build/water", static m => Pool(m, FloorSide));
        catalogue.AddThing("build/lake", static m => Pool(m, 2.5f * FloorSide));
        catalogue.AddThing("build/pond", Pond);
    }

    private static void Slab(Model m, float wide, float deep, Color color)
    {
        m.Paint(color, Finish.Painted).Post(Vector3.Zero, wide, 0.1f, deep);
        m.SolidPost(Vector3.Zero, wide, 0.1f, deep);
    }

    private static void Path(Model m)
    {
        for (int i = 0; i < 12; i++)
        {
            // Three columns by four rows, using the remainder and the integer quotient of i. The
            // middle column is pushed 0.3 along z to break up the grid: i = 4 lands at x = 0, z =
            // -0.36 + 0.3 = -0.06.
            float x = ((i % 3) - 1f) * 0.5f, z = ((i / 3) - 1.5f) * 0.72f + ((i % 3) == 1 ? 0.3f : 0f);
            float size = 0.24f + (0.05f * Palette.Chance(i));
            m.Paint(Palette.Stone.Vary(i, 0.08f), Finish.Painted)
                .Lathe(new Vector3(x, 0f, z), [new(size, 0f), new(size * 0.96f, 0.035f), new(size * 0.8f, 0.05f), new(0f, 0.05f)], 8);
        }
    }

    private static void Stairs(Model m, int steps, float rise)
    {
        const float Wide = 1.4f, Run = 0.3f;
        for (int i = 0; i < steps; i++)
        {
            // Climbs towards negative z, centred on the origin: three steps give z = 0.3, 0, -0.3
            // and tops at one, two and three rises.
            float z = ((steps / 2f) - i - 0.5f) * Run, high = (i + 1) * rise;
            // A block reaches down three rises at most, so the sixth step spans three to six rises
            // and a tall flight stays open beneath. The last 0.04 is left for the tread, so rise
            // must be greater than 0.04.
            m.Paint(Palette.Cream, Finish.Painted).Post(new Vector3(0f, MathF.Max(0f, high - (3f * rise)), z), Wide, high - 0.04f - MathF.Max(0f, high - (3f * rise)), Run);
            m.Post(Palette.WoodLight.Vary(i), 0f, high - 0.04f, z + 0.02f, Wide + 0.06f, 0.04f, Run + 0.04f, 0.01f);
            m.Solid(new Vector3(-Wide / 2f, MathF.Max(0f, high - (3f * rise)), z - (Run / 2f)), new Vector3(Wide / 2f, high, z + (Run / 2f)));
        }
    }

    private static void Ramp(Model m)
    {
        const float Long = 3f, High = 0.9f;
        var (low, slope) = (new Vector3(-0.7f, -0.02f, Long / 2f), new Vector3(0f, High, -Long));
        m.Paint(Palette.WoodLight, Finish.Painted).Plate(low, new Vector3(1.4f, 0f, 0f), slope, new Vector3(0f, 0.08f, 0f));
        m.Post(Palette.Wood, -0.6f, 0f, -1.42f, 0.1f, High, 0.1f).Post(Palette.Wood, 0.6f, 0f, -1.42f, 0.1f, High, 0.1f);
        // Added directly because the box has to be tilted, which SolidPost has no argument for
        // here. Its centre is the middle of the slope, -0.02 + 0.45 = 0.43, plus half the 0.08
        // thickness, making 0.47; its length is that of the slope, about 3.13, not the 3 it covers
        // on the ground.
        m.Solids.Add(new Solid(new Vector3(0f, (High / 2f) + 0.02f, 0f), new Vector3(1.4f, 0.08f, slope.Length()), Angles.Look(Vector3.Normalize(slope))));
    }

    private static void Rails(Model m, Color color, float high, float thick, int count)
    {
        var draft = m.Paint(color, Finish.Painted);
        draft.Post(new Vector3(0f, high - 0.07f, 0f), FloorSide, 0.07f, 0.09f, 0.015f);
        draft.Post(new Vector3(0f, 0.1f, 0f), FloorSide, 0.05f, 0.05f);
        for (int i = 0; i < count; i++)
        {
            // Bars sit in the middle of equal shares of the width, leaving half a gap at each end,
            // so the spacing carries on across railings placed side by side.
            draft.Post(new Vector3((i + 0.5f - (count / 2f)) * FloorSide / count, 0f, 0f), thick, high - 0.07f, thick);
        }

        m.SolidPost(Vector3.Zero, FloorSide, high, 0.1f);
    }

    private static void Fence(Model m)
    {
        const int Pickets = 11;
        m.Post(Palette.White.Shade(0.94f), 0f, 0.25f, -0.03f, FloorSide, 0.07f, 0.035f).Post(Palette.White.Shade(0.94f), 0f, 0.65f, -0.03f, FloorSide, 0.07f, 0.035f);
        var draft = m.Paint(Palette.White, Finish.Painted);
        for (int i = 0; i < Pickets; i++)
        {
            float x = (i + 0.5f - (Pickets / 2f)) * FloorSide / Pickets;
            draft.Post(new Vector3(x, 0f, 0f), 0.15f, 0.85f, 0.035f, 0.008f);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                var n = Vector3.UnitZ * side;
                // The picket's point is two flat triangles, on the front and back faces at half
                // the 0.035 thickness. Each has its own corners because the normals differ. They
                // start 0.005 below the picket's top to hide the seam and end at 0.95, the solid's
                // height.
                draft.Triangle(
                    draft.Corner(new(x - 0.075f, 0.845f, side * 0.0175f), n),
                    draft.Corner(new(x + 0.075f, 0.845f, side * 0.0175f), n), draft.Corner(new(x, 0.95f, side * 0.0175f), n));
            }
        }

        m.SolidPost(Vector3.Zero, FloorSide, 0.95f, 0.1f);
    }

    private static void StoneWall(Model m)
    {
        const int Rows = 4, PerRow = 7;
        for (int i = 0; i < Rows * PerRow; i++)
        {
            var (row, at) = (i / PerRow, i % PerRow);
            // Odd rows shift by 0.06 so that the joints do not line up. Stone 8 is row 1, place 1,
            // at two stone widths left of centre plus 0.06.
            float wide = FloorSide / PerRow, x = ((at - (PerRow / 2f) + 0.5f) * wide) + (row % 2 == 0 ? 0f : 0.06f);
            m.Paint(Palette.Stone.Vary(i, 0.09f), Finish.Painted).Post(new Vector3(x, row * 0.24f, 0f), wide - 0.015f, 0.23f, 0.36f - (0.03f * Palette.Chance(i)), 0.05f);
        }

        m.SolidPost(Vector3.Zero, FloorSide, 0.96f, 0.36f);
    }

    private static void Bridge(Model m)
    {
        const int Boards = 14;

        const float Long = 4.2f;
        for (int i = 0; i < Boards; i++)
        {
            float z = (i + 0.5f - (Boards / 2f)) * Long / Boards, y = Height(z);
            m.Paint(Palette.Red.Vary(i, 0.04f), Finish.Painted).Post(new Vector3(0f, y, z), 1.6f, 0.07f, (Long / Boards) - 0.02f, 0.01f);
            // One level box per board, 0.3 long, makes the arch a run of small steps; a single box
            // could not follow the curve.
            m.Solid(new Vector3(-0.8f, y - 0.1f, z - (Long / Boards / 2f)), new Vector3(0.8f, y + 0.07f, z + (Long / Boards / 2f)));
            foreach (float x in (ReadOnlySpan<float>)[-0.78f, 0.78f])
            {
                // Ends at the next board's height on the shared edge, exactly where the next piece
                // starts, so the handrail has no breaks.
                m.Rod(Palette.Red, new Vector3(x, y + 0.75f, z - (Long / Boards / 2f)), new Vector3(x, Height(z + (Long / Boards)) + 0.75f, z + (Long / Boards / 2f)), 0.04f);
                if (i % 4 == 1)
                {
                    m.Rod(Palette.Red, new Vector3(x, y, z), new Vector3(x, y + 0.85f, z), 0.05f);
                    m.Paint(Palette.Mustard).Ball(new Vector3(x, y + 0.9f, z), 0.07f);
                }
            }
        }

        // A cosine arch: 0.55 in the middle, 0 at both ends. The clamp matters for the last
        // handrail piece, which asks for z = 2.25, beyond the end at 2.1, and would otherwise dip
        // below 0.
        static float Height(float z) => 0.55f * MathF.Cos(Math.Clamp(z / Long, -0.5f, 0.5f) * MathF.PI);
    }

    private static void Pool(Model m, float side)
    {
        const float Rim = 0.22f;
        float half = side / 2f;
        m.Paint(Color.White, Finish.Water).FineSheet(new Vector3(-half, 0.12f, -half), new Vector3(0f, 0f, side), new Vector3(side, 0f, 0f), 1f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(0f, 1f), (0f, -1f), (1f, 0f), (-1f, 0f)])
        {
            // The two strips along x take in the corners and the other two span only the water, so
            // no corner is built twice. With side 3, the long strips are 3.44 and the short ones
            // 3. Comparing with 0f is exact, as x comes from the literals above.
            float wide = x == 0f ? side + (2f * Rim) : Rim, deep = x == 0f ? Rim : side;
            var foot = new Vector3(x * (half + (Rim / 2f)), 0f, z * (half + (Rim / 2f)));
            m.Paint(Palette.Stone, Finish.Painted).Post(foot, wide, 0.2f, deep, 0.03f);
            m.SolidPost(foot, wide, 0.2f, deep);
        }
    }

    private static void Pond(Model m)
    {
        m.Paint(Color.White, Finish.Water).Disc(new Vector3(0f, 0.06f, 0f), Vector3.UnitY, 1.6f, 28);
        for (int i = 0; i < 18; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 18f);
            float size = 0.22f + (0.09f * Palette.Chance(i));
            // Stones stand every 20 degrees at radius 1.65, just outside the water's 1.6, and are
            // broad enough to hide its edge.
            m.Paint(Palette.Stone.Vary(i, 0.1f), Finish.Painted).Ball(new Vector3(sin * 1.65f, 0.05f, cos * 1.65f), new Vector3(size, size * 0.6f, size));
        }

        for (int i = 0; i < 4; i++)
        {
            // Turning 1.9 radians each time scatters the leaves without a visible pattern. Height
            // 0.07 keeps them 0.01 above the water.
            var at = new Vector3(0.9f * MathF.Sin(i * 1.9f), 0.07f, 0.8f * MathF.Cos(i * 1.9f));
            m.Paint(Palette.Leaf.Vary(i)).Disc(at, Vector3.UnitY, 0.2f, 10);
            m.Paint(Palette.Blossom).Ball(at + new Vector3(0.03f, 0.05f, 0f), new Vector3(0.07f, 0.05f, 0.07f));
        }
    }
}
