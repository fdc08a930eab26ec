/*
 * Registers food, drinks and small hand-held items in the catalogue, each under a path with a
 * delegate that draws it from simple solids. Items that come in a full and an empty form share the
 * Draw methods below, so both forms keep the same size and place. The selfie phone draws nothing
 * itself: it looks up the ordinary phone by its path and builds it in another pose. Sizes are
 * tuned by hand, and many parts overlap slightly on purpose to leave no gaps.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Snacks
{
    [CatalogueFamily("snacks")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("Generic Items/NPC_DIRT_VOMIT", static m =>
        {
            // A spilled milk shake.
            for (int i = 0; i < 7; i++)
            {
                // A step of 2.4 radians, about 137.5°, keeps neighbours in the sequence far apart
                // around the middle. The puddles shrink as they move out: the last lies 0.27 from
                // the middle with a radius of 0.068.
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                float size = 0.2f - (i * 0.022f);
                m.Paint(i % 3 == 2 ? Palette.Cream : Palette.LeafLight).Lathe(
                    new(cos * i * 0.045f, 0f, sin * i * 0.045f),
                    [new(size, 0f), new(size * 0.92f, 0.008f + (i * 0.0008f)), new(0f, 0.01f + (i * 0.0008f))], 24);
            }

            m.Paint(Palette.White).Rod(new(0.16f, 0.045f, 0.1f), new(0.26f, 0.045f, 0.02f), 0.036f, 20, 0.046f);
            m.Paint(Palette.Coral).Rod(new(0.12f, 0.05f, 0.13f), new(0.2f, 0.05f, 0.07f), 0.007f, 8);
        });
        // The colour of the body is the only difference between the full and the empty bottle.
        catalogue.AddThing("Generic Items/DRINKING_BOTTLE", static m => DrawBottle(m, Palette.Sky));
        catalogue.AddThing("Generic Items/DRINKING_BOTTLE_EMPTY", static m => DrawBottle(m, Palette.White));
        catalogue.AddThing("Generic Items/FOOD_BURGER", DrawBurger);
        catalogue.AddThing("Generic Items/FOOD_BURGER_EMPTY", static m =>
        {
            DrawPaper(m);
            m.Paint(Palette.WoodLight).Ball(new(0.02f, 0.018f, 0.01f), new Vector3(0.014f, 0.008f, 0.01f), 1);
            m.Paint(Palette.WoodLight).Ball(new(-0.025f, 0.016f, 0.02f), new Vector3(0.008f, 0.005f, 0.007f), 1);
        });
        catalogue.AddThing("Generic Items/GENERIC_MANGA", static m =>
        {
            // The pages end at 0.062 and the covers at 0.064, so the covers jut out a little.
            // Pages and covers overlap by 0.001 in depth, which closes the gap between them.
            m.Paint(Palette.Cream).Block(new(-0.058f, 0.004f, -0.01f), new(0.062f, 0.176f, 0.01f), 0.002f);
            m.Paint(Palette.Coral).Block(new(-0.064f, 0f, 0.009f), new(0.064f, 0.18f, 0.014f), 0.002f);
            m.Paint(Palette.Coral).Block(new(-0.064f, 0f, -0.014f), new(0.064f, 0.18f, -0.009f), 0.002f);
            m.Paint(Palette.Coral).Block(new(-0.066f, 0f, -0.014f), new(-0.06f, 0.18f, 0.014f), 0.002f);
            m.Paint(Palette.Cream).Block(new(-0.048f, 0.135f, 0.013f), new(0.05f, 0.165f, 0.016f), 0.001f);
            Emblem.Draw(m.Paint(Palette.Mustard), Emblem.Star, new(0f, 0.075f, 0.015f), 0.044f, 0.005f);
        });
        catalogue.AddThing("Generic Items/NPC_PHONE", static m =>
        {
            m.Paint(Palette.Rose).Block(new(-0.038f, 0f, -0.006f), new(0.038f, 0.15f, 0.006f), 0.006f);
            // Each layer of the front must end further out than the one beneath, or it would be
            // hidden: case 0.006, frame 0.0075, screen 0.0085.
            m.Paint(Palette.Navy).Block(new(-0.033f, 0.008f, 0.004f), new(0.033f, 0.142f, 0.0075f), 0.001f);
            m.Paint(Palette.Sky, Finish.Glow).Block(new(-0.029f, 0.02f, 0.006f), new(0.029f, 0.132f, 0.0085f));
            Emblem.Draw(m.Paint(Palette.White, Finish.Glow), Emblem.Heart, new(0f, 0.085f, 0.0085f), 0.016f, 0.001f);
            m.Paint(Palette.White).Ball(new(0.024f, 0.132f, -0.007f), new Vector3(0.007f, 0.007f, 0.003f), 2);
        });

        catalogue.AddTemplate("Generic Items/SELFIE_PHONE", static it =>
        {
            var phone = it.AddChild("Phone", new Vector3(0f, 0.04f, 0f));
            // These angles suit the arm's pose for a selfie.
            phone.Transform.LocalAngles = new Vector3(332f, 288f, 233f);
            // Find knows only what AddThing registered, so the phone's path here must match the
            // one above. The grip's offset lies inside the turned parent, so the phone turns about
            // a point 0.05 above its lower edge.
            Thing.Find("Generic Items/NPC_PHONE")!.Build(phone.AddChild("Grip", new Vector3(0f, -0.05f, 0f)));
        });
        catalogue.AddThing("Generic Items/SYRINGE_MEDICINE", static m =>
        {
            m.Paint(Palette.White).Block(new(-0.11f, 0f, -0.04f), new(0.11f, 0.14f, 0.04f), 0.018f);
            // Two bars of 0.036 × 0.08 cross at height 0.07, the middle of the bag. They start
            // inside its front at 0.04 and stand out by 0.004.
            m.Paint(Palette.Teal).Block(new(-0.018f, 0.03f, 0.036f), new(0.018f, 0.11f, 0.044f), 0.003f);
            m.Paint(Palette.Teal).Block(new(-0.04f, 0.052f, 0.036f), new(0.04f, 0.088f, 0.044f), 0.003f);
            m.Paint(Palette.Teal).Saddle(new(-0.04f, 0.13f, -0.012f), new(0.04f, 0.17f, 0.012f), 0.012f);
        });
        catalogue.AddThing("Generic Items/FOOD_PLANT", static m =>
        {
            // The outline climbs the outside to the rim at 0.06, then comes back inside down to
            // 0.03 in the middle, which makes the bowl hollow.
            m.Paint(Palette.Cream).Lathe(Vector3.Zero, [new(0.035f, 0f), new(0.05f, 0.012f), new(0.09f, 0.06f), new(0.085f, 0.06f), new(0f, 0.03f)], 20);
            for (int i = 0; i < 14; i++)
            {
                float turn = i * 2.4f;
                // The square root spreads the leaves evenly over the area. The last one, i = 13,
                // lies 0.058 out; with its own 0.022 it still fits inside the rim at 0.085.
                float reach = 0.016f * MathF.Sqrt(i);
                // The red test comes first, so 2, 7 and 12 are red; of the others, even ones are
                // light and odd ones dark.
                var color = i % 5 == 2 ? Palette.Red : i % 2 == 0 ? Palette.LeafLight : Palette.Leaf;
                m.Paint(color).Ball(new(MathF.Cos(turn) * reach, 0.068f - (reach * 0.2f), MathF.Sin(turn) * reach), new Vector3(0.022f, 0.015f, 0.02f), 1);
            }
        });
    }

    private static void DrawBottle(Model m, Color drink)
    {
        m.Paint(drink).Lathe(Vector3.Zero, [new(0f, 0f), new(0.032f, 0f), new(0.036f, 0.01f), new(0.036f, 0.13f), new(0.014f, 0.175f), new(0.014f, 0.19f)], 18);
        // The label lies on the straight part of the body and is 0.0015 wider. Its first and last
        // points return to the body's radius of 0.036, which closes its edges.
        m.Paint(Palette.RoofBlue).Lathe(new(0f, 0.055f, 0f), [new(0.036f, 0f), new(0.0375f, 0.002f), new(0.0375f, 0.05f), new(0.036f, 0.052f)], 18);
        m.Paint(Palette.Coral).Rod(new(0f, 0.185f, 0f), new(0f, 0.208f, 0f), 0.018f, 14);
        Emblem.Draw(m.Paint(Palette.White), Emblem.Drop, new(0f, 0.08f, 0.037f), 0.018f, 0.003f);
    }

    /// <summary>
    /// Stacks the layers from the bottom up, each starting no higher than the one below ends: the
    /// lower bun ends at 0.036 and the salad starts at 0.032. If one layer's height changes, those
    /// above must move too.
    /// </summary>
    private static void DrawBurger(Model m)
    {
        DrawPaper(m);
        m.Paint(Palette.WoodLight).Lathe(new(0f, 0.01f, 0f), [new(0f, 0f), new(0.05f, 0f), new(0.06f, 0.012f), new(0.056f, 0.024f), new(0f, 0.026f)], 20);
        m.Paint(Palette.LeafLight).Lathe(new(0f, 0.032f, 0f), [new(0f, 0f), new(0.066f, 0.002f), new(0.066f, 0.008f), new(0f, 0.01f)], 9);
        m.Paint(Palette.WoodDark).Lathe(new(0f, 0.039f, 0f), [new(0f, 0f), new(0.058f, 0f), new(0.062f, 0.008f), new(0.058f, 0.017f), new(0f, 0.018f)], 20);
        // The cheese is square, so its corners reach 0.07 from the middle and show beyond the
        // patty's 0.062.
        m.Paint(Palette.Mustard).Block(new(-0.05f, 0.055f, -0.05f), new(0.05f, 0.06f, 0.05f), 0.002f);
        m.Paint(Palette.Clay).Lathe(new(0f, 0.06f, 0f), [new(0f, 0f), new(0.06f, 0f), new(0.063f, 0.01f), new(0.05f, 0.03f), new(0.025f, 0.041f), new(0f, 0.043f)], 20);
        for (int i = 1; i < 10; i++)
        {
            float turn = i * 2.4f;
            float reach = 0.013f * MathF.Sqrt(i);
            // The height drops with the square of the distance to follow the bun's dome. At i = 9
            // the distance is 0.039 and the height about 0.093, so the seed is half sunk in the
            // bun.
            m.Paint(Palette.Cream).Ball(new(MathF.Cos(turn) * reach, 0.104f - (reach * reach * 7f), MathF.Sin(turn) * reach), new Vector3(0.004f, 0.003f, 0.004f), 1);
        }
    }

    /// <summary>
    /// The outline returns inside the rim 0.003 further in, so the paper has an upper side and some
    /// thickness.
    /// </summary>
    private static void DrawPaper(Model m) =>
        m.Paint(Palette.White).Lathe(Vector3.Zero, [new(0f, 0f), new(0.05f, 0f), new(0.085f, 0.022f), new(0.082f, 0.022f), new(0.05f, 0.006f), new(0f, 0.006f)], 8);
}
