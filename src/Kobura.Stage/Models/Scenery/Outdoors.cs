/*
 * Holds outdoor scenery for picnics, camping, gardens and play. Fixed scenes are Prop fields that
 * draw through a lambda, while Tent and Kite take a colour and return a new Model. Larger scenes
 * are composed of smaller ones: Campfire places three bench models, Football places Goal.Prop
 * twice, and Kite leaves its flying part to DrawKite. That method draws into a model the caller
 * supplies, so a kite can be added to other models too.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class Outdoors
{
    public static readonly Prop Picnic = new(static m =>
    {
        for (int i = 0; i < 36; i++)
        {
            // Splits one index into column and row. The integer division must happen before 2.5 is
            // subtracted, which centres the six tiles. For i = 7 both are 1, so x and z are -0.63
            // and the even sum makes the tile coral.
            var (x, z) = (((i % 6) - 2.5f) * 0.42f, ((i / 6) - 2.5f) * 0.42f);
            m.Post((i % 6 + (i / 6)) % 2 == 0 ? Palette.Coral : Palette.Cream, x, 0f, z, 0.42f, 0.025f, 0.42f);
        }

        // The profile goes up the outside, over the rim and back down to 0.1, which makes the
        // basket hollow. The cups below use the same trick.
        m.Paint(Palette.Wood).Lathe(new Vector3(0.55f, 0.02f, 0.5f), [new(0.22f, 0f), new(0.28f, 0.24f), new(0.24f, 0.24f), new(0.2f, 0.1f), new(0f, 0.1f)], 12);
        // Each rod starts where the previous one ended, so the three form one unbroken handle.
        m.Rod(Palette.WoodDark, new Vector3(0.29f, 0.26f, 0.5f), new Vector3(0.4f, 0.46f, 0.5f), 0.018f)
            .Rod(Palette.WoodDark, new Vector3(0.4f, 0.46f, 0.5f), new Vector3(0.7f, 0.46f, 0.5f), 0.018f)
            .Rod(Palette.WoodDark, new Vector3(0.7f, 0.46f, 0.5f), new Vector3(0.81f, 0.26f, 0.5f), 0.018f);
        m.Paint(Palette.White).Lathe(new Vector3(-0.1f, 0.02f, 0f), [new(0.24f, 0f), new(0.26f, 0.03f), new(0f, 0.03f)], 14);
        m.Paint(Palette.Rose).Lathe(new Vector3(-0.1f, 0.05f, 0f), [new(0.17f, 0f), new(0.17f, 0.12f), new(0f, 0.13f)], 14);
        m.Paint(Palette.Red).Ball(new Vector3(-0.1f, 0.2f, 0f), 0.035f, 1);
        for (int i = 0; i < 4; i++)
        {
            // The cups stand a quarter turn apart. The offset of 0.4 puts the first one at about
            // (0.21, 0.51), just clear of the basket, whose edge is at x = 0.27.
            var (sin, cos) = MathF.SinCos((i * MathF.PI / 2f) + 0.4f);
            m.Paint(i % 2 == 0 ? Palette.Sky : Palette.Mustard)
                .Lathe(new Vector3(sin * 0.55f, 0.02f, cos * 0.55f), [new(0.04f, 0f), new(0.055f, 0.11f), new(0.045f, 0.11f), new(0f, 0.08f)], 10);
        }
    });

    public static readonly Prop Campfire = new(static m =>
    {
        for (int i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 11f);
            m.Paint(Palette.StoneDark.Vary(i, 0.12f)).Ball(new Vector3(sin * 0.6f, 0.07f, cos * 0.6f), new Vector3(0.17f, 0.13f, 0.15f), 1);
        }

        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            // The top end lies slightly past the centre on the opposite side, so the five logs
            // lean across each other.
            m.Rod(Palette.Bark.Vary(i), new Vector3(sin * 0.42f, 0.04f, cos * 0.42f), new Vector3(-sin * 0.06f, 0.42f, -cos * 0.06f), 0.06f, 7);
            // Flames taper to a point, and the remainder varies their tips between 0.62, 0.7 and
            // 0.78.
            m.Paint(i % 2 == 0 ? Palette.Mustard : Palette.Coral, Finish.Glow)
                .Rod(new Vector3(sin * 0.12f, 0.1f, cos * 0.12f), new Vector3(sin * 0.05f, 0.62f + (0.08f * (i % 3)), cos * 0.05f), 0.13f, 7, 0.01f);
        }

        m.Lamp(new Vector3(0f, 0.9f, 0f), 9f, 1.4f);
        m.SolidPost(Vector3.Zero, 1.2f, 0.5f, 1.2f);
        for (int i = 0; i < 3; i++)
        {
            float yaw = 60f + (i * 120f);
            // Each bench is built at the origin, then moved and turned as one model. Using the
            // same yaw for both turns its two seats towards the fire.
            var log = new Model();
            log.Rod(Palette.Bark.Vary(i + 4), new Vector3(-0.85f, 0.24f, 0f), new Vector3(0.85f, 0.24f, 0f), 0.23f, 10);
            log.Post(Palette.WoodLight, 0f, 0.38f, 0f, 1.5f, 0.07f, 0.3f, 0.02f);
            log.Seat(new Vector3(-0.42f, 0.45f, 0.02f));
            log.Seat(new Vector3(0.42f, 0.45f, 0.02f));
            log.SolidPost(Vector3.Zero, 1.7f, 0.42f, 0.42f);
            m.Put(log, Vector3.Transform(new Vector3(0f, 0f, -1.75f), Angles.ToRotation(0f, yaw, 0f)), yaw);
        }
    });

    public static Model Tent(Color color)
    {
        var m = new Model();
        const float HalfWidth = 1.25f, Height = 1.5f, HalfLength = 1.5f;
        // The sign is used in two ways: as left and right for the cloth and the front poles, and
        // as front and back for the guy ropes.
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // Each sheet rises from the ground at HalfWidth to the ridge at x = 0, so the two meet
            // there. One is shaded a little darker to set the slopes apart.
            m.Paint(side < 0f ? color : color.Shade(0.93f)).Plate(
                new Vector3(side * HalfWidth, 0f, -HalfLength), new Vector3(-side * HalfWidth, Height, 0f), Vector3.UnitZ * HalfLength * 2f, new Vector3(side * 0.03f, 0.02f, 0f));
            m.Rod(Palette.WoodDark, new Vector3(side * 0.04f, Height, HalfLength), new Vector3(side * (HalfWidth + 0.1f), -0.02f, HalfLength + 0.02f), 0.025f, 5);
            m.Rod(Palette.White, new Vector3(0f, Height - 0.02f, side * HalfLength), new Vector3(0f, 0f, side * (HalfLength + 1.1f)), 0.012f, 4);
        }

        var wall = m.Paint(color.Shade(0.86f));
        // Only the back is closed, and the front stays open. The wall is two triangles 0.01 apart
        // that face opposite ways, so it can be seen from outside and from within.
        foreach (var (z, face) in (ReadOnlySpan<(float, Vector3)>)[(-HalfLength, -Vector3.UnitZ), (-HalfLength + 0.01f, Vector3.UnitZ)])
        {
            wall.TriangleSeenFrom(wall.Corner(new Vector3(-HalfWidth, 0f, z), face), wall.Corner(new Vector3(HalfWidth, 0f, z), face), wall.Corner(new Vector3(0f, Height, z), face), face);
        }

        m.Post(Palette.Sky, -0.4f, 0f, -0.1f, 0.62f, 0.12f, 1.7f, 0.05f).Post(Palette.Rose, 0.4f, 0f, -0.1f, 0.62f, 0.12f, 1.7f, 0.05f);
        m.Post(Palette.White, -0.4f, 0.1f, -0.8f, 0.5f, 0.1f, 0.3f, 0.05f).Post(Palette.White, 0.4f, 0.1f, -0.8f, 0.5f, 0.1f, 0.3f, 0.05f);
        // The box is smaller than the cloth but fills the inside, beds included.
        m.SolidPost(new Vector3(0f, 0f, -0.1f), 2.2f, 1.1f, 2.8f);
        return m;
    }

    public static readonly Prop Vegetables = new(static m =>
    {
        for (int row = 0; row < 4; row++)
        {
            // Subtracting 1.5 centres the four rows, which gives x from -1.425 to 1.425.
            float x = (row - 1.5f) * 0.95f;
            m.Paint(Palette.WoodDark.Vary(row), Finish.Airy).Ball(new Vector3(x, 0f, 0f), new Vector3(0.34f, 0.11f, 2.3f), 2);
            for (int i = 0; i < 7; i++)
            {
                // Plants start at 0.09, just below the ridge's crest at 0.11, so they appear
                // rooted in the soil.
                var at = new Vector3(x, 0.09f, (i - 3) * 0.6f);
                // Even rows get low leafy heads and skip the rest of the loop, while odd rows get
                // stakes with leaves and red fruit.
                if (row % 2 == 0)
                {
                    m.Paint(Palette.LeafLight.Vary(i)).Ball(at + new Vector3(0f, 0.09f, 0f), new Vector3(0.17f, 0.14f, 0.17f), 1);
                    m.Paint(Palette.Leaf.Vary(i)).Ball(at + new Vector3(0f, 0.03f, 0f), new Vector3(0.24f, 0.07f, 0.24f), 1);
                    continue;
                }

                m.Rod(Palette.Wood, at, at + new Vector3(0f, 0.75f, 0f), 0.014f, 4);
                m.Paint(Palette.Leaf).Ball(at + new Vector3(0f, 0.42f, 0f), new Vector3(0.13f, 0.26f, 0.13f), 1);
                m.Paint(Palette.Red).Ball(at + new Vector3(0.1f, 0.34f, 0.05f), 0.055f, 1);
                m.Paint(Palette.Red).Ball(at + new Vector3(-0.07f, 0.52f, 0.09f), 0.05f, 1);
            }
        }

        m.Paint(Palette.Teal).Lathe(new Vector3(2.3f, 0f, 1.3f), [new(0.15f, 0f), new(0.17f, 0.3f), new(0.13f, 0.3f), new(0f, 0.24f)], 12);
        // The spout begins inside the can's wall, so no gap shows where they join.
        m.Rod(Palette.Teal, new Vector3(2.42f, 0.12f, 1.3f), new Vector3(2.78f, 0.36f, 1.3f), 0.03f, 6);
        m.Rod(Palette.Wood, new Vector3(2.4f, 0f, 0.4f), new Vector3(2.5f, 1.05f, 0.3f), 0.022f, 6);
        m.Paint(Palette.Metal).Plate(new Vector3(2.3f, -0.02f, 0.42f), new Vector3(0.2f, 0f, 0f), new Vector3(0.01f, 0.28f, 0f), new Vector3(0f, 0f, 0.02f));
    });

    public static readonly Prop Hives = new(static m =>
    {
        ReadOnlySpan<Color> colors = [Palette.Mustard, Palette.Sky, Palette.Rose];
        for (int i = 0; i < colors.Length; i++)
        {
            // Subtracting 1 centres the row for three colours only, so adding a colour also means
            // changing this.
            float x = (i - 1) * 1.15f;
            m.Post(Palette.Wood, x, 0f, 0f, 0.5f, 0.3f, 0.4f).Post(colors[i], x, 0.3f, 0f, 0.62f, 0.32f, 0.52f, 0.03f)
                .Post(colors[i].Shade(0.92f), x, 0.63f, 0f, 0.62f, 0.28f, 0.52f, 0.03f);
            m.Post(Palette.White, x, 0.92f, 0f, 0.74f, 0.07f, 0.64f, 0.03f).Post(Palette.WoodDark, x, 0.34f, 0.255f, 0.3f, 0.05f, 0.03f);
            // Each hive has its own solid, which leaves gaps of 0.45 between them.
            m.SolidPost(new Vector3(x, 0f, 0f), 0.7f, 1f, 0.6f);
        }
    });

    public static Model Kite(Color color)
    {
        var m = new Model();
        m.Post(Palette.Wood, 0f, 0f, 0f, 0.08f, 0.4f, 0.08f);
        // The string starts at 0.36, inside the peg that ends at 0.4, so it looks tied on.
        DrawKite(m, new Vector3(0f, 0.36f, 0f), new Vector3(3.4f, 7.5f, 5f), color);
        return m;
    }

    /// <summary>
    /// Draws the string between the two points and the kite around top, which is where its
    /// diagonals cross. The size and tilt are fixed, so only the position and colour vary.
    /// </summary>
    public static void DrawKite(Model m, Vector3 from, Vector3 top, Color color)
    {
        m.Rod(Palette.White, from, top, 0.008f, 3);
        var (up, side, face) = (Vector3.Normalize(new Vector3(0.1f, 1f, 0.55f)), Vector3.UnitX, Vector3.Normalize(new Vector3(0f, -0.5f, -1f)));
        // Each part is a triangle from the centre to two corners, and its B is the next part's A,
        // so the four close into a diamond. Opposite quarters share a colour. The lower corner is
        // 0.95 away and the upper one 0.6, which gives the longer tail end.
        ReadOnlySpan<(Vector3 A, Vector3 B, Color Color)> parts =
            [(up * 0.6f, side * 0.5f, color), (side * 0.5f, up * -0.95f, Palette.White), (up * -0.95f, side * -0.5f, color), (side * -0.5f, up * 0.6f, Palette.White)];
        foreach (var (a, b, paint) in parts)
        {
            // Each quarter is drawn once per side, so the kite is visible from below and from
            // above.
            foreach (float back in (ReadOnlySpan<float>)[1f, -1f])
            {
                var draft = m.Paint(paint);
                draft.TriangleSeenFrom(draft.Corner(top, face * back), draft.Corner(top + a, face * back), draft.Corner(top + b, face * back), face * back);
            }
        }

        for (int i = 0; i < 5; i++)
        {
            // The bows start at 1.15, beyond the lower corner at 0.95, and continue every 0.32.
            // The sine moves them sideways by up to 0.14, so the tail appears to wave.
            var at = top - (up * (1.15f + (i * 0.32f))) + (side * 0.14f * MathF.Sin(i * 1.9f));
            m.Paint(i % 2 == 0 ? color : Palette.Mustard).Ball(at, new Vector3(0.13f, 0.05f, 0.05f), 1);
        }
    }

    public static readonly Prop Football = new(static m =>
    {
        // One goal is turned by 180 degrees so that the two face each other across the pitch.
        m.Put(Goal.Prop, new Vector3(0f, 0f, 7.5f), 180f).Put(Goal.Prop, new Vector3(0f, 0f, -7.5f));
        // Each entry is a line's centre x and z, its width and its depth. Together they outline a
        // pitch of 10 by 15 with a halfway line.
        foreach (var (x, z, wide, deep) in (ReadOnlySpan<(float, float, float, float)>)
        [
            (-5f, 0f, 0.1f, 15f), (5f, 0f, 0.1f, 15f), (0f, -7.5f, 10f, 0.1f), (0f, 7.5f, 10f, 0.1f), (0f, 0f, 10f, 0.1f),
        ])
        {
            m.Paint(Palette.White, Finish.Airy).Post(new Vector3(x, 0f, z), wide, 0.03f, deep);
        }

        for (int i = 0; i < 3; i++)
        {
            // The three bags lie at x = 5.9, outside the side line at 5.
            m.Post(i == 0 ? Palette.Navy : i == 1 ? Palette.Coral : Palette.Teal, 5.9f, 0f, (i * 0.7f) - 1f, 0.3f, 0.3f, 0.5f, 0.08f);
        }
    });
}
