/*
 * Holds farm scenery: a hay bale, pumpkins, a scarecrow, a barn and a fence. Fixed pieces are Prop
 * fields that draw through a lambda, while Pumpkin and Fence take parameters and return a new
 * Model. Orange and Straw are shared colours and are declared first, because static fields are
 * initialised in the order they are written. Solids are plain boxes that only approximate the
 * drawn shapes.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class Harvest
{
    private static readonly Color Orange = Color.FromHex("#EE8A35");
    private static readonly Color Straw = Color.FromHex("#EBC765");

    public static readonly Prop HayBale = new(static m =>
    {
        // The centre height equals the radius, so the bale rests exactly on the ground.
        m.Rod(Straw, new Vector3(-0.6f, 0.62f, 0f), new Vector3(0.6f, 0.62f, 0f), 0.62f, 18);
        foreach (float x in (ReadOnlySpan<float>)[-0.61f, 0.61f])
        {
            // The sign of x gives each end its own outward direction, which its two discs must
            // face.
            var way = new Vector3(MathF.Sign(x), 0f, 0f);
            m.Paint(Straw.Shade(0.9f)).Disc(new Vector3(x, 0.62f, 0f), way, 0.45f, 16);
            m.Paint(Straw).Disc(new Vector3(x * 1.01f, 0.62f, 0f), way, 0.28f, 14);
        }

        m.SolidPost(Vector3.Zero, 1.2f, 1.2f, 1.2f);
    });

    /// <summary>
    /// Multiplies positions and dimensions by size, so proportions stay the same. The number only
    /// shifts the colour variation of the ribs, so that pumpkins side by side can differ. The face
    /// and its lamp are on the +Z side.
    /// </summary>
    public static Model Pumpkin(float size, bool hasFace, int number)
    {
        var m = new Model();
        for (int i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10f);
            m.Paint(Orange.Vary(i + number, 0.05f)).Ball(new Vector3(sin * 0.3f, 0.42f, cos * 0.3f) * size, new Vector3(0.3f, 0.42f, 0.3f) * size, 2);
        }

        m.Rod(Palette.LeafDeep, new Vector3(0f, 0.78f, 0f) * size, new Vector3(0.08f, 1.02f, 0.04f) * size, 0.07f * size, 7);
        if (hasFace)
        {
            var glow = m.Paint(Palette.Mustard, Finish.Glow);
            Eye(glow, -0.2f, size);
            Eye(glow, 0.2f, size);
            for (int i = 0; i < 6; i++)
            {
                // The mouth is six blocks with x from -0.25 to 0.25. The square of x raises the
                // ends into a smile, from about 0.242 at the middle to 0.296, and also pulls the
                // front back to follow the round body.
                float x = (i - 2.5f) * 0.1f;
                float y = 0.24f + (0.9f * x * x);
                // Blocks are 0.104 wide at a pitch of 0.1, so they overlap slightly and leave no
                // cracks. Alternating tops of 0.05 and 0.1 make the teeth.
                glow.Block(new Vector3(x - 0.052f, y - 0.04f, 0.5f) * size, new Vector3(x + 0.052f, y + (i % 2 == 0 ? 0.05f : 0.1f), 0.595f - (0.35f * x * x)) * size);
            }

            // The lamp is added only with a face, and works at night only. Its third value grows
            // with the pumpkin, for example 5 at size 1.
            m.Lamps.Add(new LampSpot(new Vector3(0f, 0.5f, 1f) * size, Palette.Mustard, 3f + (2f * size), 1f, true));
        }

        m.SolidPost(Vector3.Zero, 1f * size, 0.8f * size, 1f * size);
        return m;

        // With three sides the rod becomes a triangular eye. The function is static and cannot
        // capture, so size has to be passed in.
        static void Eye(Shapes.Draft glow, float x, float size) =>
            glow.Rod(new Vector3(x, 0.55f, 0.4f) * size, new Vector3(x, 0.55f, 0.6f) * size, 0.11f * size, 3);
    }

    public static readonly Prop Scarecrow = new(static m =>
    {
        m.Rod(Palette.Wood, Vector3.Zero, new Vector3(0f, 2f, 0f), 0.06f, 6).Rod(Palette.Wood, new Vector3(-0.85f, 1.45f, 0f), new Vector3(0.85f, 1.45f, 0f), 0.05f, 6);
        m.Post(Palette.RoofBlue, 0f, 0.75f, 0f, 0.6f, 0.85f, 0.32f, 0.1f);
        // The sleeves end at 0.7 while the crossbar reaches 0.85, which leaves 0.15 of wood
        // showing as a hand on each side.
        m.Rod(Palette.RoofBlue, new Vector3(-0.7f, 1.45f, 0f), new Vector3(0.7f, 1.45f, 0f), 0.13f, 10);
        m.Post(Palette.Mustard, -0.14f, 0.95f, 0.17f, 0.2f, 0.2f, 0.02f).Post(Palette.Coral, 0.16f, 1.15f, 0.17f, 0.16f, 0.16f, 0.02f);
        m.Paint(Palette.Sand).Ball(new Vector3(0f, 1.86f, 0f), new Vector3(0.26f, 0.28f, 0.26f), 2);
        m.Paint(Straw).Lathe(new Vector3(0f, 1.98f, 0f), [new(0f, 0f), new(0.52f, -0.03f), new(0.5f, 0.03f), new(0.26f, 0.06f), new(0.2f, 0.34f), new(0f, 0.38f)], 14);
        foreach (float x in (ReadOnlySpan<float>)[-0.09f, 0.09f])
        {
            m.Paint(Palette.Navy).Ball(new Vector3(x, 1.88f, 0.24f), 0.035f);
        }

        m.Post(Palette.Coral, 0f, 1.72f, 0.235f, 0.16f, 0.03f, 0.03f);
        m.SolidPost(Vector3.Zero, 0.5f, 2f, 0.4f);
    });

    public static readonly Prop Barn = new(static m =>
    {
        // Half of the barn's width and depth, in metres.
        const float X = 6f, Z = 4.5f;
        m.Post(Palette.StoneDark, 0f, -0.8f, 0f, (X * 2f) + 0.3f, 1.1f, (Z * 2f) + 0.3f, 0.04f);
        for (int i = 0; i < 24; i++)
        {
            // Each plank runs through the full depth, so one box makes both the front and the back
            // wall. The count of 24 at a pitch of 0.5 fills exactly X * 2, so it must change along
            // with X.
            m.Post(Palette.Red.Vary(i, 0.05f), -X + 0.25f + (i * 0.5f), 0.3f, 0f, 0.48f, 4f, Z * 2f);
        }

        var roof = new Model();
        // The roof is a model of its own with its base at zero. It is put at 4.1, so its gables,
        // which start at 0.2, meet the top of the planks at 4.3.
        roof.SaddleRoof(Palette.Navy, new Vector3(-X - 0.5f, 0f, -Z - 0.6f), new Vector3(X + 0.5f, 3.6f, Z + 0.6f), 0.2f);
        foreach (float x in (ReadOnlySpan<float>)[-X, X])
        {
            var n = new Vector3(MathF.Sign(x), 0f, 0f);
            var gable = roof.Paint(Palette.Red);
            gable.Triangle(gable.Corner(new Vector3(x, 0.2f, -Z), n), gable.Corner(new Vector3(x, 0.2f, Z), n), gable.Corner(new Vector3(x, 3.5f, 0f), n));
        }

        m.Put(roof, new Vector3(0f, 4.1f, 0f));
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Post(Palette.White, side * X, 4f, 0f, 0.16f, 0.22f, Z * 2f, 0.02f).Post(Palette.White, side * X, 1.1f, 0f, 0.16f, 2f, 2.2f, 0.02f);
            // The dark panel is thinner than its white frame but moved out by 0.04, so it ends
            // 0.03 beyond it and the frame stays visible as a border. The back windows and the
            // front door use the same offset.
            m.Post(Palette.WoodDark, side * (X + 0.04f), 1.25f, 0f, 0.14f, 1.7f, 1.9f, 0.02f).Post(Palette.White, side * X, 4.8f, 0f, 0.16f, 1.4f, 1.4f, 0.02f);
            m.Post(Palette.WoodDark, side * (X + 0.04f), 4.95f, 0f, 0.14f, 1.1f, 1.1f, 0.02f);
        }

        m.Post(Palette.White, 0f, 4f, -Z, X * 2f, 0.22f, 0.16f, 0.02f);
        foreach (float x in (ReadOnlySpan<float>)[-3.6f, 0f, 3.6f])
        {
            m.Post(Palette.White, x, 1.5f, -Z, 1.3f, 1.3f, 0.16f, 0.02f).Post(Palette.WoodDark, x, 1.62f, -Z - 0.04f, 1.06f, 1.06f, 0.14f, 0.02f);
        }

        m.Post(Palette.White, 0f, 0.3f, Z, 3.6f, 3.2f, 0.16f, 0.02f);
        m.Post(Palette.Red, 0f, 0.4f, Z + 0.04f, 3.3f, 3f, 0.14f, 0.02f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // The two passes mirror one sloping plank, which makes a cross. It starts at Z + 0.12
            // because the door's front is at Z + 0.11.
            m.Paint(Palette.White).Plate(
                new Vector3(side * 1.6f, 0.45f, Z + 0.12f), new Vector3(-side * 3.2f, 2.85f, 0f),
                new Vector3(side * 0.12f, 0.14f, 0f), new Vector3(0f, 0f, 0.05f));
        }

        foreach (float x in (ReadOnlySpan<float>)[-4f, 4f])
        {
            m.Post(Palette.White, x, 1.5f, Z, 1.3f, 1.3f, 0.16f, 0.02f);
            m.Paint(Palette.Sky, Finish.LitPane).Sheet(new Vector3(x - 0.52f, 1.62f, Z + 0.085f), Vector3.UnitX * 1.04f, Vector3.UnitY * 1.06f);
        }

        m.Lamp(new Vector3(0f, 3.9f, Z + 1f), 9f);
        m.SolidPost(Vector3.Zero, X * 2f, 5f, Z * 2f);
    });

    /// <summary>The fence runs along X.</summary>
    public static Model Fence(float length)
    {
        var m = new Model();
        // This counts the gaps between posts, so one more post than this is drawn. A length of 7
        // gives 3 gaps and 4 posts about 2.33 apart. The minimum of 1 gives short fences both end
        // posts and prevents a division by zero.
        int posts = Math.Max(1, (int)(length / 2f));
        for (int i = 0; i <= posts; i++)
        {
            m.Post(Palette.Wood.Vary(i, 0.08f), (length * i / posts) - (length / 2f), -0.2f, 0f, 0.14f, 1.3f, 0.14f, 0.02f);
        }

        for (int i = 0; i < 2; i++)
        {
            m.Post(Palette.WoodLight.Vary(i, 0.06f), 0f, 0.4f + (i * 0.42f), 0f, length, 0.13f, 0.06f, 0.01f);
        }

        m.SolidPost(Vector3.Zero, length, 1.1f, 0.2f);
        return m;
    }
}
