/*
 * Fills the school yard with small scenes by adding shapes, lights and ready-made props to the
 * model that the caller passes in. Draw is the entry point and calls one helper for each scene,
 * and each helper only adds to that model and hands nothing back. Nearly all positions are fixed
 * numbers in the model's own metres; the tree comes from the caller and the garden wall from the
 * school plan. No scene reads what another has drawn, so they can be moved or reordered on their
 * own. Variation comes from loop counters and Palette.Chance.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

internal static class YardStories
{
    public static void Draw(Model m, Vector2 oldTree)
    {
        // The tree's position is a ground point, so its Y is used as Z in the model.
        Lights(m, oldTree);
        Hopscotch(m, new Vector3(-7.4f, 0.052f, 29.3f));
        Picnic(m, new Vector3(-27f, 0.05f, 20f));
        Vegetables(m);
        GardenWall(m);
        // Nothing here looks up what lies beneath the cat or the bag. Their heights of 0.47 and
        // 0.41 have to be changed by hand if those surfaces move.
        m.Put(SleepingCat.Prop, new Vector3(-6.4f, 0.47f, 0f), 180f);
        Bag(m, new Vector3(7f, 0.41f, 30.6f));
        Kite(m, new Vector3(9.4f, 4.6f, 29f));
        PaperPlane(m, new Vector3(2.1f, 0.08f, 21.4f));
    }

    private static void Lights(Model m, Vector2 oldTree)
    {
        // Even strings hang at x = -3 and odd ones at x = 3. Each is 5.6 long, twice the step of
        // 2.8, so the strings on one side join end to end: string 0 runs from z = 7.3 to 12.9,
        // where string 2 begins.
        for (int i = 0; i < 5; i++)
        {
            float z = 7.3f + (i * 2.8f);
            float side = i % 2 == 0 ? -3f : 3f;
            LightString.Draw(m, new Vector3(side, 3.05f, z), new Vector3(side, 3.05f, z + 5.6f), 0.4f, i, 0.7f);
        }

        // Eight strings form a closed ring with a radius of 3.1 around the tree. Each ends at the
        // angle where the next begins, and the last ends after a full turn, at the start of the
        // first.
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8f);
            var (nextSin, nextCos) = MathF.SinCos((i + 1) * MathF.Tau / 8f);
            LightString.Draw(
                m, new Vector3(oldTree.X + (sin * 3.1f), 4.7f, oldTree.Y + (cos * 3.1f)),
                new Vector3(oldTree.X + (nextSin * 3.1f), 4.7f, oldTree.Y + (nextCos * 3.1f)), 0.3f, i, 0.5f);
        }

        m.Lamp(new Vector3(oldTree.X, 2.6f, oldTree.Y - 2f), 11f, 0.9f);
        m.Lamp(new Vector3(oldTree.X, 2.6f, oldTree.Y + 2f), 11f, 0.9f);
        m.Put(Floodlight.Prop, new Vector3(33f, 0f, 3.2f));
        m.Put(Floodlight.Prop, new Vector3(33f, 0f, 33.4f), 180f);
        m.Put(StoneLantern.Prop, new Vector3(-14f, 0f, 51.7f));
        m.Put(StoneLantern.Prop, new Vector3(4f, 0f, 51.7f));
        m.Put(StoneLantern.Prop, new Vector3(20f, 0f, 51.7f));
        m.Put(StoneLantern.Prop, new Vector3(-21f, 0f, 31f));
        m.Put(StoneLantern.Prop, new Vector3(-9f, 0f, 15.4f));
    }

    private static void Hopscotch(Model m, Vector3 start)
    {
        // Chalk coordinates run along +X and -Z from the start point, so a larger y in the fields
        // lies at a smaller z in the yard.
        var chalk = new Chalk(m, start, Vector3.UnitX, -Vector3.UnitZ) { LineWidthMetres = 0.05f };
        // Each entry is the middle of a field's near edge. Fields are half a metre wide and deep,
        // so the pairs at x = -0.25 and 0.25 share the edge at x = 0.
        ReadOnlySpan<(float X, float Y)> fields = [(0f, 0f), (0f, 0.5f), (-0.25f, 1f), (0.25f, 1f), (0f, 1.5f), (-0.25f, 2f), (0.25f, 2f)];
        Span<Color> colors = [Palette.White, Palette.Rose, Palette.Sky];
        for (int i = 0; i < fields.Length; i++)
        {
            var (x, y) = fields[i];
            // The first corner is repeated as the fifth point to close the square.
            chalk.Line(colors[i % 3], new(x - 0.25f, y), new(x + 0.25f, y), new(x + 0.25f, y + 0.5f), new(x - 0.25f, y + 0.5f), new(x - 0.25f, y));
        }

        chalk.Ring(Palette.Mustard, new(0f, 2.9f), 0.3f, 14);
        chalk.Line(Palette.Mustard, new(0.36f, 2.9f), new(0.55f, 2.9f));
        // This rod isn't drawn in chalk coordinates, so the 2.9 of the ring becomes z = -2.9 here.
        // It lies just past the end of the short chalk line, which stops at x = 0.55.
        m.Rod(Palette.Mustard, start + new Vector3(0.7f, 0.015f, -2.9f), start + new Vector3(0.8f, 0.015f, -2.85f), 0.014f, 5);
    }

    private static void Picnic(Model m, Vector3 at)
    {
        // The picnic is built around its own origin and placed as a whole, so that one turn of 24
        // degrees applies to the blanket and everything on it.
        var blanket = new Model();
        for (int i = 0; i < 16; i++)
        {
            // Adding the row number i / 4 shifts the colours by one in each row. Without it, rows
            // of four would all start with red and give stripes: cell 4 starts the second row with
            // 4 + 1 = 5, which is odd and therefore white.
            blanket.Paint((i + (i / 4)) % 2 == 0 ? Palette.Red : Palette.White, Finish.Airy)
                .Sheet(new Vector3(-0.9f + (i % 4 * 0.45f), 0.002f, -0.7f + (i / 4 * 0.35f)), Vector3.UnitZ * 0.35f, Vector3.UnitX * 0.45f);
        }

        blanket.Post(Palette.Wood, 0.55f, 0f, 0.3f, 0.42f, 0.22f, 0.3f, 0.03f);
        // The lid starts at 0.22, the height of the basket, and is 2 cm wider and deeper, so that
        // it overhangs a little on all sides.
        blanket.Post(Palette.WoodLight, 0.55f, 0.22f, 0.3f, 0.44f, 0.03f, 0.32f, 0.01f);
        blanket.Rod(Palette.Teal, new Vector3(-0.2f, 0f, 0.2f), new Vector3(-0.2f, 0.24f, 0.2f), 0.05f, 8);
        for (int i = 0; i < 3; i++)
        {
            blanket.Post(Palette.White, -0.5f + (i * 0.3f), 0.01f, -0.3f, 0.2f, 0.05f, 0.16f, 0.02f);
            // The band is 0.165 deep on a box of 0.16, so it stands out slightly instead of lying
            // in the same plane as the box's sides.
            blanket.Post(Palette.Navy, -0.5f + (i * 0.3f), 0.06f, -0.3f, 0.07f, 0.008f, 0.165f);
        }

        ClassThings.Books(blanket, new Vector3(-0.6f, 0f, 0.35f), 2);
        m.Put(blanket, at, 24f);
    }

    private static void GardenWall(Model m)
    {
        const float Wall = SchoolPlan.North + 0.1f;
        for (int i = 0; i < 8; i++)
        {
            // Odd places move back by 2, which gives x = -20, -16, -8, -4, 4, 8, 16 and 20. Even
            // places get a climbing rose and odd ones a wall lamp.
            var foot = new Vector3(-20f + (i * 6f) - (i % 2 * 2f), 0f, Wall);
            if (i % 2 == 1)
            {
                m.Post(Palette.Navy, foot.X, 2.5f, Wall + 0.1f, 0.1f, 0.1f, 0.25f);
                m.Paint(Palette.Lamp, Finish.Glow).Post(new Vector3(foot.X, 2.2f, Wall + 0.2f), 0.17f, 0.28f, 0.17f, 0.02f);
                // The light source stands 0.9 in front of the glowing lamp body, away from the
                // wall.
                m.Lamp(new Vector3(foot.X, 2.2f, Wall + 1.1f), 8f, 0.9f);
                continue;
            }

            for (int k = 0; k < 7; k++)
            {
                // A plant uses only seven numbers of the nine set aside for it, so no two plants
                // share a number for Chance. The clumps rise from 0.35 to 2.51 and get narrower
                // towards the top.
                var leaves = foot + new Vector3((Palette.Chance((i * 9) + k) - 0.5f) * 0.5f, 0.35f + (k * 0.36f), 0.05f);
                m.Paint(Color.Lerp(Palette.LeafDeep, Palette.Leaf, k / 7f)).Ball(leaves, new Vector3(0.5f - (0.03f * k), 0.36f, 0.16f), 1);
                m.Paint(Color.Lerp(Palette.LeafDeep, Palette.LeafLight, k / 9f))
                    .Ball(leaves + new Vector3(k % 2 == 0 ? 0.38f : -0.38f, 0.15f, 0f), new Vector3(0.3f, 0.26f, 0.13f), 1);
                for (int rose = 0; rose < 3; rose++)
                {
                    // Steps of 2.1 radians spread three blossoms almost evenly around a clump, and
                    // 1.9 more per clump keeps them from lining up above each other.
                    var (sin, cos) = MathF.SinCos((k * 1.9f) + (rose * 2.1f));
                    m.Paint(i % 4 == 0 ? Palette.Rose : Palette.Coral).Ball(leaves + new Vector3(sin * 0.36f, cos * 0.2f, 0.13f), 0.06f, 0);
                }
            }
        }
    }

    private static void Vegetables(Model m)
    {
        for (int bed = 0; bed < 3; bed++)
        {
            float x = -22f + (bed * 3.4f);
            m.Post(Palette.Wood, x, 0f, 59.6f, 2.8f, 0.22f, 1.3f, 0.02f);
            m.Post(Palette.WoodDark, x, 0.2f, 59.6f, 2.66f, 0.04f, 1.16f);
            // The solid shape is 0.4 high, although the wooden frame ends at 0.22.
            m.SolidPost(new Vector3(x, 0f, 59.6f), 2.8f, 0.4f, 1.3f);
            for (int i = 0; i < 10; i++)
            {
                // Two rows of five plants stand at 0.24, the top of the soil: it starts at 0.2 and
                // is 0.04 thick.
                var at = new Vector3(x - 1.1f + (i % 5 * 0.55f), 0.24f, 59.3f + (i / 5 * 0.6f));
                if (bed == 1)
                {
                    m.Rod(Palette.WoodLight, at, at + new Vector3(0f, 0.95f, 0f), 0.015f, 4);
                    m.Paint(Palette.Leaf).Ball(at + new Vector3(0f, 0.5f, 0f), new Vector3(0.16f, 0.3f, 0.16f), 1);
                    m.Paint(Palette.Red).Ball(at + new Vector3(0.12f, 0.42f, -0.1f), 0.05f, 0);
                    m.Paint(Palette.Red).Ball(at + new Vector3(-0.1f, 0.6f, -0.12f), 0.045f, 0);
                }
                else
                {
                    // The last argument differs for each plant: 0 to 9 in the first bed, 40 to 49
                    // in the third.
                    Flowers.Blades(m, at, 7, bed == 0 ? 0.28f : 0.2f, bed == 0 ? Palette.Leaf : Palette.LeafLight, i + (bed * 20));
                }
            }
        }

        for (int i = 0; i < 9; i++)
        {
            var foot = new Vector3(-23.4f + (i * 1.15f), 0f, 61.6f + (0.2f * (i % 2)));
            var head = foot + new Vector3(0f, 1.45f + (0.5f * Palette.Chance(i)), -0.1f);
            m.Rod(Palette.Leaf, foot, head, 0.025f, 5);
            m.Paint(Palette.Leaf).Ball(foot + new Vector3(0.12f, 0.7f, 0f), new Vector3(0.17f, 0.03f, 0.09f), 1);
            m.Paint(Palette.Leaf).Ball(foot + new Vector3(-0.12f, 1f, 0f), new Vector3(0.17f, 0.03f, 0.09f), 1);
            // A very short, thick rod serves as the flat ring of petals. It points towards -Z and
            // slightly up.
            m.Paint(Palette.Mustard).Rod(head, head - new Vector3(0f, -0.02f, 0.04f), 0.24f, 11);
            // The dark middle faces the same way as the petals and lies about 1 cm beyond their
            // front, so that they don't cover it.
            m.Paint(Palette.WoodDark).Disc(head - new Vector3(0f, -0.025f, 0.05f), Vector3.Normalize(new Vector3(0f, 0.5f, -1f)), 0.12f, 10);
        }

        Scarecrow(m, new Vector3(-10.6f, 0f, 59.4f));
        WateringCan(m, new Vector3(-14.4f, 0f, 58.3f));
    }

    private static void Scarecrow(Model m, Vector3 foot)
    {
        m.Rod(Palette.Wood, foot, foot + new Vector3(0f, 1.4f, 0f), 0.035f, 5);
        m.Rod(Palette.Wood, foot + new Vector3(-0.6f, 1.05f, 0f), foot + new Vector3(0.6f, 1.05f, 0f), 0.03f, 5);
        m.Paint(Palette.Navy).Rod(foot + new Vector3(0f, 0.6f, 0f), foot + new Vector3(0f, 1.15f, 0f), 0.2f, 9, 0.15f);
        // The sleeves end 10 cm before the stick does, so its ends show as hands.
        m.Paint(Palette.Navy).Rod(foot + new Vector3(-0.5f, 1.05f, 0f), foot + new Vector3(0.5f, 1.05f, 0f), 0.075f, 7);
        m.Paint(Palette.Sand).Ball(foot + new Vector3(0f, 1.36f, 0f), 0.17f, 2);
        m.Paint(Palette.WoodLight).Lathe(foot + new Vector3(0f, 1.47f, 0f), [new(0.32f, 0f), new(0.17f, 0.03f), new(0.12f, 0.19f), new(0f, 0.2f)], 12);
        // The band's radii are about 5 mm larger than the hat's at the same heights, which keeps
        // it visible. Change it together with the hat's profile.
        m.Paint(Palette.Red).Lathe(foot + new Vector3(0f, 1.5f, 0f), [new(0.175f, 0f), new(0.16f, 0.05f)], 12);
        m.Paint(Palette.Sky).Ball(foot + new Vector3(0.5f, 1.2f, 0f), new Vector3(0.09f, 0.06f, 0.06f), 1);
        m.Paint(Palette.Sky).Ball(foot + new Vector3(0.43f, 1.26f, 0f), 0.045f, 1);
        // The end radius of 0 makes this rod a pointed beak, on the small bird at the end of the
        // arm.
        m.Paint(Palette.Mustard).Rod(foot + new Vector3(0.4f, 1.26f, 0f), foot + new Vector3(0.35f, 1.26f, 0f), 0.014f, 4, 0f);
        m.SolidPost(foot, 0.3f, 1.5f, 0.3f);
    }

    private static void WateringCan(Model m, Vector3 foot)
    {
        m.Rod(Palette.Teal, foot, foot + new Vector3(0f, 0.24f, 0f), 0.13f, 10);
        m.Rod(Palette.Teal, foot + new Vector3(0.1f, 0.06f, 0f), foot + new Vector3(0.32f, 0.3f, 0f), 0.022f, 5);
        m.Rod(Palette.Teal, foot + new Vector3(-0.12f, 0.2f, 0f), foot + new Vector3(0.06f, 0.36f, 0f), 0.014f, 5);
    }

    private static void Bag(Model m, Vector3 at)
    {
        m.Post(Palette.Wood, at.X, at.Y, at.Z, 0.12f, 0.26f, 0.36f, 0.03f);
        m.Post(Palette.WoodDark, at.X, at.Y + 0.26f, at.Z, 0.02f, 0.05f, 0.14f, 0.008f);
    }

    private static void Kite(Model m, Vector3 at)
    {
        var (across, up) = (new Vector3(0.42f, 0.1f, 0.2f), new Vector3(-0.1f, 0.55f, 0.15f));
        var n = Vector3.Normalize(Vector3.Cross(across, up));
        // The kite is drawn once for each side, because every corner carries a normal and the two
        // sides need opposite ones.
        foreach (float face in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var kite = m.Paint(Palette.Red);
            int a = kite.Corner(at + up, n * face), c = kite.Corner(at - (up * 1.2f), n * face);
            kite.Triangle(a, kite.Corner(at + across, n * face), c);
            kite.Triangle(a, kite.Corner(at - across, n * face, Palette.Mustard), c);
        }

        // The tail starts at the kite's lower corner, and each piece begins where the previous one
        // ended. Six pieces hang 1.44 down, swaying by a sine.
        var last = at - (up * 1.2f);
        for (int i = 1; i < 7; i++)
        {
            var next = last + new Vector3(0.1f * MathF.Sin(i * 1.7f), -0.24f, 0.05f);
            m.Rod(i % 2 == 0 ? Palette.Sky : Palette.White, last, next, 0.016f, 4);
            last = next;
        }
    }

    private static void PaperPlane(Model m, Vector3 at)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // Both wings have the same upward normals, so a darker shade on one of them makes the
            // fold visible.
            var wing = m.Paint(Palette.White.Shade(side > 0f ? 1f : 0.9f), Finish.Airy);
            wing.Triangle(
                wing.Corner(at, Vector3.UnitY), wing.Corner(at + new Vector3(0.12f, 0.03f, 0.34f), Vector3.UnitY),
                wing.Corner(at + new Vector3(0.12f + (side * 0.11f), 0.05f, 0.3f), Vector3.UnitY));
        }
    }
}
