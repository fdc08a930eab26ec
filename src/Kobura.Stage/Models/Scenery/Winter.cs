/*
 * Builds the props and buildings of a snowy place: a snowman, a camp fire with log seats, a
 * sledge, a cabin and a gate. The first three are shared Prop fields, each with a drawing function
 * that fills the model it is given. Cabin and Gate return a new model per call, because their
 * measures depend on an argument. Visible shapes, solids, seats and lamps are added separately, so
 * a change to a shape's size or place must be repeated in the others.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class Winter
{
    /// <summary>
    /// Static fields are set in the order of the text, so the colours must stay above the props
    /// whose drawing functions read them.
    /// </summary>
    public static readonly Color Snow = Color.FromHex("#F4F8FF");
    public static readonly Color SnowShade = Color.FromHex("#D5E2F5");

    public static readonly Prop Snowman = new(static m =>
    {
        // The balls overlap so that no gap shows: this one ends at 0.92 and the next starts at
        // 0.69. It also sinks 0.08 into the ground.
        m.Paint(Snow).Ball(new Vector3(0f, 0.42f, 0f), 0.5f, 2);
        m.Paint(Snow).Ball(new Vector3(0f, 1.05f, 0f), 0.36f, 2);
        m.Paint(Snow).Ball(new Vector3(0f, 1.52f, 0f), 0.26f, 2);
        m.Paint(Palette.Coral).Lathe(new Vector3(0f, 1.24f, 0f), [new(0.3f, 0f), new(0.31f, 0.1f), new(0.2f, 0.12f)], 14);
        m.Post(Palette.Coral, 0.16f, 0.92f, 0.3f, 0.12f, 0.36f, 0.05f, 0.02f);
        m.Paint(Palette.Navy).Lathe(new Vector3(0f, 1.7f, 0f), [new(0.34f, 0f), new(0.34f, 0.04f), new(0.2f, 0.05f), new(0.2f, 0.3f), new(0f, 0.31f)], 14);
        m.Paint(Palette.Mustard).Rod(new Vector3(0f, 1.52f, 0.24f), new Vector3(0f, 1.5f, 0.5f), 0.05f, 7, 0.005f);
        // Two eyes on the head, then two buttons on the middle ball. The centres lie just inside
        // the snow, so about 0.03 of each small ball stands out. If a big ball changes, these must
        // move too.
        foreach (var (x, y, z) in (ReadOnlySpan<(float, float, float)>)[(-0.09f, 1.6f, 0.22f), (0.09f, 1.6f, 0.22f), (0f, 1.12f, 0.35f), (0f, 0.95f, 0.34f)])
        {
            m.Paint(Palette.Navy).Ball(new Vector3(x, y, z), 0.035f);
        }

        m.Rod(Palette.Bark, new Vector3(0.3f, 1.1f, 0f), new Vector3(0.8f, 1.4f, 0.1f), 0.025f, 5)
            .Rod(Palette.Bark, new Vector3(-0.3f, 1.1f, 0f), new Vector3(-0.8f, 1.3f, 0.1f), 0.025f, 5);
        m.SolidPost(Vector3.Zero, 0.9f, 1.7f, 0.9f);
    });

    public static readonly Prop CampFire = new(static m =>
    {
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9f);
            m.Paint(Palette.StoneDark.Vary(i, 0.1f)).Ball(new Vector3(sin * 0.62f, 0.06f, cos * 0.62f), new Vector3(0.17f, 0.13f, 0.17f), 1);
            // The glowing cones repeat three heights by the remainder, with tips at 0.4, 0.65 and
            // 0.9 above their base.
            m.Paint(i % 2 == 0 ? Palette.Mustard : Palette.Coral, Finish.Glow)
                .Lathe(new Vector3(sin * 0.2f, 0.1f, cos * 0.2f), [new(0.12f, 0f), new(0.13f, 0.14f), new(0f, 0.4f + (0.25f * (i % 3)))], 7);
        }

        for (int i = 0; i < 4; i++)
        {
            var turn = Angles.ToRotation(0f, 45f + (i * 90f), 0f);
            // Each log is laid out at z = -1.9 and then turned about the fire. Its centre height
            // equals its radius of 0.22, so it rests on the ground.
            var (a, b) = (Vector3.Transform(new Vector3(-0.8f, 0.22f, -1.9f), turn), Vector3.Transform(new Vector3(0.8f, 0.22f, -1.9f), turn));
            m.Rod(Palette.Wood.Vary(i, 0.1f), a, b, 0.22f, 10);
            // A very thin disc, 0.0032 long, sits just outside the end at a and shows as the pale
            // cut wood. It is narrower than the log, which leaves a rim of bark.
            m.Rod(Palette.Sand, a + ((a - b) * 0.002f), a, 0.19f, 10);
            // The seats are on top of the log at 0.44, twice its radius. They take the same angle
            // as the log, so that sitters face the fire.
            m.Seat(Vector3.Transform(new Vector3(-0.4f, 0.44f, -1.9f), turn), 45f + (i * 90f));
            m.Seat(Vector3.Transform(new Vector3(0.4f, 0.44f, -1.9f), turn), 45f + (i * 90f));
            m.Solids.Add(new Solid(Vector3.Transform(new Vector3(0f, 0.2f, -1.9f), turn), new Vector3(1.6f, 0.42f, 0.42f), turn));
        }

        m.Lamps.Add(new LampSpot(new Vector3(0f, 1f, 0f), Palette.Mustard, 8f, 1.3f, false));
        m.SolidPost(Vector3.Zero, 1f, 0.6f, 1f);
    });

    public static readonly Prop Sledge = new(static m =>
    {
        foreach (float x in (ReadOnlySpan<float>)[-0.3f, 0.3f])
        {
            m.Rod(Palette.Red, new Vector3(x, 0.05f, -0.9f), new Vector3(x, 0.05f, 0.75f), 0.04f, 6);
            m.Rod(Palette.Red, new Vector3(x, 0.05f, 0.75f), new Vector3(x, 0.4f, 1.05f), 0.04f, 6);
            m.Post(Palette.Red, x, 0.05f, -0.6f, 0.05f, 0.28f, 0.05f);
            m.Post(Palette.Red, x, 0.05f, 0.5f, 0.05f, 0.28f, 0.05f);
        }

        for (int i = 0; i < 4; i++)
        {
            // The slats are 0.18 apart and 0.16 wide, which leaves gaps of 0.02. They start 0.01
            // below the top of the struts, so the two join.
            m.Post(Palette.WoodLight.Vary(i, 0.06f), -0.27f + (i * 0.18f), 0.32f, -0.05f, 0.16f, 0.04f, 1.6f, 0.01f);
        }

        m.Post(Palette.Teal, 0f, 0.36f, 0.25f, 0.6f, 0.06f, 0.5f, 0.03f);
        m.Post(Palette.Mustard, 0f, 0.36f, -0.45f, 0.6f, 0.06f, 0.5f, 0.03f);
        // Both cushions reach from 0.36 to 0.42, and the seats lie at that upper height.
        m.Seat(new Vector3(0f, 0.42f, 0.2f));
        m.Seat(new Vector3(0f, 0.42f, -0.5f));
    });

    public static Model Cabin(int number)
    {
        var m = new Model();
        float width = 5.6f + (1.8f * Palette.Chance(number));
        const float Depth = 5f;

        // A solid core, so that nobody sees through the gaps between the round logs.
        m.Post(Palette.WoodDark, 0f, 0.1f, 0f, width - 0.16f, 2.95f, Depth - 0.16f);
        for (int i = 0; i < 8; i++)
        {
            float y = 0.15f + (i * 0.34f);
            // One block makes a whole round of logs, 0.32 high in steps of 0.34. The gap of 0.02
            // is where the core shows.
            m.Paint(Palette.Wood.Vary(i + number, 0.07f)).Block(new Vector3(-width / 2f, y, -Depth / 2f), new Vector3(width / 2f, y + 0.32f, Depth / 2f), 0.1f);
        }

        m.Post(Palette.StoneDark, 0f, -0.6f, 0f, width + 0.2f, 0.8f, Depth + 0.2f, 0.05f);
        var wall = m.Paint(Palette.Wood);
        // The logs end below the roof, so a triangle closes each gable. The sign of x makes its
        // normal point outwards.
        foreach (float x in (ReadOnlySpan<float>)[-width / 2f, width / 2f])
        {
            var n = new Vector3(MathF.Sign(x), 0f, 0f);
            wall.Triangle(wall.Corner(new Vector3(x, 3f, -Depth / 2f), n), wall.Corner(new Vector3(x, 3f, Depth / 2f), n), wall.Corner(new Vector3(x, 5f, 0f), n));
        }

        m.Paint(Palette.WoodDark).Saddle(new Vector3((-width / 2f) - 0.6f, 2.4f, (-Depth / 2f) - 0.7f), new Vector3((width / 2f) + 0.6f, 4.95f, (Depth / 2f) + 0.7f), 0.14f);
        m.SaddleRoof(Snow, new Vector3((-width / 2f) - 0.5f, 2.56f, (-Depth / 2f) - 0.62f), new Vector3((width / 2f) + 0.5f, 5.12f, (Depth / 2f) + 0.62f), 0.34f);
        m.Post(Palette.Brick, width * 0.25f, 3.4f, -0.9f, 0.7f, 2.4f, 0.7f, 0.03f);
        m.Post(Snow, width * 0.25f, 5.8f, -0.9f, 0.85f, 0.16f, 0.85f, 0.06f);
        m.Post(Palette.Teal.Vary(number, 0.2f), 0f, 0.15f, Depth / 2f, 1.05f, 2f, 0.14f, 0.03f);
        foreach (float x in (ReadOnlySpan<float>)[-width * 0.3f, width * 0.3f])
        {
            m.Post(Palette.White, x, 1f, Depth / 2f, 1.2f, 1.15f, 0.14f, 0.02f);
            // The frame's front is at 0.07 before the wall line and the pane at 0.075, so the pane
            // is not hidden. It leaves 0.1 of frame on each side.
            m.Paint(Palette.Sky, Finish.LitPane).Sheet(new Vector3(x - 0.5f, 1.1f, (Depth / 2f) + 0.075f), Vector3.UnitX, Vector3.UnitY * 0.95f);
            m.Post(Snow, x, 0.94f, (Depth / 2f) + 0.1f, 1.3f, 0.1f, 0.3f, 0.04f);
        }

        for (int i = 0; i < 9; i++)
        {
            // Dividing by 8 puts the first and the last of the nine icicles exactly at the ends of
            // the wall.
            float x = (-width / 2f) + (width * i / 8f);
            m.Paint(Color.FromHex("#D9ECFA")).Rod(
                new Vector3(x, 2.5f, (Depth / 2f) + 0.66f),
                new Vector3(x, 2.5f - (0.2f + (0.3f * Palette.Chance(i + number))), (Depth / 2f) + 0.66f), 0.05f, 5, 0.005f);
        }

        m.Lamp(new Vector3(0f, 2.2f, (Depth / 2f) + 1f), 6f);
        // One solid covers the whole cabin, so people stay outside and no room is built within.
        m.SolidPost(Vector3.Zero, width, 4f, Depth);
        return m;
    }

    public static Model Gate(float height)
    {
        var m = new Model();
        // Nearly all measures are shares of the height, so the gate keeps its proportions. At
        // height 5 the legs stand about 2.2 from the middle at the foot and 2.04 at the top.
        float half = height * 0.42f;
        foreach (float x in (ReadOnlySpan<float>)[-half, half])
        {
            m.Rod(Palette.Red, new Vector3(x * 1.06f, -0.6f, 0f), new Vector3(x * 0.97f, height, 0f), height * 0.05f, 14);
            m.Rod(Palette.Navy, new Vector3(x * 1.06f, -0.6f, 0f), new Vector3(x * 1.05f, height * 0.08f, 0f), height * 0.06f, 14);
            // Only the legs get a solid post here, which leaves the way between them open.
            m.SolidPost(new Vector3(x * 1.04f, 0f, 0f), height * 0.12f, height, height * 0.12f);
        }

        m.Post(Palette.Red, 0f, height * 0.72f, 0f, half * 2.5f, height * 0.07f, height * 0.06f, 0.03f);
        m.Post(Palette.Red, 0f, height * 0.93f, 0f, half * 2.9f, height * 0.08f, height * 0.09f, 0.05f);
        m.Post(Palette.Navy, 0f, height, 0f, half * 3.2f, height * 0.05f, height * 0.13f, 0.05f);
        m.Post(Snow, 0f, height * 1.045f, 0f, half * 3.15f, height * 0.03f, height * 0.12f, 0.05f);
        // The tablet fills the space between the beams exactly: the lower one ends at 0.72 + 0.07
        // = 0.79 of the height, and the upper one starts at 0.79 + 0.14 = 0.93.
        m.Post(Palette.Navy, 0f, height * 0.79f, 0f, height * 0.1f, height * 0.14f, height * 0.07f, 0.03f);
        return m;
    }
}
