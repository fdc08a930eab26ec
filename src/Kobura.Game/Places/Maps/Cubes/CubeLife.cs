/*
 * Draws the signs of life in the cube land: a market with tables, a jumping course, a half-built
 * house, a field and lamps along the path. The helpers draw one thing around its own origin and
 * return it as a model, and Draw puts these into a single model at their places on the map.
 * Nothing is kept between calls.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class CubeLife
{
    public static Model Draw()
    {
        var m = new Model();
        ReadOnlySpan<Color> roofs = [Palette.Coral, Palette.Teal, Palette.Mustard];
        for (int i = 0; i < roofs.Length; i++)
        {
            // The half turn points the sign and light, drawn on the +Z side, towards the tables
            // and the market place.
            m.Put(Stall(roofs[i], i), new Vector3(-14f + (i * 4.6f), 0f, -24f), 180f);
        }

        m.Put(Table(), new Vector3(-12f, 0f, -30.5f)).Put(Table(), new Vector3(-6.5f, 0f, -31f), 90f);
        m.Put(Course(), new Vector3(26f, 0f, 12f)).Put(UnfinishedHouse(), new Vector3(-28f, 0f, 12f), 90f).Put(Field(), new Vector3(15f, 0f, -31f));
        foreach (float x in (ReadOnlySpan<float>)[-3.6f, 3.6f])
        {
            for (int i = 0; i < 3; i++)
            {
                // The path ends 3 m to either side of the middle, so 3.6 leaves the lamps just
                // beside it.
                m.Put(Lamp(), new Vector3(x, 0f, -41f + (i * 9.6f)));
            }
        }

        return m;
    }

    private static Model Stall(Color roof, int number)
    {
        var m = new Model();
        m.Post(Palette.Wood, 0f, 0f, 0f, 3f, 0.9f, 1f, 0.04f).SolidPost(Vector3.Zero, 3f, 0.95f, 1f);
        foreach (float x in (ReadOnlySpan<float>)[-1.4f, 1.4f])
        {
            m.Post(Palette.WoodDark, x, 0f, -0.7f, 0.2f, 2.6f, 0.2f).Post(Palette.WoodDark, x, 0f, 0.7f, 0.2f, 2.4f, 0.2f);
        }

        for (int i = 0; i < 6; i++)
        {
            m.Post(i % 2 == 0 ? roof : Palette.White, (i - 2.5f) * 0.56f, 2.5f, 0f, 0.56f, 0.22f, 2f, 0.03f);
        }

        ReadOnlySpan<Color> goods = [Palette.Red, Palette.Leaf, Palette.Mustard, Palette.Sky, Palette.Rose];
        for (int i = 0; i < 9; i++)
        {
            // Five goods stand in one row and four in the other. Adding the stall's number shifts
            // the colours, so neighbouring stalls differ.
            m.Post(goods[(i + number) % goods.Length], (i % 5 * 0.52f) - 1.04f, 0.9f, i < 5 ? -0.2f : 0.22f, 0.3f, 0.3f, 0.3f, 0.03f);
        }

        m.Put(ClosedSign.Prop, new Vector3(0f, 0.66f, 0.5f));
        m.Lamp(new Vector3(0f, 2.2f, 0.6f), 6f);
        return m;
    }

    private static Model Table()
    {
        var m = new Model();
        m.Post(Palette.WoodLight, 0f, 0.66f, 0f, 1.8f, 0.12f, 1f, 0.03f).Post(Palette.Wood, 0f, 0f, 0f, 0.5f, 0.66f, 0.5f).SolidPost(Vector3.Zero, 1.7f, 0.78f, 0.9f);
        m.Post(Palette.White, -0.4f, 0.78f, 0.1f, 0.16f, 0.18f, 0.16f).Post(Palette.Sky, 0.3f, 0.78f, -0.2f, 0.16f, 0.18f, 0.16f)
            .Post(Palette.Rose, 0f, 0.78f, 0f, 0.34f, 0.2f, 0.34f, 0.03f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            foreach (float x in (ReadOnlySpan<float>)[-0.5f, 0.5f])
            {
                m.Post(Palette.Mustard.Vary((int)(x * 10f)), x, 0f, side * 1.05f, 0.5f, 0.42f, 0.5f, 0.04f);
                m.SolidPost(new Vector3(x, 0f, side * 1.05f), 0.5f, 0.4f, 0.5f);
                // The height is the top of the stool, and the angle turns the sitter towards the
                // table: stools at -Z look along +Z, and the others back.
                m.Seat(new Vector3(x, 0.42f, side * 1.05f), side < 0f ? 0f : 180f);
            }
        }

        return m;
    }

    private static Model Course()
    {
        var m = new Model();
        ReadOnlySpan<Color> colors = [Palette.Coral, Palette.Mustard, Palette.LeafLight, Palette.Sky, Palette.Rose, Palette.Teal];
        for (int i = 0; i < 11; i++)
        {
            // The steps climb a circle of radius 5.4. A turn of 0.62 puts their middles about 3.3
            // m apart, and the rise is 0.45. Step 10 stands at 6.2, just short of a full turn.
            var (sin, cos) = MathF.SinCos(i * 0.62f);
            var at = new Vector3(sin * 5.4f, 0f, cos * 5.4f);
            float high = 0.45f * (i + 1);
            m.Post(colors[i % colors.Length], at.X, high - 0.45f, at.Z, 1.7f, 0.45f, 1.7f, 0.05f);
            // The first step lies on the ground, so its pillar would have no height; the minimum
            // keeps it from being flat.
            m.Post(Palette.Stone, at.X, 0f, at.Z, 0.8f, MathF.Max(0.02f, high - 0.45f), 0.8f);
            m.SolidPost(at, 1.7f, high, 1.7f);
        }

        // Repeats the last step's angle, 10 * 0.62, and its top, 4.95, to stand the flag there.
        // Changing the number of steps or their rise means changing these as well.
        var (x, z) = (MathF.Sin(6.2f) * 5.4f, MathF.Cos(6.2f) * 5.4f);
        m.Post(Palette.White, x + 0.6f, 4.95f, z, 0.12f, 2f, 0.12f).Post(Palette.Red, x + 1.1f, 6.3f, z, 0.9f, 0.6f, 0.08f);
        return m;
    }

    private static Model UnfinishedHouse()
    {
        var m = new Model();
        for (int i = 0; i < 24; i++)
        {
            // Walks once around a square of 7 by 7: 0 to 6 is the wall at z -3, 7 to 13 the one at
            // z 3, and the last ten fill the sides from -2 to 2, so corners aren't built twice.
            // The door is i = 10.
            var (x, z) = i < 7 ? (i - 3, -3) : i < 14 ? (i - 10, 3) : i < 19 ? (-3, i - 16) : (3, i - 21);
            bool isDoor = z == 3 && x is 0;
            // Walls are one to three cubes high, which makes them look unfinished.
            int height = isDoor ? 0 : 1 + (int)(Palette.Chance(i + 5) * 3f);
            for (int k = 0; k < height; k++)
            {
                CubeLand.Cube(m, k == 1 && i % 3 == 0 ? Palette.Sky : Palette.Plaster, x, k, z, 1f);
            }
        }

        for (int i = 0; i < 14; i++)
        {
            // A pile of spare cubes, six to a layer in two rows of three. The divisions drop the
            // remainder on purpose: i = 13 lands in layer 2, row 0, column 1.
            CubeLand.Cube(m, i % 4 == 0 ? Palette.Sky : Palette.Plaster, 5.4f + (i % 3 * 1.06f), i / 6 * 1f, -2f + (i % 6 / 3 * 1.06f), 1f);
        }

        m.Post(Palette.Wood, 4f, 0f, 2.6f, 0.12f, 3f, 0.12f).Post(Palette.Wood, 4f, 0f, 3.4f, 0.12f, 3f, 0.12f);
        for (int i = 0; i < 6; i++)
        {
            m.Post(Palette.WoodLight, 4f, 0.4f + (i * 0.45f), 3f, 0.1f, 0.08f, 0.8f);
        }

        return m;
    }

    private static Model Field()
    {
        var m = new Model();
        for (int i = 0; i < 35; i++)
        {
            var (x, z) = (((i % 7) - 3) * 1.2f, ((i / 7) - 2) * 1.2f);
            m.Paint(Palette.WoodDark.Vary(i), Finish.Airy).Post(new Vector3(x, 0f, z), 1.16f, 0.1f, 1.16f, 0.02f);
            // The middle column stays bare soil as a way through the crops.
            if (i % 7 == 3)
            {
                continue;
            }

            float high = 0.3f + (0.5f * Palette.Chance(i));
            m.Post(Palette.LeafLight.Vary(i, 0.1f), x, 0.1f, z, 0.4f, high, 0.4f, 0.02f);
            m.Post(i / 7 % 2 == 0 ? Palette.Mustard : Palette.Red, x, 0.1f + high, z, 0.3f, 0.3f, 0.3f, 0.02f);
        }

        return m;
    }

    private static Model Lamp()
    {
        var m = new Model();
        m.Post(Palette.Navy, 0f, 0f, 0f, 0.24f, 2.4f, 0.24f, 0.02f);
        m.Paint(Palette.Lamp, Finish.Glow).Post(new Vector3(0f, 2.4f, 0f), 0.5f, 0.5f, 0.5f, 0.04f);
        m.Post(Palette.Navy, 0f, 2.9f, 0f, 0.6f, 0.1f, 0.6f);
        m.Lamp(new Vector3(0f, 2.5f, 0f), 8f);
        m.SolidPost(Vector3.Zero, 0.3f, 2.4f, 0.3f);
        return m;
    }
}
