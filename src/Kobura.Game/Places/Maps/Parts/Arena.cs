using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>
/// Builds the square paint arena: a two-coloured floor with splashes, cover blocks, a low wall with
/// two gates, and stands outside it. Part passes Draw as the drawing callback and leaves the live
/// objects to ArenaField.AddTo. Draw lays the floor layers first, then calls Splashes, Walls, Block
/// and Stands on the same Model. Visible shapes and collision are added by separate calls, so a
/// change to one needs the same change to the other.
/// </summary>
internal static class Arena
{
    /// <summary>
    /// Floor, walls, stands and lamps follow this value, but the 15 wall pieces of width 2 and the
    /// 27 wide spread of the splashes are fixed numbers that fit only 15.
    /// </summary>
    private const float HalfWidth = 15f;

    [Listed(Order = 0)]
    public static readonly MapPart Part = new("Arena", 22f, [new("Arena", Draw)], new Vector3(-9f, 4.6f, 14f), new Vector3(3f, 0f, -3f))
    {
        TemplateName = "MAP_AI_PVP",
        Kind = "GYM",
        MeetingPoint = new(0f, 0f, 4f),
        AddObjects = ArenaField.AddTo,
    };

    private static void Draw(Model m)
    {
        // The flat layers rise in small steps, 0.03, 0.045, 0.05 and 0.06, so that no two share a
        // height and flicker. The sand disc of radius 2.7 over the white one of 3 leaves a ring
        // 0.3 wide.
        m.Paint(Palette.Sand, Finish.Airy).Floor(-HalfWidth, -HalfWidth, HalfWidth, HalfWidth, 0.03f, 3f);
        m.Paint(Palette.Rose, Finish.Airy).Floor(-HalfWidth + 0.4f, -HalfWidth + 0.4f, -4f, HalfWidth - 0.4f, 0.045f, 4f);
        m.Paint(Palette.Sky, Finish.Airy).Floor(4f, -HalfWidth + 0.4f, HalfWidth - 0.4f, HalfWidth - 0.4f, 0.045f, 4f);
        m.Paint(Palette.White, Finish.Airy).Disc(new Vector3(0f, 0.05f, 0f), Vector3.UnitY, 3f, 32);
        m.Paint(Palette.Sand, Finish.Airy).Disc(new Vector3(0f, 0.06f, 0f), Vector3.UnitY, 2.7f, 32);
        Splashes(m);
        Walls(m);
        // Only half of the layout is listed. The loop mirrors each block through the centre, so
        // (-5, 4.5) also gives (5, -4.5), and seven entries make thirteen blocks.
        Span<(float X, float Z, float Width, float Depth, float Height)> blocks =
        [
            (0f, 0f, 1.6f, 1.6f, 1.9f), (-5f, 4.5f, 3f, 0.9f, 1.2f), (-5f, -4.5f, 0.9f, 3f, 1.2f), (-9.5f, 0f, 1f, 4f, 1.4f), (-8.5f, 9f, 2f, 2f, 1.6f),
            (-8.5f, -9f, 2f, 2f, 1.1f), (0f, 8f, 4f, 1f, 1.2f),
        ];
        foreach (var (x, z, width, depth, height) in blocks)
        {
            Block(m, x, z, width, depth, height, Palette.Coral);
            // The centre block is its own mirror image and would be drawn twice. The test needs
            // "or", because (0, 8) has x = 0 and still needs its partner at (0, -8).
            if (x != 0f || z != 0f)
            {
                Block(m, -x, -z, width, depth, height, Palette.Teal);
            }
        }

        Stands(m);
    }

    private static void Block(Model m, float x, float z, float width, float depth, float height, Color color)
    {
        m.Post(color, x, 0f, z, width, height, depth, 0.18f);
        // The band is 0.03 wider than the block, so it stands out by 0.015 on each side instead of
        // sharing its faces. Collision below keeps the plain size.
        m.Post(Palette.White, x, height * 0.45f, z, width + 0.03f, 0.18f, depth + 0.03f, 0.05f);
        m.SolidPost(new Vector3(x, 0f, z), width, height, depth);
    }

    private static void Splashes(Model m)
    {
        Span<Color> colors = [Palette.Coral, Palette.Teal, Palette.Mustard, Color.FromHex("#B79AE0"), Palette.LeafLight];
        for (int i = 0; i < 34; i++)
        {
            // The offsets 0, 50 and 90 keep the inputs for x, z and size apart for all 34
            // splashes. Height grows by 0.0004 per splash, so overlapping ones stay on separate
            // levels.
            var at = new Vector3((Palette.Chance(i) - 0.5f) * 27f, 0.055f + (i * 0.0004f), (Palette.Chance(i + 50) - 0.5f) * 27f);
            float size = 0.25f + (0.5f * Palette.Chance(i + 90));
            var draft = m.Paint(colors[i % 5], Finish.Airy);
            draft.Disc(at, Vector3.UnitY, size, 12);
            for (int k = 0; k < 5; k++)
            {
                // Five steps of 1.26 radians make about one full turn, and adding i turns the ring
                // of drops differently for each splash.
                var (sin, cos) = MathF.SinCos((k * 1.26f) + i);
                draft.Disc(at + new Vector3(sin * size * 1.2f, 0f, cos * size * 1.2f), Vector3.UnitY, size * (0.15f + (0.2f * Palette.Chance(i + k))), 8);
            }
        }
    }

    private static void Walls(Model m)
    {
        for (int side = 0; side < 4; side++)
        {
            // Each side is built as if it stood at z = HalfWidth and then turned by side * 90
            // degrees. Sides 1 and 3, which face each other, have the gate.
            var wall = new Model();
            bool hasGate = side % 2 == 1;
            for (int i = 0; i < 15; i++)
            {
                float x = -HalfWidth + 1f + (i * 2f);
                // Piece 7 is the middle one, at x = -15 + 1 + 14 = 0. Leaving the loop early here
                // also skips SolidPost, which keeps the gateway open.
                if (hasGate && i == 7)
                {
                    wall.Post(Palette.Mustard, x - 1.1f, 0f, HalfWidth, 0.3f, 2.8f, 0.3f, 0.05f);
                    wall.Post(Palette.Mustard, x + 1.1f, 0f, HalfWidth, 0.3f, 2.8f, 0.3f, 0.05f);
                    wall.Post(Palette.Mustard, x, 2.6f, HalfWidth, 2.6f, 0.4f, 0.34f, 0.05f);
                    Lettering.Write(wall, "PLAY", new Vector3(x, 2.8f, HalfWidth + 0.18f), 0.3f, Palette.Navy);
                    continue;
                }

                wall.Post(i % 2 == 0 ? Palette.White : side < 2 ? Palette.Teal : Palette.Coral, x, 0f, HalfWidth, 1.98f, 0.9f, 0.4f, 0.1f);

                // Solids are 2 wide, the same as the spacing, so they join without a gap, while
                // the drawn pieces of 1.98 show a thin seam.
                wall.SolidPost(new Vector3(x, 0f, HalfWidth), 2f, 0.9f, 0.4f);
            }

            m.Put(wall, Vector3.Zero, side * 90f);
        }
    }

    private static void Stands(Model m)
    {
        foreach (float z in (ReadOnlySpan<float>)[-1f, 1f])
        {
            for (int step = 0; step < 3; step++)
            {
                float y = 0.4f + (step * 0.4f);
                // Rows are 0.9 deep and 0.9 apart, so they touch. Each one is a full block from
                // the ground, with tops at 0.4, 0.8 and 1.2, and the seats use that same y.
                var at = new Vector3(0f, 0f, z * (HalfWidth + 1.6f + (step * 0.9f)));
                m.Post(step % 2 == 0 ? Palette.WoodLight : Palette.Wood, 0f, 0f, at.Z, 20f, y, 0.9f, 0.03f);
                m.SolidPost(at, 20f, y, 0.9f);
                for (int i = 0; i < 8; i++)
                {
                    m.Seat(new Vector3(-8.4f + (i * 2.4f), y, at.Z), z > 0f ? 180f : 0f);
                }
            }

            var back = new Model();
            // The back model shares its centre with the highest row, whose half depth is 0.45, so
            // 0.46 puts the letters just outside its outer face.
            Lettering.Write(back, "PAINT ARENA", new Vector3(0f, 0.85f, 0.46f), 0.6f, Palette.White);
            m.Put(back, new Vector3(0f, 0f, z * (HalfWidth + 3.4f)), z > 0f ? 0f : 180f);
            for (int i = 0; i < 5; i++)
            {
                var foot = new Vector3(-9.6f + (i * 4.8f), 0f, z * (HalfWidth + 4.2f));
                m.Rod(Palette.White, foot, foot + new Vector3(0f, 4.6f, 0f), 0.05f, 6);
                m.SolidPost(foot, 0.1f, 4.6f, 0.1f);
                m.Paint(i % 2 == 0 ? Palette.Coral : Palette.Teal)
                    .Plate(foot + new Vector3(0.05f, 3.2f, 0f), new Vector3(1.1f, -0.06f, 0.2f), new Vector3(0f, 1.3f, 0f), new Vector3(0f, 0f, 0.03f));
            }
        }

        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-HalfWidth, -HalfWidth), (HalfWidth, -HalfWidth), (-HalfWidth, HalfWidth), (HalfWidth, HalfWidth)])
        {
            // The factor 1.06 moves the lamps to 15.9, just outside the corners. The yaws differ
            // by quarter turns, so each lamp stands the same way towards the centre.
            m.Put(StreetLamp.Prop, new Vector3(x * 1.06f, 0f, z * 1.06f), x < 0f ? (z < 0f ? 45f : 135f) : z < 0f ? -45f : -135f, 1.6f);
        }
    }
}
