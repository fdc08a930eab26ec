/*
 * Draws a sports car and a shopping cart from simple shapes and registers both in the catalogue.
 * Each drawing method paints its parts, adds its seats and ends with one plain solid box around
 * the body. Sizes are written out as numbers, so parts that touch have to be moved together.
 * Forward is positive Z, and mirrored parts come from loops in which side is -1 and then 1.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Things;

/// <summary>What one can ride on wheels: a car and a shopping cart. Each has a seat.</summary>
internal static class Rides
{
    private static readonly Color Dark = Color.FromHex("#3B3048");

    [CatalogueFamily("rides")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("Car Items/SPORT_CAR", DrawCar);
        catalogue.AddThing("Car Items/SHOPPING_CART", DrawCart);
    }

    private static void DrawCar(Model m)
    {
        m.Paint(Palette.Coral).Block(new(-0.75f, 0.25f, -1.55f), new(0.75f, 0.72f, 1.6f), 0.2f);
        m.Paint(Palette.Coral).Ball(new(0f, 0.62f, 0.95f), new Vector3(0.68f, 0.24f, 0.62f), 3);
        m.Paint(Palette.Cream).Block(new(-0.77f, 0.36f, -1.57f), new(0.77f, 0.46f, 1.62f), 0.05f);
        m.Paint(Palette.Cream).Block(new(-0.56f, 0.66f, -0.85f), new(0.56f, 0.74f, 0.35f), 0.03f);
        m.Paint(Palette.Wood).Block(new(-0.52f, 0.7f, -0.95f), new(0.52f, 1.12f, -0.75f), 0.08f);
        // A corner and two edges: 1.12 across, then 0.36 up while leaning 0.16 back.
        m.Paint(Palette.Sky).Plate(new(-0.56f, 0.72f, 0.4f), new(1.12f, 0f, 0f), new(0f, 0.36f, -0.16f), new(0f, 0.01f, 0.03f));
        // Steering column and wheel share X = -0.28 with one of the two seats, so moving that seat
        // means moving them too.
        m.Rod(Palette.Navy, new(-0.28f, 0.78f, 0.3f), new(-0.28f, 0.9f, 0.14f), 0.02f);
        m.Rod(Palette.Navy, new(-0.28f, 0.89f, 0.15f), new(-0.28f, 0.91f, 0.12f), 0.15f, 20);
        for (int side = -1; side <= 1; side += 2)
        {
            m.Paint(Palette.Cream, Finish.Glow).Ball(new(side * 0.48f, 0.6f, 1.53f), new Vector3(0.13f, 0.13f, 0.08f), 2);
            m.Paint(Palette.Red).Ball(new(side * 0.52f, 0.58f, -1.54f), new Vector3(0.1f, 0.07f, 0.04f), 2);
            foreach (float z in (ReadOnlySpan<float>)[-0.95f, 1f])
            {
                // Radius and axle height are both 0.3, so the tyre just touches the ground. The
                // white hub sticks out 0.02 further to stay visible.
                m.Rod(Dark, new(side * 0.6f, 0.3f, z), new(side * 0.82f, 0.3f, z), 0.3f, 24);
                m.Rod(Palette.White, new(side * 0.8f, 0.3f, z), new(side * 0.84f, 0.3f, z), 0.17f, 20);
            }

            m.Seat(new Vector3(side * 0.28f, 0.74f, -0.5f));
        }

        Emblem.Draw(m.Paint(Palette.Mustard), Emblem.Star, new(0f, 0.58f, 1.6f), 0.1f, 0.03f);
        m.SolidPost(Vector3.Zero, 1.5f, 0.75f, 3.1f);
    }

    private static void DrawCart(Model m)
    {
        // Six hoops make the basket, from height 0.42 to 0.87. It widens from 0.25 to 0.31 on each
        // side and its front moves from 0.42 to 0.52, while the back stays at -0.4. The last hoop
        // is the thicker, coloured rim.
        for (int i = 0; i <= 5; i++)
        {
            float y = 0.42f + (i * 0.09f);
            float wide = 0.25f + (i * 0.012f);
            float front = 0.42f + (i * 0.02f);
            var color = i == 5 ? Palette.Coral : Palette.Metal;
            float thick = i == 5 ? 0.02f : 0.008f;
            m.Rod(color, new(-wide, y, front), new(wide, y, front), thick);
            m.Rod(color, new(-wide, y, -0.4f), new(wide, y, -0.4f), thick);
            for (int side = -1; side <= 1; side += 2)
            {
                m.Rod(color, new(side * wide, y, -0.4f), new(side * wide, y, front), thick);
            }
        }

        // The floor fills the lowest hoop: 0.82 deep around 0.01 reaches from -0.4 to 0.42.
        m.Post(Palette.Metal, 0f, 0.405f, 0.01f, 0.5f, 0.02f, 0.82f);
        for (int i = 0; i <= 6; i++)
        {
            // Runs from 0 to 1 along the sides and across the front. The bars' ends repeat the
            // measures of the lowest and highest hoops, so a change to the hoops must be made here
            // as well.
            float part = i / 6f;
            for (int side = -1; side <= 1; side += 2)
            {
                m.Rod(Palette.Metal, new(side * 0.25f, 0.42f, -0.4f + (part * 0.82f)), new(side * 0.31f, 0.87f, -0.4f + (part * 0.92f)), 0.008f);
            }

            m.Rod(Palette.Metal, new(-0.25f + (part * 0.5f), 0.42f, 0.42f), new(-0.31f + (part * 0.62f), 0.87f, 0.52f), 0.008f);
        }

        m.Rod(Palette.Coral, new(-0.3f, 0.98f, -0.55f), new(0.3f, 0.98f, -0.55f), 0.026f, 12);
        for (int side = -1; side <= 1; side += 2)
        {
            m.Rod(Palette.MetalDark, new(side * 0.29f, 0.98f, -0.55f), new(side * 0.25f, 0.42f, -0.38f), 0.016f);
            foreach (float z in (ReadOnlySpan<float>)[-0.34f, 0.36f])
            {
                m.Rod(Palette.MetalDark, new(side * 0.22f, 0.41f, z), new(side * 0.22f, 0.08f, z), 0.014f);
                // Wheels of radius 0.08 with their axles at 0.08, so they stand on the ground.
                m.Rod(Dark, new((side * 0.22f) - 0.02f, 0.08f, z), new((side * 0.22f) + 0.02f, 0.08f, z), 0.08f, 16);
            }
        }

        // Just above the basket's floor, so the rider sits inside.
        m.Seat(new Vector3(0f, 0.44f, -0.1f));
        m.SolidPost(Vector3.Zero, 0.6f, 0.9f, 1f);
    }
}
