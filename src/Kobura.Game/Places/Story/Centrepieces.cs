/*
 * Holds large showpieces, each a Prop made from a function that draws into a model. A function
 * adds coloured balls, rods, boxes and lathed shapes, then simpler solid shapes, and where needed
 * seats and lamps. Bent and hollow forms go through the helpers at the end: Tube for pipes, Ring
 * and Star for small figures, Skin for surfaces given by a formula. The shapes follow from
 * constants and loop counters without chance, so a prop looks the same each time. Sizes are in
 * metres with Y up, and the visible and solid shapes are separate numbers that must be changed
 * together.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class Centrepieces
{
    /// <summary>
    /// Static fields are set in the order of the text, so this must stay above the props, whose
    /// functions read it. The props index it up to 5, so it needs at least six entries.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Coral, Palette.Teal, Palette.Mustard, Palette.Sky, Palette.Rose, Palette.LeafLight];

    public static readonly Prop Octopus = new(static m =>
    {
        var skin = Palette.Coral;
        m.Paint(skin).Ball(new Vector3(0f, 1.06f, -0.05f), new Vector3(0.62f, 0.66f, 0.58f), 3);
        m.Paint(skin).Ball(new Vector3(0f, 0.42f, 0f), new Vector3(0.5f, 0.4f, 0.48f), 3);
        for (int i = 0; i < 8; i++)
        {
            // The half step turns the arms by 22.5 degrees, so that none points straight ahead
            // under the face.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 8f);
            var arm = new Vector3[9];
            for (int k = 0; k < arm.Length; k++)
            {
                // Nine points lead from 0.3 to 1.18 m outward, while aside bends the arm by up to
                // 7 cm to either side. Adding i to the phase gives each arm a different bend.
                float far = 0.3f + (k * 0.11f), aside = MathF.Sin(k * 0.8f + i) * 0.07f;
                // The arm sinks from 0.34 to 0.13 m at k = 5 and then curls up along a parabola to
                // 0.535 m at k = 8. Both formulas meet at 0.13, so the arm has no step.
                float y = k < 6 ? 0.34f - (k * 0.042f) : 0.13f + ((k - 5) * (k - 5) * 0.045f);
                arm[k] = new Vector3((sin * far) + (cos * aside), y, (cos * far) - (sin * aside));
            }

            Tube(m, skin, arm, 0.17f, 0.06f);
            // Every second arm gets two white bands and a coloured pad on top. The bands are 2 to
            // 3 cm thicker than the arm, which is 0.115 m at point 4, or they would vanish inside
            // it. The pads use colours 1 to 4, because colour 0 is that of the skin.
            if (i % 2 == 0)
            {
                m.Rod(Palette.White, arm[3], arm[4], 0.152f, 12, 0.14f).Rod(Palette.White.Shade(0.94f), arm[4], arm[5], 0.145f, 12, 0.13f);
                m.Paint(Colors[(i / 2) + 1]).Ball(arm[4] + new Vector3(0f, 0.13f, 0f), new Vector3(0.06f, 0.025f, 0.06f), 1);
            }
        }

        // The half axes follow from the head's ellipsoid. The ring lies 0.28 m above its middle,
        // where sqrt(1 - (0.28 / 0.66)²) = 0.906 of the width is left: 0.62 * 0.906 = 0.56 and
        // 0.58 * 0.906 = 0.525. Move or resize the head, and these must be worked out again.
        Ring(m, Palette.White, new Vector3(0f, 1.34f, -0.05f), Vector3.UnitX * 0.56f, Vector3.UnitZ * 0.525f, 0.06f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.White).Ball(new Vector3(side * 0.2f, 1.08f, 0.44f), new Vector3(0.12f, 0.14f, 0.08f), 2);
            // The pupil ends at z = 0.535 and the white of the eye at 0.52; without these 1.5 cm
            // it would be hidden.
            m.Paint(Palette.Navy).Ball(new Vector3(side * 0.18f, 1.06f, 0.505f), new Vector3(0.055f, 0.07f, 0.03f), 2);
            m.Paint(Palette.BlossomDeep).Ball(new Vector3(side * 0.36f, 0.9f, 0.4f), new Vector3(0.07f, 0.045f, 0.04f), 1);
        }

        m.Paint(Palette.Navy).Ball(new Vector3(0f, 0.86f, 0.51f), new Vector3(0.05f, 0.035f, 0.03f), 1);
        m.Rod(Palette.White, new Vector3(0.01f, 0.86f, 0.52f), new Vector3(0.16f, 0.95f, 0.82f), 0.016f, 6).Rod(Palette.Red, new Vector3(0.13f, 0.93f, 0.76f), new Vector3(0.163f, 0.952f, 0.826f), 0.02f, 6);
        // The block is 1.3 m wide and covers the body and the roots of the arms, not their tips at
        // 1.18 m from the middle.
        m.SolidPost(Vector3.Zero, 1.3f, 1.7f, 1.3f);
    });

    public static readonly Prop ReadingBoat = new(static m =>
    {
        const int Along = 16, Round = 10;
        static Vector3 Hull(int i, int k, float wide)
        {
            // z runs from -1 at one end to 1 at the other. part is the share of the full width
            // there: 1 in the middle and 0 at both ends, where the sides meet. Max guards the root
            // against a tiny negative value.
            float z = (i * 2f / Along) - 1f, part = MathF.Sqrt(MathF.Max(0f, 1f - MathF.Pow(MathF.Abs(z), 2.6f)));
            // k sweeps from one rim over the keel to the other, from -1.45 to 1.45 radians.
            var (sin, cos) = MathF.SinCos(((k * 2f / Round) - 1f) * 1.45f);
            // In the middle of the boat the keel lies at 0.06 m and the rim at 0.55 m. The last
            // two terms lift the ends, where the keel reaches 0.42 m. The factor wide shrinks
            // width and length but not height.
            return new Vector3(sin * 0.82f * wide * part, 0.06f + ((1f - cos) * 0.56f) + (z * z * 0.16f) + ((1f - part) * 0.2f * cos), z * 1.75f * wide);
        }

        Skin(m.Paint(Palette.RoofBlue), Along, Round, static (i, k) => Hull(i, k, 1f), new Vector3(0f, 0.75f, 0f), isOutside: true);
        // A second surface, 3 % smaller and 2 cm higher, shows the inside of the hull. The first
        // one is built to be seen from outside, so a single surface would not do for both views.
        Skin(m.Paint(Palette.WoodLight), Along, Round, static (i, k) => Hull(i, k, 0.97f) + new Vector3(0f, 0.02f, 0f), new Vector3(0f, 0.75f, 0f), isOutside: false);
        for (int i = 0; i < Along; i++)
        {
            foreach (int k in (ReadOnlySpan<int>)[0, Round])
            {
                m.Rod(Palette.White, Hull(i, k, 0.99f), Hull(i + 1, k, 0.99f), 0.035f, 6);
            }
        }

        foreach (float z in (ReadOnlySpan<float>)[-0.85f, 0.55f])
        {
            m.Post(Palette.Wood, 0f, 0.34f, z, 1.34f, 0.05f, 0.34f, 0.01f);
            // The two rows are turned half a circle from each other.
            m.Seat(new Vector3(-0.3f, 0.42f, z), z < 0f ? 0f : 180f);
            m.Seat(new Vector3(0.3f, 0.42f, z), z < 0f ? 0f : 180f);
        }

        for (int i = 0; i < 7; i++)
        {
            // Integer division puts the cushions in pairs. The first four lie at z = -1.05 and
            // -0.86; from i = 4 on, 1.5 m is added, which puts the other three at 0.83 and 1.02.
            m.Paint(Colors[i % 6]).Ball(new Vector3(i % 2 == 0 ? -0.22f : 0.24f, 0.34f + (i % 3 * 0.05f), -1.05f + (i / 2 * 0.19f) + (i > 3 ? 1.5f : 0f)), new Vector3(0.22f, 0.11f, 0.19f), 2);
        }

        m.Rod(Palette.WoodDark, new Vector3(0f, 0.1f, 0.9f), new Vector3(0f, 2.75f, 0.9f), 0.035f, 8).Rod(Palette.WoodDark, new Vector3(-0.75f, 2.55f, 0.93f), new Vector3(0.75f, 2.55f, 0.93f), 0.022f, 6);
        // A sail of seven by seven points, 1.5 m wide and from 1.05 to 2.55 m high. The sine makes
        // it bulge forward by 0.2 m at half its height.
        static Vector3 Page(int i, int k, float off) =>
            new((k / 4f) - 0.75f, 1.05f + (i * 0.25f), 0.95f + (0.2f * MathF.Sin(i * MathF.PI / 6f)) + off);
        // Front and back are separate surfaces 6 mm apart. The reference point lies 9 m behind the
        // sail, so all of the sail is on one side of it: "outside" means the front and "inside"
        // the back.
        Skin(m.Paint(Palette.White), 6, 6, static (i, k) => Page(i, k, 0.006f), new Vector3(0f, 1.8f, -9f), isOutside: true);
        Skin(m.Paint(Palette.White), 6, 6, static (i, k) => Page(i, k, 0f), new Vector3(0f, 1.8f, -9f), isOutside: false);
        for (int i = 1; i < 12; i++)
        {
            float bend = 0.95f + (0.2f * MathF.Sin(i * MathF.PI / 12f)), y = 1.05f + (i * 0.125f), end = i is 4 or 8 ? 0.1f : 0.62f;
            var ink = i == 11 ? Palette.Red : Palette.Navy;
            m.Rod(ink, new Vector3(-0.62f, y, bend + 0.008f), new Vector3(end, y, bend + 0.008f), 0.012f, 4).Rod(ink, new Vector3(-0.62f, y, bend - 0.003f), new Vector3(end, y, bend - 0.003f), 0.012f, 4);
        }

        for (int i = 0; i < 10; i++)
        {
            // Five pairs of wave lines, one on each side of the hull. i / 2 moves a pair along the
            // boat in steps of 0.8 m, and i % 3 varies the distance from it.
            float side = i % 2 == 0 ? -1f : 1f, from = -1.9f + (i / 2 * 0.8f), x = side * (1.15f + (i % 3 * 0.17f));
            for (int k = 0; k < 8; k++)
            {
                // The discs lie 12 mm above the ground, since at height 0 they would coincide with
                // the floor and flicker.
                m.Paint(Palette.Sky, Finish.Airy).Disc(new Vector3(x + (MathF.Sin(k * 0.9f) * 0.06f), 0.012f, from + (k * 0.075f)), Vector3.UnitY, 0.05f, 8);
            }
        }

        m.SolidPost(Vector3.Zero, 1.5f, 0.42f, 3.1f);
        // The mast needs its own solid post, because the one for the hull ends at 0.42 m.
        m.SolidPost(new Vector3(0f, 0f, 0.9f), 0.1f, 2.6f, 0.1f);
    });

    public static readonly Prop GreatCamera = new(static m =>
    {
        foreach (var foot in (ReadOnlySpan<Vector3>)[new(-0.75f, 0f, -0.75f), new(0.75f, 0f, -0.75f), new(0f, 0f, 0.95f)])
        {
            // The top of each leg is at 45 % of the foot's distance from the middle, so the three
            // legs lean together.
            m.Rod(Palette.WoodDark, foot, new Vector3(foot.X * 0.45f, 0.98f, foot.Z * 0.45f), 0.045f, 8, 0.06f);
        }

        m.Post(Palette.WoodDark, 0f, 0.95f, 0.1f, 1.1f, 0.08f, 1.9f, 0.02f).Post(Palette.Wood, 0f, 1.03f, -0.55f, 1.25f, 1.2f, 0.5f, 0.03f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            foreach (float y in (ReadOnlySpan<float>)[1.04f, 2.15f])
            {
                m.Post(Palette.Mustard, side * 0.59f, y, -0.55f, 0.12f, 0.09f, 0.54f, 0.01f);
            }
        }

        for (int i = 0; i < 9; i++)
        {
            // Each fold of the bellows is 4.5 cm smaller than the last, and odd folds lose another
            // 9 cm: 1.02, 0.885, 0.93, and so on. The folds are 0.09 m deep but only 0.085 m
            // apart, so no gaps open between them.
            float size = 1.02f - (i * 0.045f) - (i % 2 * 0.09f);
            // Post takes the height of the bottom, so half the size is subtracted to keep all
            // folds centred on 1.62 m, the height of the lens.
            m.Post(i % 2 == 0 ? Palette.Red : Palette.Roof, 0f, 1.62f - (size / 2f), -0.26f + (i * 0.085f), size, size, 0.09f, 0.015f);
        }

        m.Post(Palette.Wood, 0f, 1.2f, 0.58f, 0.84f, 0.84f, 0.14f, 0.03f);
        var lens = new Vector3(0f, 1.62f, 0.62f);
        m.Rod(Palette.Mustard, lens, lens + new Vector3(0f, 0f, 0.3f), 0.27f, 24).Rod(Palette.Mustard.Shade(0.85f), lens + new Vector3(0f, 0f, 0.27f), lens + new Vector3(0f, 0f, 0.34f), 0.31f, 24);
        // The glass sits 5 mm in front of the lens ring's end, and the highlight another 5 mm in
        // front of that, so neither is covered.
        m.Paint(Palette.Navy).Disc(lens + new Vector3(0f, 0f, 0.345f), Vector3.UnitZ, 0.25f, 24);
        m.Paint(Palette.Sky).Disc(lens + new Vector3(-0.09f, 0.1f, 0.35f), Vector3.UnitZ, 0.06f, 14);

        var spring = new Vector3[25];
        for (int i = 0; i < spring.Length; i++)
        {
            // About 60 degrees a step, so 24 steps make four turns. The spring climbs from 2.23 to
            // 2.54 m and ends inside the bird, whose underside is at 2.52 m.
            var (sin, cos) = MathF.SinCos(i * 1.05f);
            spring[i] = new Vector3(0.28f + (cos * 0.05f), 2.23f + (i * 0.013f), -0.55f + (sin * 0.05f));
        }

        Tube(m, Palette.Metal, spring, 0.011f, 0.011f);
        var bird = new Vector3(0.28f, 2.64f, -0.55f);
        m.Paint(Palette.Mustard).Ball(bird, new Vector3(0.13f, 0.12f, 0.15f), 2);
        m.Paint(Palette.Mustard).Ball(bird + new Vector3(0f, 0.15f, 0.06f), 0.095f, 2);
        m.Rod(Palette.Coral, bird + new Vector3(0f, 0.14f, 0.13f), bird + new Vector3(0f, 0.13f, 0.22f), 0.035f, 6, 0.005f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.Navy).Ball(bird + new Vector3(side * 0.05f, 0.18f, 0.135f), 0.015f, 1);
            m.Paint(Palette.Mustard.Shade(0.85f)).Ball(bird + new Vector3(side * 0.12f, 0.01f, -0.02f), new Vector3(0.03f, 0.07f, 0.1f), 1);
        }

        m.Paint(Palette.Navy).Ball(new Vector3(0f, 1.75f, -0.82f), new Vector3(0.5f, 0.45f, 0.2f), 2);
        m.Post(Palette.Navy, 0f, 1.08f, -0.86f, 0.9f, 0.72f, 0.12f, 0.05f).Post(Palette.WoodLight, 0f, 0f, -1.3f, 0.7f, 0.26f, 0.42f, 0.02f);
        m.SolidPost(new Vector3(0f, 0f, 0.05f), 1.3f, 2.2f, 1.9f);
        // Repeats the place and size of the wooden step drawn just above, so that it can be stood
        // on.
        m.SolidPost(new Vector3(0f, 0f, -1.3f), 0.7f, 0.26f, 0.42f);
    });

    /// <summary>The origin is at its back.</summary>
    public static readonly Prop FirstComputer = new(static m =>
    {
        m.Post(Palette.Teal, 0f, 0f, 0.31f, 2.8f, 2.3f, 0.6f, 0.04f).Post(Palette.Cream, 0f, 0.95f, 0.6f, 2.6f, 1.2f, 0.05f, 0.02f).Post(Palette.Teal.Shade(0.8f), 0f, 0f, 0.36f, 2.84f, 0.1f, 0.62f);
        foreach (float x in (ReadOnlySpan<float>)[-0.95f, -0.3f])
        {
            var reel = new Vector3(x, 1.72f, 0.62f);
            m.Rod(Palette.Brick, reel, reel + new Vector3(0f, 0f, 0.05f), 0.27f, 24).Rod(Palette.White, reel, reel + new Vector3(0f, 0f, 0.06f), 0.12f, 18);
            for (int i = 0; i < 3; i++)
            {
                // Adding x turns the two reels by different angles, so they do not look like
                // copies.
                var (sin, cos) = MathF.SinCos((i * MathF.Tau / 3f) + x);
                m.Paint(Palette.Cream).Disc(reel + new Vector3(sin * 0.19f, cos * 0.19f, 0.053f), Vector3.UnitZ, 0.045f, 10);
            }
        }

        var face = new Vector3(0.72f, 1.62f, 0.62f);
        m.Rod(Palette.MetalDark, face, face + new Vector3(0f, 0f, 0.05f), 0.42f, 28);
        m.Paint(Palette.Board, Finish.Glow).Disc(face + new Vector3(0f, 0f, 0.055f), Vector3.UnitZ, 0.36f, 28);
        for (int i = -4; i <= 4; i++)
        {
            // The parabola draws a smile: the middle dot is 0.14 m below the centre of the screen
            // and the outer ones 0.052 m.
            m.Paint(Palette.LeafLight, Finish.Glow).Disc(face + new Vector3(i * 0.045f, -0.14f + (i * i * 0.0055f), 0.06f), Vector3.UnitZ, 0.024f, 8);
        }

        foreach (float side in (ReadOnlySpan<float>)[-0.13f, 0.13f])
        {
            m.Paint(Palette.LeafLight, Finish.Glow).Disc(face + new Vector3(side, 0.08f, 0.06f), Vector3.UnitZ, 0.045f, 10);
        }

        for (int i = 0; i < 24; i++)
        {
            // Two rows of twelve lamps. i * 7 % 5 is below 2 for i % 5 equal to 0 or 3, so ten of
            // the 24 glow, in a pattern that looks irregular but is fixed.
            m.Paint(i * 7 % 5 < 2 ? Colors[i % 6] : Palette.MetalDark, i * 7 % 5 < 2 ? Finish.Glow : Finish.Matte).Post(new Vector3(-1.2f + (i % 12 * 0.105f), 1.05f + (i / 12 * 0.13f), 0.63f), 0.06f, 0.06f, 0.02f, 0.008f);
        }

        m.Post(Palette.Cream, 0f, 0.68f, 0.78f, 2.3f, 0.09f, 0.36f, 0.02f);
        for (int i = 0; i < 42; i++)
        {
            // Three rows of fourteen keys; one in nine is coral, beginning with the fifth.
            m.Post(i % 9 == 4 ? Palette.Coral : Palette.Navy, -1f + (i % 14 * 0.1f), 0.77f, 0.69f + (i / 14 * 0.09f), 0.07f, 0.025f, 0.06f, 0.008f);
        }

        m.Post(Palette.Navy, 0.8f, 0.76f, 0.78f, 0.52f, 0.12f, 0.26f, 0.02f);
        Vector3 last = new(0f, 0.82f, 0.9f);
        for (int i = 1; i <= 22; i++)
        {
            float along = i * 0.13f, aside = MathF.Sin(MathF.Max(0, i - 7) * 0.42f) * 0.28f;
            // The paper first falls in six steps from the printer to 0.016 m above the floor. From
            // i = 7 it runs forward to z = 3.11, swinging sideways by up to 0.28 m. The sine of i
            // * 1.57 is near 0 for even and near 1 for odd i, which raises every second fold by 3
            // cm.
            var next = i < 7 ? new Vector3(0f, 0.82f - (i * 0.134f), 0.98f + (i * 0.012f)) : new Vector3(aside, 0.016f + (0.03f * MathF.Abs(MathF.Sin(i * 1.57f))), 0.25f + along);
            var step = next - last;
            var paper = m.Paint(i % 2 == 0 ? Palette.White : Color.FromHex("#D9EFD2"), Finish.Airy);
            // The strip is 0.4 m wide from x = 0.6, so its middle lies at 0.8 like that of the
            // printer. The second sheet swaps the two edges and so faces the other way; together
            // they show the paper from both sides.
            paper.Sheet(last + new Vector3(0.6f, 0f, 0f), step, Vector3.UnitX * 0.4f);
            paper.Sheet(last + new Vector3(0.6f, 0f, 0f), Vector3.UnitX * 0.4f, step);
            last = next;
        }

        // Covers the cabinet and the desk, from z = 0 to 0.96. The paper on the floor lies outside
        // it.
        m.SolidPost(new Vector3(0f, 0f, 0.48f), 2.8f, 2.3f, 0.96f);
    });

    public static readonly Prop DanceDragon = new(static m =>
    {
        m.Rod(Palette.WoodDark, new Vector3(0f, 0f, 0f), new Vector3(0f, 1f, 0f), 0.05f, 8).Post(Palette.WoodDark, 0f, 0f, 0f, 0.7f, 0.06f, 0.7f, 0.02f);
        var head = new Vector3(0f, 1.3f, 0.05f);
        m.Paint(Palette.Leaf).Ball(head, new Vector3(0.42f, 0.36f, 0.42f), 3);
        // Snout, jaw and eyes are placed relative to head, so moving that one point moves the
        // whole face. The neck has its own numbers.
        m.Paint(Palette.LeafLight).Ball(head + new Vector3(0f, -0.06f, 0.36f), new Vector3(0.32f, 0.19f, 0.3f), 3);
        m.Paint(Palette.Coral).Ball(head + new Vector3(0f, -0.2f, 0.34f), new Vector3(0.27f, 0.08f, 0.28f), 2);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.White).Ball(head + new Vector3(side * 0.2f, 0.24f, 0.24f), 0.13f, 2);
            m.Paint(Palette.Navy).Ball(head + new Vector3(side * 0.19f, 0.25f, 0.35f), 0.055f, 2);
            m.Paint(Palette.Navy).Ball(head + new Vector3(side * 0.1f, 0.05f, 0.62f), 0.03f, 1);
            m.Rod(Palette.Mustard, head + new Vector3(side * 0.2f, 0.28f, -0.1f), head + new Vector3(side * 0.36f, 0.66f, -0.25f), 0.07f, 8, 0.015f);
            m.Rod(Palette.Mustard, head + new Vector3(side * 0.24f, -0.08f, 0.5f), head + new Vector3(side * 0.6f, 0.08f, 0.62f), 0.022f, 6, 0.006f);
            m.Paint(Palette.Red).Ball(head + new Vector3(side * 0.42f, 0f, -0.08f), new Vector3(0.05f, 0.26f, 0.16f), 2);
        }

        var body = new Vector3[34];
        for (int i = 0; i < body.Length; i++)
        {
            float part = i / 33f;
            // The first eight points climb from 1.3 m behind the head to 2.42 m. The others run
            // 3.25 m sideways at about 2.55 m, overhead, with a slow wave in depth and a smaller
            // one in height.
            body[i] = i < 8 ? new Vector3(i * 0.055f, 1.3f + (i * 0.16f), -0.2f - (MathF.Sin(i * 0.45f) * 0.16f))
                : new Vector3(0.44f + ((i - 8) * 0.13f), 2.55f + (0.1f * MathF.Sin(part * 15f)), -0.2f + (0.32f * MathF.Sin((i - 8) * 0.36f)));
        }

        for (int i = 0; i + 1 < body.Length; i++)
        {
            // Constant up to segment 23, then 1.8 cm thinner per segment, down to 0.068 m at the
            // last one, i = 32. From i = 36 the radius would be negative, so a longer body needs a
            // gentler taper.
            float thick = i < 24 ? 0.23f : 0.23f - ((i - 23) * 0.018f);
            // Three green segments and a yellow one take turns. i / 4 is the same for the whole
            // group, so its green segments share one shade.
            m.Rod(i % 4 == 3 ? Palette.Mustard : Palette.Leaf.Vary(i / 4, 0.06f), body[i], body[i + 1], thick, 12, thick - 0.008f);
            // The ball has the radius at which the rod ends and closes the wedge where two rods
            // meet at an angle.
            m.Paint(i % 4 == 3 ? Palette.Mustard : Palette.Leaf.Vary(i / 4, 0.06f)).Ball(body[i + 1], thick - 0.008f, 1);
            if (i > 7 && i % 2 == 0)
            {
                m.Rod(Palette.Red, body[i] + new Vector3(0f, thick * 0.8f, 0f), body[i] + new Vector3(0.03f, thick + 0.13f, 0f), 0.07f, 5, 0.01f);
            }

            // True for i = 11, 19 and 27: three cords that hold the body from 3.18 m.
            if (i > 8 && i % 8 == 3)
            {
                m.Rod(Palette.Cream, body[i], new Vector3(body[i].X, 3.18f, body[i].Z), 0.01f, 4);
            }
        }

        // Solid up to 1.8 m and only around the stand and head, so people can pass under the body.
        m.SolidPost(new Vector3(0f, 0f, 0.1f), 0.9f, 1.8f, 1f);
    });

    public static readonly Prop Moon = new(static m =>
    {
        const int Steps = 28;
        Color pale = Color.FromHex("#FFEFC2"), rim = Color.FromHex("#FBD987");
        static Vector3 On(int i, bool isRim, float z)
        {
            // The outline spans 4.3 radians, about 246 degrees, from -2.65 to 1.65. The 0.5 tilts
            // the crescent, so its thickest part is at the lower left.
            var (sin, cos) = MathF.SinCos((i * 4.3f / Steps) - 2.15f - 0.5f);
            // The thickness grows from 0.04 at the tips to 0.54 in the middle. Max is needed at
            // the last step: MathF.Sin(MathF.PI) is slightly below zero, and Pow with an exponent
            // of 0.8 would turn that into NaN.
            float wide = 0.04f + (0.5f * MathF.Pow(MathF.Max(0f, MathF.Sin(i * MathF.PI / Steps)), 0.8f));
            return new Vector3(sin, -cos, 0f) * (isRim ? 1f : 1f - wide) + new Vector3(0f, 1.16f, z);
        }

        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var face = m.Paint(pale);
            for (int i = 0; i < Steps; i++)
            {
                // a and b lie on the outer edge, c and d on the inner one, in an order that goes
                // round the quad. Crossing them would fold it.
                Vector3 a = On(i, true, side * 0.09f), b = On(i + 1, true, side * 0.09f), c = On(i + 1, false, side * 0.09f), d = On(i, false, side * 0.09f);
                var n = Vector3.UnitZ * side;
                face.Quad(face.Corner(a, n, pale), face.Corner(b, n, pale), face.Corner(c, n, pale), face.Corner(d, n, pale));
                m.Rod(rim, a, b, 0.03f, 6).Rod(rim, d, c, 0.03f, 6);
            }
        }

        foreach (bool isRim in (ReadOnlySpan<bool>)[true, false])
        {
            // With one column, k is 0 or 1 and spans the thickness from -0.09 to 0.09. The outer
            // wall must be seen from outside and the inner wall from within the curve, hence isRim
            // as the direction.
            Skin(m.Paint(rim), Steps, 1, (i, k) => On(i, isRim, (k * 0.18f) - 0.09f), new Vector3(0f, 1.16f, 0f), isOutside: isRim);
        }

        // Two arcs of nine beads with raised ends: a closed eye at the top and a smile below it.
        for (int i = -4; i <= 4; i++)
        {
            m.Paint(Palette.Navy).Ball(new Vector3(-0.62f + (i * 0.026f), 1.02f + (i * i * 0.003f), 0.095f), 0.016f, 0);
            m.Paint(Palette.Navy).Ball(new Vector3(-0.42f + (i * 0.02f), 0.66f + (i * i * 0.0035f), 0.095f), 0.014f, 0);
        }

        m.Paint(Palette.Rose).Disc(new Vector3(-0.68f, 0.83f, 0.094f), Vector3.UnitZ, 0.075f, 16);
        m.Paint(Palette.Sky).Ball(new Vector3(0.12f, 0.68f, 0f), new Vector3(0.32f, 0.07f, 0.2f), 2);
        foreach (int at in (ReadOnlySpan<int>)[3, Steps - 3])
        {
            var top = On(at, true, 0f);
            // The cords start on the outer edge three steps from either tip and go straight up to
            // 3.18 m.
            m.Rod(Palette.Cream, top, new Vector3(top.X, 3.18f, 0f), 0.014f, 5);
        }

        for (int i = 0; i < 9; i++)
        {
            // i * 5 % 4 equals i % 4, so the stars hang at 2.5, 2.3, 2.1 and 1.9 m in turn,
            // alternately behind and in front of the moon.
            var at = new Vector3(-1.2f + (i * 0.3f), 2.5f - (i * 5 % 4 * 0.2f), i % 2 == 0 ? -0.3f : 0.25f);
            m.Rod(Palette.Cream, at, new Vector3(at.X, 3.18f, at.Z), 0.006f, 3);
            Star(m, i % 3 == 0 ? Palette.White : Palette.Lamp, at, 0.11f + (i % 3 * 0.02f));
        }

        m.Seat(new Vector3(0.12f, 0.72f, 0.08f));
        m.SolidPost(Vector3.Zero, 1.7f, 0.66f, 0.35f);
        m.Lamps.Add(new LampSpot(new Vector3(0f, 1.2f, 0.7f), Palette.NightLight, 3.4f, 1.6f, IsNightOnly: true));
    });

    /// <summary>The origin is the middle of its body.</summary>
    public static readonly Prop Whale = new(static m =>
    {
        var skin = Palette.RoofBlue;
        m.Paint(skin).Ball(Vector3.Zero, new Vector3(1f, 0.78f, 2.1f), 3);
        // A slightly smaller ellipsoid set 0.14 m lower. It comes out 6 cm below the skin, at
        // -0.84 against -0.78 m, and stays hidden inside the body at the top.
        m.Paint(Palette.Cream).Ball(new Vector3(0f, -0.14f, 0.12f), new Vector3(0.93f, 0.7f, 1.96f), 3);
        for (int i = 0; i < 5; i++)
        {
            float x = (i - 2) * 0.26f;
            for (int k = 0; k < 8; k++)
            {
                // Each of the five grooves is a chain of eight rods whose ends lie on the belly,
                // so it follows the curve.
                m.Rod(Palette.Stone, Belly(x, 0.1f + (k * 0.2f)), Belly(x, 0.3f + (k * 0.2f)), 0.022f, 5);
            }
        }

        var tail = new Vector3[9];
        for (int i = 0; i < tail.Length; i++)
        {
            // The tail swings further sideways the nearer it comes to its end, and rises by the
            // square of i from 0.05 to 0.95 m.
            tail[i] = new Vector3(0.05f * i * MathF.Sin(i * 0.5f), 0.05f + (0.014f * i * i), -1.35f - (i * 0.26f));
        }

        Tube(m, skin, tail, 0.6f, 0.13f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // The flukes hang on the last point of the tail, so index 8 must change with the
            // length of the array.
            m.Paint(skin).Ball(tail[8] + new Vector3(side * 0.45f, 0.05f, -0.2f), new Vector3(0.55f, 0.07f, 0.27f), 2);
            m.Paint(skin.Shade(0.92f)).Ball(new Vector3(side * 1.3f, -0.35f, 0.45f), new Vector3(0.55f, 0.07f, 0.26f), 2);
            m.Paint(Palette.White).Ball(new Vector3(side * 0.78f, 0.12f, 1.26f), new Vector3(0.08f, 0.13f, 0.13f), 2);
            m.Paint(Palette.Navy).Ball(new Vector3(side * 0.83f, 0.12f, 1.3f), new Vector3(0.06f, 0.08f, 0.08f), 2);
            foreach (float z in (ReadOnlySpan<float>)[-1.2f, 1f])
            {
                m.Rod(Palette.Cream, new Vector3(side * 0.4f, 0.4f, z), new Vector3(side * 0.7f, 1.25f, z), 0.012f, 4);
            }
        }

        foreach (var (x, z, i) in (ReadOnlySpan<(float, float, int)>)[(0.72f, -0.5f, 0), (-0.74f, 0.3f, 2), (-0.6f, -1.05f, 4), (0.5f, 0.6f, 5)])
        {
            // The height of the skin at x and z, from the body's ellipsoid; 4.41 is 2.1². For the
            // first spot that is 0.78 * sqrt(0.425) = 0.51 m. A spot outside the body's outline
            // would give NaN. The factor 0.95 below sinks the cushions a little into the skin.
            float y = 0.78f * MathF.Sqrt(1f - (x * x) - (z * z / 4.41f));
            m.Paint(Colors[i]).Ball(new Vector3(x, y, z) * 0.95f, new Vector3(0.17f, 0.13f, 0.2f), 2);
        }

        for (int i = 0; i < 11; i++)
        {
            // The chain of lamps sags from -0.9 m at the ends to -1.02 m in the middle. The wires
            // go up far enough to end inside the body.
            var at = new Vector3(i % 2 == 0 ? 0.02f : -0.02f, -0.9f - (0.12f * MathF.Sin(i * MathF.PI / 10f)), -1.1f + (i * 0.24f));
            m.Paint(Palette.Lamp, Finish.Glow).Ball(at, 0.055f, 1);
            m.Rod(Palette.MetalDark, at + new Vector3(0f, 0.05f, 0f), at + new Vector3(0f, 0.4f, 0f), 0.008f, 4);
        }

        m.Lamps.Add(new LampSpot(new Vector3(0f, -1.6f, 0f), Palette.NightLight, 8.5f, 2.2f, IsNightOnly: true));

        static Vector3 Belly(float x, float z)
        {
            // The belly's ellipsoid again, with 0.86 for 0.93² and 3.84 for 1.96², and z measured
            // from its middle. The outer grooves run past the edge: x = 0.52 and z = 1.7 give
            // -0.07, which Max turns into 0, so the groove ends at the height of the middle
            // instead of in NaN.
            float part = 1f - (x * x / 0.86f) - (z * z / 3.84f);
            return new Vector3(x, -0.14f - (0.7f * MathF.Sqrt(MathF.Max(0f, part))), 0.12f + z);
        }
    });

    public static readonly Prop TeaPot = new(static m =>
    {
        // The profile is a list of radius and height. It climbs the outside to the rim at 1.14 m,
        // turns inward and ends on the axis at 1 m, which closes the pot with a sunken top.
        m.Paint(Palette.Rose).Lathe(Vector3.Zero,
            [new(0.42f, 0f), new(0.46f, 0.06f), new(0.68f, 0.3f), new(0.76f, 0.62f), new(0.66f, 0.95f), new(0.42f, 1.14f), new(0.4f, 1.14f), new(0.38f, 1.02f), new(0f, 1f)], 28);
        // The band follows the wall 1 to 2 cm further out; at 0.62 m its radius is 0.77 against
        // 0.76.
        m.Paint(Palette.Cream).Lathe(new Vector3(0f, 0.56f, 0f), [new(0.762f, 0f), new(0.77f, 0.06f), new(0.752f, 0.14f)], 28);
        Tube(m, Palette.Rose, [new(0.6f, 0.4f, 0f), new(0.82f, 0.5f, 0f), new(0.96f, 0.72f, 0f), new(1.04f, 0.96f, 0f), new(1.2f, 1.1f, 0f)], 0.17f, 0.08f);
        Tube(m, Palette.Rose, [new(-0.62f, 0.88f, 0f), new(-0.9f, 0.96f, 0f), new(-1.06f, 0.8f, 0f), new(-1.04f, 0.54f, 0f), new(-0.88f, 0.36f, 0f), new(-0.66f, 0.34f, 0f)], 0.06f, 0.06f);

        m.Paint(Palette.Rose).Ball(new Vector3(-0.35f, 0.3f, 0.86f), new Vector3(0.4f, 0.32f, 0.1f), 2);
        m.Paint(Palette.Mustard).Ball(new Vector3(-0.35f, 0.32f, 1f), 0.08f, 2);
        foreach (float x in (ReadOnlySpan<float>)[0.24f, 0.48f])
        {
            m.Rod(Palette.Wood, new Vector3(x, 0f, 1f), new Vector3(x, 1.3f, 0.42f), 0.02f, 6);
        }

        for (int i = 1; i < 8; i++)
        {
            // The rungs lie on the rails: these move back 0.446 m per metre of height, and 0.069 /
            // 0.155 is the same slope. Rung 4 is at y = 0.62 and z = 0.724.
            m.Rod(Palette.WoodLight, new Vector3(0.24f, i * 0.155f, 1f - (i * 0.069f)), new Vector3(0.48f, i * 0.155f, 1f - (i * 0.069f)), 0.016f, 6);
        }

        m.Paint(Palette.Sky).Ball(new Vector3(0f, 1.06f, 0f), new Vector3(0.38f, 0.13f, 0.38f), 2);
        m.Paint(Palette.White).Ball(new Vector3(-0.14f, 1.2f, -0.1f), new Vector3(0.2f, 0.09f, 0.14f), 2);
        m.SolidPost(Vector3.Zero, 1.4f, 1.2f, 1.4f);
    });

    public static readonly Prop PaperDog = new(static m =>
    {
        var fur = Palette.WoodLight;
        m.Paint(fur).Ball(new Vector3(0f, 0.42f, -0.35f), new Vector3(0.55f, 0.44f, 0.78f), 3);
        m.Paint(Palette.Clay).Ball(new Vector3(0.18f, 0.56f, -0.45f), new Vector3(0.4f, 0.33f, 0.42f), 3);
        m.Paint(fur).Ball(new Vector3(0.05f, 0.42f, 0.62f), new Vector3(0.42f, 0.36f, 0.38f), 3);
        m.Paint(Palette.Cream).Ball(new Vector3(0.05f, 0.27f, 0.92f), new Vector3(0.26f, 0.18f, 0.26f), 2);
        m.Paint(Palette.Navy).Ball(new Vector3(0.05f, 0.38f, 1.14f), new Vector3(0.09f, 0.06f, 0.05f), 2);
        Tube(m, fur, [new(-0.2f, 0.3f, -1f), new(-0.5f, 0.16f, -1.05f), new(-0.74f, 0.13f, -0.8f), new(-0.82f, 0.13f, -0.5f)], 0.12f, 0.07f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.Clay).Ball(new Vector3(0.05f + (side * 0.42f), 0.42f, 0.58f), new Vector3(0.1f, 0.3f, 0.19f), 2);
            m.Paint(fur).Ball(new Vector3(side * 0.42f, 0.12f, 0.5f), new Vector3(0.15f, 0.13f, 0.44f), 2);
            for (int i = -2; i <= 2; i++)
            {
                // Five beads form a closed, arched eye, highest in the middle. side * i is
                // positive toward the ear on either side, so the outer beads move back along the
                // round head.
                m.Paint(Palette.Navy).Ball(new Vector3(0.05f + (side * 0.17f) + (i * 0.028f), 0.5f - (i * i * 0.007f), 0.94f - (side * i * 0.012f)), 0.018f, 0);
            }
        }

        m.Paint(Palette.Navy).Lathe(new Vector3(0.05f, 0.73f, 0.56f), [new(0.27f, 0f), new(0.27f, 0.1f), new(0.36f, 0.2f), new(0.3f, 0.25f), new(0f, 0.27f)], 20);
        m.Paint(Palette.Mustard).Disc(new Vector3(0.05f, 0.84f, 0.84f), Vector3.UnitZ, 0.05f, 10);
        m.Paint(Palette.Navy.Shade(0.8f)).Ball(new Vector3(0.05f, 0.73f, 0.8f), new Vector3(0.24f, 0.025f, 0.15f), 2);
        m.Paint(Palette.Red).Lathe(new Vector3(0.85f, 0f, 0.8f), [new(0.2f, 0f), new(0.17f, 0.12f), new(0.14f, 0.12f), new(0.13f, 0.06f), new(0f, 0.06f)], 18);
        m.Paint(Palette.Cream).Ball(new Vector3(0.85f, 0.1f, 0.8f), new Vector3(0.11f, 0.03f, 0.03f), 1);
        // Covers the dog alone; the bowl at x = 0.85 lies beyond its edge at 0.6.
        m.SolidPost(new Vector3(0f, 0f, 0f), 1.2f, 0.85f, 2.2f);
    });

    public static readonly Prop GiantsWashing = new(static m =>
    {
        // The line hangs in a parabola: 2.95 m at x = ±2.5, since 6.25 is 2.5², and 2.75 m in the
        // middle.
        Vector3 On(float x) => new(x, 2.95f - (0.2f * (1f - (x * x / 6.25f))), 0f);
        for (int i = 0; i < 10; i++)
        {
            m.Rod(Palette.Cream, On(-2.5f + (i * 0.5f)), On(-2f + (i * 0.5f)), 0.014f, 5);
        }

        for (int i = 0; i < 8; i++)
        {
            float x = -1.5f + (i * 0.18f);
            var cloth = i % 2 == 0 ? Palette.Sky : Palette.White;
            // The strips are 1 mm wider than their spacing, so that no light shows between them.
            m.Post(cloth, x, 2.1f, 0f, 0.181f, 0.66f, 0.09f);
            // Strips 3 and 4 have no lower part, which leaves the gap between the trouser legs.
            // The legs overlap the upper part by 1 cm and move 5 cm outward.
            if (i is not (3 or 4))
            {
                m.Post(cloth, x + (i < 4 ? -0.05f : 0.05f), 1.08f, 0f, 0.181f, 1.03f, 0.08f);
            }
        }

        m.Post(Palette.Navy, -0.87f, 2.7f, 0f, 1.48f, 0.1f, 0.1f, 0.02f).Post(Palette.Mustard, -1.46f, 1.4f, 0.045f, 0.24f, 0.26f, 0.02f, 0.01f);

        for (int i = 0; i < 6; i++)
        {
            m.Post(i % 2 == 0 ? Palette.Red : Palette.Cream, 0.42f, 2.6f - (i * 0.17f), 0f, 0.34f, 0.17f, 0.12f, 0.01f);
        }

        m.Post(Palette.Red, 0.55f, 1.5f, 0f, 0.62f, 0.26f, 0.13f, 0.06f);
        m.Post(Palette.Mustard, 1.5f, 1.72f, 0f, 0.98f, 1f, 0.02f, 0.005f);
        for (int i = 0; i < 9; i++)
        {
            // Three rows of three dots. They are 1 cm thicker than the cloth and so show on both
            // of its sides.
            m.Post(Palette.White, 1.16f + (i % 3 * 0.34f), 1.84f + (i / 3 * 0.3f), 0f, 0.13f, 0.13f, 0.03f, 0.005f);
        }

        // One peg for each upper corner of the trousers and the cloth, and one for the sock. They
        // follow the positions of the washing above.
        foreach (float x in (ReadOnlySpan<float>)[-1.5f, -0.25f, 0.42f, 1.08f, 1.92f])
        {
            m.Post(Palette.WoodLight, x, 2.7f, 0f, 0.05f, 0.2f, 0.12f, 0.01f);
        }

        m.Paint(Palette.Teal).Lathe(new Vector3(-1f, 0f, 0f), [new(0.3f, 0f), new(0.4f, 0.26f), new(0.37f, 0.26f), new(0.33f, 0.16f), new(0f, 0.16f)], 20);
        m.Paint(Palette.Sky, Finish.Airy).Disc(new Vector3(0.5f, 0.012f, 0.05f), Vector3.UnitY, 0.26f, 18);
        m.Paint(Palette.Sky, Finish.Airy).Disc(new Vector3(0.74f, 0.012f, 0.16f), Vector3.UnitY, 0.12f, 14);
        m.SolidPost(new Vector3(-1f, 0f, 0f), 0.7f, 0.26f, 0.7f);
        // Just the trousers are solid among the washing, from 1.08 m up; sock and cloth hang free.
        m.Solid(new Vector3(-1.65f, 1.08f, -0.08f), new Vector3(-0.1f, 2.8f, 0.08f));
    });

    public static readonly Prop DoorWheel = new(static m =>
    {
        const int Fields = 8;
        var middle = new Vector3(0f, 1.32f, 0f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Rod(Palette.WoodDark, new Vector3(side * 0.75f, 0f, -0.16f), middle + new Vector3(0f, 0f, -0.16f), 0.055f, 8);
        }

        m.Post(Palette.WoodDark, 0f, 0f, -0.16f, 1.8f, 0.08f, 0.7f, 0.02f);
        m.Rod(Palette.Wood, middle - new Vector3(0f, 0f, 0.05f), middle + new Vector3(0f, 0f, 0.05f), 1f, 40);
        // One word per field, starting at the top. The number of words must match Fields, or the
        // loop runs past the end or leaves words out.
        ReadOnlySpan<string> words = ["HATS", "SWORDS", "GLITTER", "AGAIN", "HATS", "TEA", "GLITTER", "HOME"];
        for (int i = 0; i < Fields; i++)
        {
            // Gives the colours 0, 1, 2, 3, 1, 2, 3, 4, so no two neighbours are alike, not even
            // the last and the first.
            var field = m.Paint(Colors[i % 4 + (i / 4)]);
            float from = i * MathF.Tau / Fields;
            // A fan: the wheel's middle and six points on the arc make five triangles. It lies 6
            // mm in front of the wood, and the words another 6 mm in front of it.
            int heart = field.Corner(middle + new Vector3(0f, 0f, 0.056f), Vector3.UnitZ), last = 0;
            for (int k = 0; k <= 5; k++)
            {
                var (sin, cos) = MathF.SinCos(from + (k * MathF.Tau / Fields / 5f));
                int next = field.Corner(middle + new Vector3(sin * 0.92f, cos * 0.92f, 0.056f), Vector3.UnitZ);
                // The first point has no predecessor; until then last holds a placeholder that is
                // not drawn.
                if (k > 0)
                {
                    field.Triangle(heart, last, next);
                }

                last = next;
            }

            // Half a field further on, so that word and peg are in the middle of the field.
            var (aside, up) = MathF.SinCos(from + (MathF.PI / Fields));
            Lettering.Write(m, words[i], middle + new Vector3(aside * 0.62f, up * 0.66f, 0.062f), 0.1f, Palette.Navy);
            m.Rod(Palette.Cream, middle + new Vector3(aside * 0.96f, up * 0.96f, 0.04f), middle + new Vector3(aside * 0.96f, up * 0.96f, 0.14f), 0.022f, 6);
        }

        // The pointer is a cone with its tip down at 2.26 m, just inside the upper edge of the
        // wheel at 2.32 m.
        m.Rod(Palette.Mustard, middle, middle + new Vector3(0f, 0f, 0.14f), 0.12f, 18).Rod(Palette.Red, new Vector3(0f, 2.52f, 0.12f), new Vector3(0f, 2.26f, 0.12f), 0.09f, 4, 0.01f).Post(Palette.WoodDark, 0f, 2.3f, -0.05f, 0.09f, 0.26f, 0.3f, 0.01f);
        m.SolidPost(new Vector3(0f, 0f, -0.05f), 1.9f, 2.4f, 0.5f);
    });

    public static readonly Prop Submarine = new(static m =>
    {
        m.Paint(Palette.Mustard).Ball(new Vector3(0f, 0.72f, 0f), new Vector3(1.65f, 0.66f, 0.62f), 3);
        // Nearly the same hull, 12 cm lower and a little narrower, so its colour shows just along
        // the bottom.
        m.Paint(Palette.Coral).Ball(new Vector3(0f, 0.6f, 0f), new Vector3(1.6f, 0.6f, 0.595f), 3);
        m.Paint(Palette.Mustard).Lathe(new Vector3(0.1f, 1.28f, 0f), [new(0.42f, 0f), new(0.38f, 0.42f), new(0.41f, 0.44f), new(0.41f, 0.5f), new(0.34f, 0.5f), new(0.32f, 0.3f), new(0f, 0.3f)], 22);
        Tube(m, Palette.White, [new(0.25f, 1.5f, 0f), new(0.25f, 2.3f, 0f), new(0.28f, 2.42f, 0.04f), new(0.3f, 2.46f, 0.2f)], 0.06f, 0.07f);
        m.Paint(Palette.Navy).Disc(new Vector3(0.303f, 2.463f, 0.245f), Vector3.UnitZ, 0.058f, 12);
        for (int i = -1; i <= 1; i++)
        {
            // The hull is narrower away from its middle, so the outer portholes sit 7 cm further
            // in. With one depth for all they would float or sink in.
            float z = 0.6f - (MathF.Abs(i) * 0.07f);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                m.Rod(Palette.White, new Vector3(i * 0.62f, 0.86f, side * (z - 0.1f)), new Vector3(i * 0.62f, 0.86f, side * (z + 0.03f)), 0.21f, 20);
                m.Paint(Palette.Sky).Disc(new Vector3(i * 0.62f, 0.86f, side * (z + 0.035f)), Vector3.UnitZ * side, 0.16f, 20);
                m.Paint(Palette.White).Disc(new Vector3((i * 0.62f) - 0.05f, 0.92f, side * (z + 0.04f)), Vector3.UnitZ * side, 0.03f, 8);
            }
        }

        m.Rod(Palette.MetalDark, new Vector3(-1.6f, 0.7f, 0f), new Vector3(-1.86f, 0.7f, 0f), 0.05f, 8);
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos((i * MathF.PI / 2f) + 0.5f);
            // The balls are stretched along the axes and not turned. Sine and cosine divide the
            // length between Y and Z to suggest the direction of a blade: the first has radii of
            // 0.13 and 0.18 m.
            m.Paint(Palette.Teal).Ball(new Vector3(-1.82f, 0.7f + (sin * 0.22f), cos * 0.22f), new Vector3(0.035f, 0.07f + (0.13f * MathF.Abs(sin)), 0.07f + (0.13f * MathF.Abs(cos))), 2);
        }

        foreach (float x in (ReadOnlySpan<float>)[-0.8f, 0.8f])
        {
            m.Post(Palette.WoodDark, x, 0f, 0f, 0.16f, 0.3f, 1f, 0.02f);
        }

        m.SolidPost(Vector3.Zero, 3.1f, 1.3f, 1.1f);
        // The tower needs its own solid post, since the one for the hull ends at 1.3 m.
        m.SolidPost(new Vector3(0.1f, 1.2f, 0f), 0.8f, 0.6f, 0.8f);
    });

    public static readonly Prop PopUpBook = new(static m =>
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // Each cover leaves the spine at about 20 degrees toward the front, so the book stands
            // open. The page's vector (1.06, 0.388) keeps the same angle.
            m.Paint(Palette.Brick).Plate(new Vector3(0f, 0f, 0f), new Vector3(side * 1.15f, 0f, 0.42f), new Vector3(0f, 1.75f, 0f), new Vector3(0f, 0f, -0.05f));
            m.Paint(Palette.White).Plate(new Vector3(side * 0.02f, 0.06f, 0.02f), new Vector3(side * 1.06f, 0f, 0.388f), new Vector3(0f, 1.62f, 0f), new Vector3(0f, 0f, 0.05f));
            for (int i = 0; i < 4; i++)
            {
                // z grows by 0.073 for each 0.2 in x, the slope of the page, so the clouds keep
                // their distance from it.
                m.Paint(Palette.Sky.Vary(i, 0.05f)).Ball(new Vector3(side * (0.3f + (i * 0.2f)), 1.45f - (i % 2 * 0.12f), 0.2f + (i * 0.073f)), new Vector3(0.14f, 0.06f, 0.03f), 1);
            }
        }

        for (int i = 0; i < 7; i++)
        {
            // The trees stand in a shallow arc, 0.42 m from the spine in the middle and 0.57 m at
            // the ends.
            float x = -0.72f + (i * 0.24f), z = 0.42f + (MathF.Abs(i - 3) * 0.05f);
            m.Rod(Palette.Bark, new Vector3(x, 0.02f, z), new Vector3(x, 0.4f, z), 0.025f, 6);
            m.Rod(i % 2 == 0 ? Palette.Leaf : Palette.LeafDeep, new Vector3(x, 0.28f, z), new Vector3(x, 0.82f + (i % 2 * 0.1f), z), 0.15f, 7, 0.01f);
        }

        foreach (var (x, high) in (ReadOnlySpan<(float, float)>)[(-0.24f, 1.15f), (0f, 1.38f), (0.24f, 1.1f)])
        {
            // The wall starts at 0.05 m, so 0.05 is taken off its height and it ends exactly where
            // the roof begins.
            m.Post(Palette.Stone, x, 0.05f, 0.26f, 0.2f, high - 0.05f, 0.1f, 0.01f).Rod(Palette.Coral, new Vector3(x, high, 0.26f), new Vector3(x, high + 0.24f, 0.26f), 0.14f, 8, 0.01f).Post(Palette.Navy, x, high - 0.25f, 0.315f, 0.06f, 0.12f, 0.01f, 0.004f);
        }

        Tube(m, Palette.Red, [new(-0.5f, 0.16f, 0.72f), new(-0.25f, 0.34f, 0.72f), new(0f, 0.16f, 0.74f), new(0.22f, 0.32f, 0.74f), new(0.42f, 0.5f, 0.76f)], 0.05f, 0.09f);
        m.Paint(Palette.Red).Ball(new Vector3(0.5f, 0.54f, 0.78f), new Vector3(0.14f, 0.09f, 0.09f), 2);
        m.Paint(Palette.White).Ball(new Vector3(0.47f, 0.62f, 0.84f), 0.03f, 1);
        m.Post(Palette.LeafLight, 0f, 0f, 0.5f, 1.9f, 0.05f, 0.75f, 0.02f);
        m.SolidPost(new Vector3(0f, 0f, 0.36f), 2.2f, 1.7f, 0.95f);
    });

    public static readonly Prop Gramophone = new(static m =>
    {
        m.Post(Palette.WoodDark, 0f, 0f, 0f, 1.1f, 0.1f, 1.1f, 0.02f).Post(Palette.Wood, 0f, 0.1f, 0f, 1f, 0.62f, 1f, 0.03f).Post(Palette.WoodDark, 0f, 0.72f, 0f, 1.1f, 0.07f, 1.1f, 0.02f);
        m.Paint(Palette.Navy).Lathe(new Vector3(0f, 0.8f, 0.05f), [new(0.46f, 0f), new(0.46f, 0.025f), new(0f, 0.027f)], 32);
        m.Paint(Palette.Red).Lathe(new Vector3(0f, 0.826f, 0.05f), [new(0.15f, 0f), new(0.15f, 0.005f), new(0f, 0.006f)], 20);
        Tube(m, Palette.Mustard, [new(0.36f, 0.88f, 0.1f), new(0.42f, 1.05f, -0.2f), new(0.3f, 1.3f, -0.46f), new(0.12f, 1.52f, -0.42f)], 0.035f, 0.09f);

        var foot = new Vector3(0.12f, 1.52f, -0.42f);
        var way = Vector3.Normalize(new Vector3(-0.12f, 0.42f, 1f));
        // Makes two directions at right angles to the horn's axis, so circles can be drawn around
        // it. The axis must not be vertical, or the cross product would be zero and could not be
        // normalised.
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way));
        var up = Vector3.Cross(way, aside);
        Vector3 Horn(int i, int k, float more)
        {
            // The cubic term keeps the horn narrow for long and then opens it quickly: the radius
            // is 0.08 m at the foot, 0.215 halfway and 0.86 at the mouth.
            float part = i / 10f, wide = 0.08f + (0.68f * part * part * part) + (0.1f * part) + more;
            var (sin, cos) = MathF.SinCos(k * MathF.Tau / 24f);
            // The last row alone is waved, by 5 % in three waves, which gives the rim its petals.
            return foot + (way * part * 1.15f) + (((aside * sin) + (up * cos)) * wide * (1f + (i == 10 ? 0.05f * MathF.Cos(k * MathF.Tau / 3f) : 0f)));
        }

        // The outer surface is 12 mm wider than the inner one, so neither shows through the other.
        // Column 24 falls on column 0 and closes the circle.
        Skin(m.Paint(Palette.Coral), 10, 24, (i, k) => Horn(i, k, 0.012f), foot + (way * 0.9f), isOutside: true);
        Skin(m.Paint(Palette.Mustard), 10, 24, (i, k) => Horn(i, k, 0f), foot + (way * 0.9f), isOutside: false);
        m.Rod(Palette.Metal, new Vector3(0.5f, 0.45f, 0f), new Vector3(0.68f, 0.45f, 0f), 0.025f, 6).Rod(Palette.Metal, new Vector3(0.68f, 0.45f, 0f), new Vector3(0.68f, 0.25f, 0f), 0.025f, 6).Rod(Palette.Red, new Vector3(0.66f, 0.25f, 0f), new Vector3(0.84f, 0.25f, 0f), 0.04f, 8);
        m.SolidPost(Vector3.Zero, 1.1f, 1.9f, 1.1f);
    });

    public static readonly Prop WeatherMachine = new(static m =>
    {
        m.Post(Palette.WoodDark, 0f, 0f, 0f, 2.5f, 0.1f, 1f, 0.02f);
        foreach (float z in (ReadOnlySpan<float>)[-0.4f, 0.4f])
        {
            m.Rod(Palette.Wood, new Vector3(-1.1f, 0.1f, z), new Vector3(-0.6f, 1f, z), 0.04f, 6).Rod(Palette.Wood, new Vector3(-0.1f, 0.1f, z), new Vector3(-0.6f, 1f, z), 0.04f, 6);
        }

        var hub = new Vector3(-0.6f, 1f, 0f);
        m.Rod(Palette.Metal, hub - new Vector3(0f, 0f, 0.5f), hub + new Vector3(0f, 0f, 0.62f), 0.03f, 8);
        for (int i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14f);
            var slat = hub + new Vector3(sin * 0.55f, cos * 0.55f, 0f);
            // Fourteen slats at 0.55 m from the axle form the drum. They reach 0.60 m with their
            // own thickness, so the cloth at 0.62 m clears them.
            m.Rod(i % 2 == 0 ? Palette.Coral : Palette.Mustard, slat - new Vector3(0f, 0f, 0.33f), slat + new Vector3(0f, 0f, 0.33f), 0.05f, 6);
            m.Rod(Palette.Wood, hub + new Vector3(0f, 0f, 0.3f), slat + new Vector3(0f, 0f, 0.3f), 0.018f, 4);
        }

        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(-1.1f + (i * 0.25f));
            // The angle of the next step: -0.85 is -1.1 + 0.25. Each plate thus ends where the
            // following one begins, and nine of them cover the top of the drum.
            var (sinNext, cosNext) = MathF.SinCos(-0.85f + (i * 0.25f));
            m.Paint(Palette.Cream).Plate(hub + new Vector3(sin * 0.62f, cos * 0.62f, -0.26f), new Vector3((sinNext - sin) * 0.62f, (cosNext - cos) * 0.62f, 0f), new Vector3(0f, 0f, 0.46f), new Vector3(sin, cos, 0f) * 0.02f);
        }

        m.Rod(Palette.Metal, hub + new Vector3(0f, 0f, 0.62f), hub + new Vector3(0.2f, -0.16f, 0.62f), 0.025f, 6).Rod(Palette.Red, hub + new Vector3(0.2f, -0.16f, 0.6f), hub + new Vector3(0.2f, -0.16f, 0.8f), 0.04f, 8);

        foreach (float x in (ReadOnlySpan<float>)[0.2f, 1.15f])
        {
            m.Rod(Palette.Wood, new Vector3(x, 0.1f, -0.1f), new Vector3(x, 2.3f, -0.1f), 0.04f, 6);
        }

        m.Rod(Palette.Wood, new Vector3(0.14f, 2.26f, -0.1f), new Vector3(1.21f, 2.26f, -0.1f), 0.045f, 6);
        for (int i = 0; i < 8; i++)
        {
            // The strips are 1 cm higher than their spacing and overlap. The sine shifts them in
            // depth by up to 5 cm, so the metal sheet looks bent.
            m.Post(i % 2 == 0 ? Palette.Metal : Palette.Metal.Shade(1.1f), 0.675f, 0.55f + (i * 0.19f), -0.1f + (0.05f * MathF.Sin(i * 1.2f)), 0.76f, 0.2f, 0.03f, 0.01f);
        }

        m.Post(Palette.Mustard, 0.675f, 2.33f, -0.09f, 0.86f, 0.19f, 0.06f, 0.01f);
        Lettering.Write(m, "THUNDER", new Vector3(0.675f, 2.42f, -0.05f), 0.11f, Palette.Navy);
        m.Paint(Palette.WoodLight).Lathe(new Vector3(0.68f, 0.1f, 0.3f), [new(0.24f, 0f), new(0.26f, 0.12f), new(0.23f, 0.12f), new(0.21f, 0.05f), new(0f, 0.05f)], 18);
        m.Paint(Palette.Leaf).Ball(new Vector3(0.68f, 0.15f, 0.3f), new Vector3(0.19f, 0.04f, 0.19f), 2);
        m.SolidPost(Vector3.Zero, 2.5f, 1.7f, 1f);
    });

    public static readonly Prop BlanketDen = new(static m =>
    {
        foreach (float z in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Rod(Palette.Wood, new Vector3(-0.16f, 2.1f, z), new Vector3(1.05f, 0f, z), 0.03f, 6).Rod(Palette.Wood, new Vector3(0.16f, 2.1f, z), new Vector3(-1.05f, 0f, z), 0.03f, 6);
        }

        // The ridge pole lies just above the point where the poles cross, at about 1.82 m.
        m.Rod(Palette.Wood, new Vector3(0f, 1.88f, -1.15f), new Vector3(0f, 1.88f, 1.15f), 0.03f, 6);
        for (int i = 0; i < 20; i++)
        {
            // Even i is the left side and odd i the right. i / 2 % 5 is the row and i / 10 the
            // half of the den's length, which makes 2 * 5 * 2 patches.
            float side = i % 2 == 0 ? -1f : 1f, y = i / 2 % 5 * 0.36f;
            int column = i / 10;
            // The side leans inward by 0.53 m per metre of height. Patch 13 is on the right in row
            // 1 of the second half: it goes from x = 0.81 at 0.38 m to x = 0.62 at 0.74 m.
            Vector3 low = new(side * (1f - (y * 0.53f)), y + 0.02f, -1f + column), high = new(side * (1f - ((y + 0.36f) * 0.53f)), y + 0.38f, -1f + column);
            m.Paint(Colors[(i * 5 % 6 + column) % 6].Vary(i, 0.06f)).Plate(low, new Vector3(0f, 0f, 1f), high - low, new Vector3(side * 0.035f, 0.02f, 0f));
        }

        m.Post(Palette.Rose, 0f, 0f, -0.98f, 1.1f, 0.9f, 0.03f, 0.01f).Post(Palette.Cream, 0f, 0f, 0f, 1.5f, 0.12f, 1.9f, 0.05f);
        for (int i = 0; i < 5; i++)
        {
            m.Paint(Colors[i]).Ball(new Vector3(-0.5f + (i * 0.25f), 0.24f, -0.72f + (i % 2 * 0.12f)), new Vector3(0.22f, 0.15f, 0.14f), 2);
        }

        for (int i = 0; i < 8; i++)
        {
            m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(0.05f * (i % 2), 1.78f - (0.05f * (i % 2)), -0.9f + (i * 0.26f)), 0.035f, 1);
        }

        m.Seat(new Vector3(0f, 0.2f, 0.1f));
        // Two narrow blocks instead of one leave 1.1 m free between them, so the seat inside can
        // be reached.
        m.SolidPost(new Vector3(-0.8f, 0f, 0f), 0.5f, 1.2f, 2f);
        m.SolidPost(new Vector3(0.8f, 0f, 0f), 0.5f, 1.2f, 2f);
        m.Lamps.Add(new LampSpot(new Vector3(0f, 1.2f, 0.5f), Palette.NightLight, 3.6f, 1.8f, IsNightOnly: true));
    });

    /// <summary>Draws a pipe through the points; <paramref name="first"/> and <paramref name="last"/> are the radii at its ends.</summary>
    private static void Tube(Model m, Color color, ReadOnlySpan<Vector3> points, float first, float last)
    {
        for (int i = 0; i < points.Length; i++)
        {
            // The radius changes evenly from the first to the last point: the octopus's arm, from
            // 0.17 to 0.06 over nine points, has 0.115 at the fifth. At least two points are
            // needed, as one alone would divide zero by zero.
            float thick = first + ((last - first) * i / (points.Length - 1f));
            // Balls fill the joints between the rods and round off both ends. Thin pipes get
            // coarser ones.
            m.Paint(color).Ball(points[i], thick, thick > 0.1f ? 2 : thick > 0.03f ? 1 : 0);
            if (i + 1 < points.Length)
            {
                // The rod ends with the radius of the next ball, so the pipe has no steps.
                m.Rod(color, points[i], points[i + 1], thick, thick > 0.03f ? 12 : 5, first + ((last - first) * (i + 1) / (points.Length - 1f)));
            }
        }
    }

    /// <summary>
    /// Draws an ellipse of 24 rods; u and v are its half axes and may differ in length. The last
    /// rod ends where the first began, as both angles are a full turn apart.
    /// </summary>
    private static void Ring(Model m, Color color, Vector3 middle, Vector3 u, Vector3 v, float thick)
    {
        for (int i = 0; i < 24; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24f);
            var (sinNext, cosNext) = MathF.SinCos((i + 1) * MathF.Tau / 24f);
            m.Rod(color, middle + (u * sin) + (v * cos), middle + (u * sinNext) + (v * cosNext), thick, 8);
        }
    }

    /// <summary>
    /// Five cones from the middle to the tips, flat in the plane of X and Y, with the first tip
    /// pointing up.
    /// </summary>
    private static void Star(Model m, Color color, Vector3 middle, float size)
    {
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            m.Rod(color, middle, middle + (new Vector3(sin, cos, 0f) * size), size * 0.38f, 5, 0.006f);
        }
    }

    /// <param name="isOutside">Whether the visible side turns away from <paramref name="heart"/>.</param>
    private static void Skin(Shapes.Draft draft, int rows, int columns, Func<int, int, Vector3> point, Vector3 heart, bool isOutside)
    {
        // The draft may already hold corners from earlier shapes, so all indices below count from
        // here.
        int first = draft.CornerCount;
        for (int i = 0; i <= rows; i++)
        {
            for (int k = 0; k <= columns; k++)
            {
                // The difference between the neighbours on both sides gives the direction of the
                // surface. At the edges the index is clamped and the point itself stands in for
                // the missing neighbour. point is called five times per corner, so it must give
                // the same result for the same arguments.
                var along = point(Math.Min(i + 1, rows), k) - point(Math.Max(i - 1, 0), k);
                var across = point(i, Math.Min(k + 1, columns)) - point(i, Math.Max(k - 1, 0));
                var at = point(i, k);
                var normal = Vector3.Cross(along, across);
                // Where neighbouring points coincide, the cross product is close to zero and has
                // no direction; the way from the heart to the point is used instead.
                normal = normal.LengthSquared() < 1e-10f ? at - heart : normal;
                // The sign of the cross product depends on how the formula runs, so it is tested
                // against the heart and flipped if needed. For isOutside the normal must point
                // away from the heart, otherwise toward it.
                draft.Corner(at, Vector3.Normalize(Vector3.Dot(normal, at - heart) > 0f == isOutside ? normal : -normal));
                if (i > 0 && k > 0)
                {
                    int c = first + (i * (columns + 1)) + k;
                    // Joins this corner to the one before it and to the two in the previous row.
                    // With ten columns a row has 11 corners, so corner 12 is joined to 11, 0 and
                    // 1. This relies on corners being added row by row, one per step.
                    draft.Quad(c, c - 1, c - columns - 2, c - columns - 1);
                }
            }
        }
    }
}
