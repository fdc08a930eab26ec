/*
 * Holds indoor furniture, drawn from boxes, rods and turned profiles. Pieces with a fixed look are
 * Prop fields whose lambda draws into the model it is handed, while pieces that vary in colour or
 * size are methods that return a new Model on each call. Boxes are given by the centre of their
 * base, so heights stack by adding the height of the part below. Most pieces finish with simple
 * solids that are coarser than the drawing, and those for sitting also register seats. LowTable
 * can also be built from a template, through BuildLowTable.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class Furniture
{
    public static readonly Prop BunkBed = new(static m =>
    {
        // Each pass draws one bunk from its base height y: frame, mattress at y + 0.12, then a
        // blanket slightly wider than the mattress so that it covers the edges, and a pillow
        // beyond the blanket's end.
        foreach (float y in (ReadOnlySpan<float>)[0.25f, 1.25f])
        {
            m.Post(Palette.WoodLight, 0f, y, 0f, 0.95f, 0.12f, 1.95f, 0.02f);
            m.Post(Palette.White, 0f, y + 0.12f, 0f, 0.88f, 0.12f, 1.88f, 0.05f);
            m.Post(y < 1f ? Palette.Teal : Palette.Coral, 0f, y + 0.14f, 0.3f, 0.92f, 0.14f, 1.25f, 0.05f);
            m.Post(Palette.Cream, 0f, y + 0.24f, -0.7f, 0.6f, 0.1f, 0.36f, 0.05f);
        }

        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.46f, -0.96f), (0.46f, -0.96f), (-0.46f, 0.96f), (0.46f, 0.96f)])
        {
            m.Post(Palette.Wood, x, 0f, z, 0.08f, 1.85f, 0.08f, 0.01f);
        }

        for (int i = 0; i < 4; i++)
        {
            // The rungs are at 0.3, 0.62, 0.94 and 1.26, and they span z 0.4 to 0.8 to meet the
            // two uprights drawn below. The ladder stands just outside the solid, whose side is at
            // 0.525.
            m.Post(Palette.Wood, 0.56f, 0.3f + (i * 0.32f), 0.6f, 0.05f, 0.05f, 0.4f);
        }

        m.Post(Palette.Wood, 0.56f, 0f, 0.42f, 0.05f, 1.7f, 0.05f);
        m.Post(Palette.Wood, 0.56f, 0f, 0.78f, 0.05f, 1.7f, 0.05f);
        m.SolidPost(Vector3.Zero, 1.05f, 1.9f, 2f);
    });

    public static readonly Prop Kitchen = new(static m =>
    {
        m.Post(Palette.Cream, 0f, 0f, 0f, 3.2f, 0.78f, 0.6f, 0.02f);
        m.Post(Palette.WoodLight, 0f, 0.78f, 0f, 3.24f, 0.05f, 0.64f, 0.01f);
        m.Post(Palette.Cream, 0f, 1.45f, -0.12f, 3.2f, 0.7f, 0.34f, 0.02f);
        for (int i = 0; i < 6; i++)
        {
            // Six doors at a pitch of 0.528 run from -1.32 to 1.32. Each is 0.48 wide, which
            // leaves gaps of 0.048 and keeps the row inside the 3.2 wide cabinet.
            m.Post(i % 2 == 0 ? Palette.Teal : Palette.Teal.Shade(1.06f), -1.32f + (i * 0.528f), 0.1f, 0.3f, 0.48f, 0.62f, 0.03f, 0.01f);
            m.Post(Palette.White, -1.32f + (i * 0.528f), 1.5f, 0.05f, 0.48f, 0.6f, 0.03f, 0.01f);
        }

        m.Post(Palette.Metal, -0.9f, 0.8f, 0.02f, 0.6f, 0.04f, 0.4f);
        m.Rod(Palette.Metal, new Vector3(-0.9f, 0.83f, -0.22f), new Vector3(-0.9f, 1.1f, -0.18f), 0.025f);
        m.Post(Palette.Navy, 0.6f, 0.82f, 0f, 0.7f, 0.03f, 0.5f);
        m.Paint(Palette.Red).Lathe(new Vector3(0.45f, 0.85f, 0.05f), [new(0.13f, 0f), new(0.15f, 0.17f), new(0f, 0.19f)], 12);
        m.Paint(Palette.Mustard).Lathe(new Vector3(0.8f, 0.85f, -0.06f), [new(0.09f, 0f), new(0.1f, 0.1f), new(0f, 0.11f)], 12);
        m.SolidPost(Vector3.Zero, 3.24f, 0.83f, 0.64f);
        // The wall cabinet has a solid of its own so that the space between the worktop at 0.83
        // and the cabinet at 1.45 stays open.
        m.SolidPost(new Vector3(0f, 1.45f, -0.11f), 3.2f, 0.7f, 0.38f);
    });

    public static readonly Prop Television = new(static m =>
    {
        m.Post(Palette.Wood, 0f, 0f, 0f, 1.9f, 0.42f, 0.42f, 0.03f);
        m.Post(Palette.Navy.Shade(0.6f), 0f, 0.48f, 0f, 1.4f, 0.82f, 0.07f, 0.02f);
        // The picture is layered by depth: the case ends at z = 0.035, the sky is at 0.04, the
        // ground at 0.043 and the sun at 0.045. Layers at equal depth would flicker through each
        // other.
        m.Paint(Palette.Sky, Finish.Glow).Sheet(new Vector3(-0.64f, 0.55f, 0.04f), Vector3.UnitX * 1.28f, Vector3.UnitY * 0.68f);
        m.Paint(Palette.Mustard, Finish.Glow).Disc(new Vector3(0.3f, 1f, 0.045f), Vector3.UnitZ, 0.12f);
        m.Paint(Palette.Leaf, Finish.Glow).Sheet(new Vector3(-0.64f, 0.55f, 0.043f), Vector3.UnitX * 1.28f, Vector3.UnitY * 0.2f);
        m.SolidPost(Vector3.Zero, 1.9f, 0.9f, 0.42f);
        m.Lamps.Add(new LampSpot(new Vector3(0f, 0.9f, 1f), Palette.Sky, 3.6f, 1.6f, IsNightOnly: true));
    });

    public static readonly Prop LowTable = new(static m =>
    {
        m.Post(Palette.Coral, 0f, 0f, 0f, 1.25f, 0.35f, 1.25f, 0.12f);
        m.Post(Palette.Wood, 0f, 0.35f, 0f, 1f, 0.05f, 1f, 0.02f);
        for (int i = 0; i < 3; i++)
        {
            m.Paint(Palette.Clay.Vary(i)).Ball(new Vector3((i * 0.13f) - 0.1f, 0.445f, (i % 2 * 0.12f) - 0.05f), 0.07f, 1);
        }

        for (int i = 0; i < 4; i++)
        {
            // The same angle places the cushion on its side of the table and turns its seat, so
            // starting from -Z a sitter looking along +Z faces the table. The cushions are square,
            // so the boxes themselves need no turning.
            var at = Vector3.Transform(new Vector3(0f, 0f, -0.87f), Angles.ToRotation(0f, i * 90f, 0f));
            m.Post(i % 2 == 0 ? Palette.Teal : Palette.Mustard, at.X, 0f, at.Z, 0.5f, 0.1f, 0.5f, 0.05f);
            // The factor 0.88 moves the seat from 0.87 to about 0.77 from the middle, nearer the
            // table but still outside the solid, which ends at 0.55.
            m.Seat((at * 0.88f) + new Vector3(0f, 0.12f, 0f), i * 90f);
        }

        m.SolidPost(Vector3.Zero, 1.1f, 0.4f, 1.1f);
    });

    [Template("props/low-table")]
    public static void BuildLowTable(SceneObject it) => LowTable.Build(it);

    public static readonly Prop DrumKit = new(static m =>
    {
        m.Rod(Palette.Coral, new Vector3(0f, 0.34f, 0.1f), new Vector3(0f, 0.34f, 0.5f), 0.32f, 18);
        m.Rod(Palette.White, new Vector3(0f, 0.34f, 0.5f), new Vector3(0f, 0.34f, 0.51f), 0.28f, 18);
        // Each entry is the drum's centre x, the height of its underside, its z and its radius.
        // The stand runs from the floor up to that height, and the white skin lies on top of the
        // 0.2 high shell.
        foreach (var (x, y, z, r) in (ReadOnlySpan<(float, float, float, float)>)
        [
            (-0.28f, 0.7f, 0.22f, 0.17f), (0.28f, 0.7f, 0.22f, 0.17f), (-0.6f, 0.5f, -0.15f, 0.2f), (0.6f, 0.42f, -0.1f, 0.23f),
        ])
        {
            m.Rod(Palette.Coral, new Vector3(x, y, z), new Vector3(x, y + 0.2f, z), r, 14);
            m.Rod(Palette.White, new Vector3(x, y + 0.2f, z), new Vector3(x, y + 0.21f, z), r * 0.95f, 14);
            m.Rod(Palette.Metal, new Vector3(x, 0f, z), new Vector3(x, y, z), 0.02f, 4);
        }

        foreach (float x in (ReadOnlySpan<float>)[-0.75f, 0.78f])
        {
            m.Rod(Palette.Metal, new Vector3(x, 0f, 0.3f), new Vector3(x, 1.15f, 0.3f), 0.015f, 4);
            // The cymbal starts at 1.12 and peaks at 1.17, so it hides the stand's tip at 1.15.
            m.Paint(Palette.Mustard).Lathe(new Vector3(x, 1.12f, 0.3f), [new(0.27f, 0f), new(0f, 0.05f)], 16);
        }

        m.Paint(Palette.Navy).Lathe(new Vector3(0f, 0f, -0.55f), [new(0.16f, 0f), new(0.03f, 0.04f), new(0.03f, 0.36f), new(0.18f, 0.38f), new(0.18f, 0.44f), new(0f, 0.45f)], 12);
        m.Seat(new Vector3(0f, 0.45f, -0.55f));
        // The solid covers z -0.15 to 0.55 only, which keeps the stool at -0.55 free for its seat.
        m.SolidPost(new Vector3(0f, 0f, 0.2f), 1.5f, 0.8f, 0.7f);
    });

    public static readonly Prop Speaker = new(static m =>
    {
        m.Post(Palette.Navy, 0f, 0f, 0f, 0.7f, 1.5f, 0.5f, 0.04f);
        foreach (var (y, r) in (ReadOnlySpan<(float, float)>)[(0.45f, 0.26f), (1.02f, 0.17f), (1.34f, 0.08f)])
        {
            // The cabinet front is at z = 0.25, so the dark disc sits 0.005 in front of it and the
            // mustard centre another 0.005 further out.
            m.Paint(Palette.MetalDark).Disc(new Vector3(0f, y, 0.255f), Vector3.UnitZ, r, 20);
            m.Paint(Palette.Mustard).Disc(new Vector3(0f, y, 0.26f), Vector3.UnitZ, r * 0.4f, 14);
        }

        m.SolidPost(Vector3.Zero, 0.7f, 1.5f, 0.5f);
    });

    public static readonly Prop PingPong = new(static m =>
    {
        m.Post(Palette.Teal, 0f, 0.66f, 0f, 1.5f, 0.05f, 2.7f, 0.01f);
        // The table top ends at 0.71. The centre line starts just above it, and the net is 1.6
        // wide so that it sticks out 0.05 past each side.
        m.Post(Palette.White, 0f, 0.712f, 0f, 0.03f, 0.004f, 2.66f).Post(Palette.White, 0f, 0.71f, 0f, 1.6f, 0.14f, 0.02f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.6f, -1.1f), (0.6f, -1.1f), (-0.6f, 1.1f), (0.6f, 1.1f)])
        {
            m.Post(Palette.Navy, x, 0f, z, 0.06f, 0.66f, 0.06f);
        }

        foreach (float z in (ReadOnlySpan<float>)[-0.9f, 0.8f])
        {
            m.Rod(Palette.Red, new Vector3(0.3f, 0.715f, z), new Vector3(0.3f, 0.735f, z), 0.09f, 16).Post(Palette.WoodLight, 0.3f, 0.715f, z + 0.14f, 0.03f, 0.02f, 0.12f);
        }

        // With radius 0.025 the ball's underside is at 0.715, level with that of the bats.
        m.Paint(Palette.Mustard).Ball(new Vector3(-0.3f, 0.74f, 0.4f), 0.025f);
        m.SolidPost(Vector3.Zero, 1.5f, 0.7f, 2.7f);
    });

    public static readonly Prop BookTable = new(static m =>
    {
        m.Post(Palette.WoodLight, 0f, 0f, 0f, 1.9f, 0.5f, 1.1f, 0.03f);
        Span<Color> covers = [Palette.Coral, Palette.Teal, Palette.Mustard, Palette.Navy, Palette.Rose, Palette.LeafLight];
        for (int i = 0; i < 10; i++)
        {
            // The remainder mixes the stack heights without random numbers: i from 0 to 4 gives 1,
            // 3, 5, 2 and 4 books, and the second row repeats this.
            int high = 1 + (i * 7 % 5);
            for (int k = 0; k < high; k++)
            {
                // The first five stacks form the back row and the rest the front row. Adding k to
                // the colour index gives touching books different covers.
                m.Post(covers[(i + k) % 6], -0.76f + (i % 5 * 0.38f), 0.5f + (k * 0.045f), i < 5 ? -0.26f : 0.26f, 0.26f, 0.04f, 0.36f);
            }
        }

        m.SolidPost(Vector3.Zero, 1.9f, 0.7f, 1.1f);
    });

    public static readonly Prop CoatStand = new(static m =>
    {
        m.Paint(Palette.WoodDark).Lathe(Vector3.Zero, [new(0.28f, 0f), new(0.05f, 0.06f), new(0.035f, 1.75f), new(0f, 1.8f)], 10);
        Span<Color> coats = [Palette.Coral, Palette.Navy, Palette.Mustard];
        for (int i = 0; i < 3; i++)
        {
            // A step of 2.1 radians is close to a third of a turn, so the three coats hang evenly
            // round the pole. Each widens from 0.09 at the top to 0.19 at the hem.
            var (sin, cos) = MathF.SinCos(i * 2.1f);
            m.Paint(coats[i]).Rod(new Vector3(sin * 0.2f, 1.5f, cos * 0.2f), new Vector3(sin * 0.24f, 0.75f, cos * 0.24f), 0.09f, 8, 0.19f);
        }

        m.SolidPost(Vector3.Zero, 0.5f, 1.7f, 0.5f);
    });

    /// <summary>
    /// Builds a counter centred on the origin, with the panels on its +Z side. The top and the
    /// solid are 0.16 wider than the given width.
    /// </summary>
    public static Model Counter(Color color, float width)
    {
        var m = new Model();
        m.Post(color, 0f, 0f, 0f, width, 0.78f, 0.6f, 0.03f);
        m.Post(Palette.WoodLight, 0f, 0.78f, 0f, width + 0.16f, 0.06f, 0.74f, 0.02f);
        // Panels are 0.6 wide and start 0.4 from the left end, so a width that is a multiple of
        // 0.8 spaces them evenly: 2.4 gives -0.8, 0 and 0.8.
        for (float x = (-width / 2f) + 0.4f; x < width / 2f; x += 0.8f)
        {
            m.Post(color.Shade(1.1f), x, 0.12f, 0.3f, 0.6f, 0.54f, 0.03f, 0.01f);
        }

        m.SolidPost(Vector3.Zero, width + 0.16f, 0.84f, 0.74f);
        return m;
    }

    /// <summary>
    /// The stool has a seat but no solid of its own.
    /// </summary>
    public static Model Stool(Color color)
    {
        var m = new Model();
        m.Paint(Palette.Metal).Lathe(Vector3.Zero, [new(0.2f, 0f), new(0.03f, 0.05f), new(0.03f, 0.48f)], 12);
        m.Paint(color).Lathe(new Vector3(0f, 0.48f, 0f), [new(0.18f, 0f), new(0.2f, 0.05f), new(0.17f, 0.1f), new(0f, 0.11f)], 14);
        m.Seat(new Vector3(0f, 0.58f, 0f));
        return m;
    }

    /// <summary>
    /// Lays thin sheets on the floor with their length along Z. The width and length must exceed
    /// 0.16 for the inner sheet to have any area, and a length above 1.14 keeps the stripes of each
    /// end on their own half.
    /// </summary>
    public static Model Runner(float width, float length, Color color, Color rim)
    {
        var m = new Model();
        Sheet(rim, width, length, 0.03f);
        Sheet(color, width - 0.16f, length - 0.16f, 0.034f);
        foreach (float end in (ReadOnlySpan<float>)[-1f, 1f])
        {
            for (int i = 0; i < 3; i++)
            {
                // The stripe centres lie 0.3, 0.42 and 0.54 in from the end, so a length of 4
                // gives 1.7, 1.58 and 1.46. The 0.03 is added after the sign is applied, so the
                // lower z comes first at both ends. Height 0.038 keeps the stripes above the
                // sheets at 0.03 and 0.034.
                m.Paint(i == 1 ? rim : Color.Lerp(color, rim, 0.4f), Finish.Airy).Floor(
                    -(width / 2f) + 0.08f, (end * ((length / 2f) - 0.3f - (i * 0.12f))) - 0.03f,
                    (width / 2f) - 0.08f, (end * ((length / 2f) - 0.3f - (i * 0.12f))) + 0.03f, 0.038f);
            }

            for (float x = (-width / 2f) + 0.04f; x < width / 2f; x += 0.08f)
            {
                // Each thread starts at the edge and runs 0.09 outwards, sinking slightly towards
                // the floor.
                m.Rod(Palette.Cream, new Vector3(x, 0.02f, end * length / 2f), new Vector3(x, 0.012f, end * ((length / 2f) + 0.09f)), 0.009f, 3);
            }
        }

        return m;

        void Sheet(Color tone, float wide, float deep, float y) => m.Paint(tone, Finish.Airy).Floor(-wide / 2f, -deep / 2f, wide / 2f, deep / 2f, y, 1f);
    }

    public static Model Poster(int number, float width = 0.8f, float height = 1.1f)
    {
        var m = new Model();
        m.Post(Palette.White, 0f, 0f, 0.01f, width, height, 0.02f);
        // The backing's front is at z = 0.02, so the picture lies 0.002 before it. It is 0.1
        // smaller each way, which leaves the white backing visible as a border.
        WallPicture.Draw(m, number, new Vector3(0f, height / 2f, 0.022f), width - 0.1f, height - 0.1f);
        return m;
    }
}
