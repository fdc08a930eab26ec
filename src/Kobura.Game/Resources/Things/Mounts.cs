/*
 * Adds five rideable things to the catalogue and draws each from balls, rods, blocks and plates.
 * The ground is y = 0, the front is towards +z, and loops over side = -1 and 1 draw the left and
 * right halves. Every drawing also sets at least one seat and one solid body, which is a plain box
 * much simpler than the shape. The three animals get their seat from DrawSaddle, so its height has
 * to fit the back that was drawn before.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Things;

/// <summary>Whatever one can ride: a car, a shopping cart, a horse, a dragon and a caterpillar. Each has a seat.</summary>
internal static class Mounts
{
    private static readonly Color Dark = Color.FromHex("#3B3048");

    [CatalogueFamily("mounts")]
    public static void AddTo(Catalogue catalogue)
    {
        // The names are what the catalogue knows the things by, and they needn't match the
        // drawing: CENTIPEDE_AI is a caterpillar.
        catalogue.AddThing("Car Items/SPORT_CAR", DrawCar);
        catalogue.AddThing("Car Items/SHOPPING_CART", DrawCart);
        catalogue.AddThing("Car Items/HORSE_PLUS_AI", DrawHorse);
        catalogue.AddThing("Car Items/DRAGON_AI", DrawDragon);
        catalogue.AddThing("Car Items/CENTIPEDE_AI", DrawCaterpillar);
    }

    private static void DrawCar(Model m)
    {
        m.Paint(Palette.Coral).Block(new(-0.75f, 0.25f, -1.55f), new(0.75f, 0.72f, 1.6f), 0.2f);
        m.Paint(Palette.Coral).Ball(new(0f, 0.62f, 0.95f), new Vector3(0.68f, 0.24f, 0.62f), 3);
        // Reaches 0.02 beyond the body at the sides, front and back, so that it shows as a stripe
        // around the car.
        m.Paint(Palette.Cream).Block(new(-0.77f, 0.36f, -1.57f), new(0.77f, 0.46f, 1.62f), 0.05f);
        m.Paint(Palette.Cream).Block(new(-0.56f, 0.66f, -0.85f), new(0.56f, 0.74f, 0.35f), 0.03f);
        m.Paint(Palette.Wood).Block(new(-0.52f, 0.7f, -0.95f), new(0.52f, 1.12f, -0.75f), 0.08f);
        // One corner and three edges: 1.12 across from -0.56 to 0.56, then up while leaning back
        // by 0.16, then the thickness.
        m.Paint(Palette.Sky).Plate(new(-0.56f, 0.72f, 0.4f), new(1.12f, 0f, 0f), new(0f, 0.36f, -0.16f), new(0f, 0.01f, 0.03f));
        m.Rod(Palette.Navy, new(-0.28f, 0.78f, 0.3f), new(-0.28f, 0.9f, 0.14f), 0.02f);
        // A very short, thick rod makes the steering wheel. It shares x = -0.28 with the seat of
        // side -1.
        m.Rod(Palette.Navy, new(-0.28f, 0.89f, 0.15f), new(-0.28f, 0.91f, 0.12f), 0.15f, 20);
        for (int side = -1; side <= 1; side += 2)
        {
            m.Paint(Palette.Cream, Finish.Glow).Ball(new(side * 0.48f, 0.6f, 1.53f), new Vector3(0.13f, 0.13f, 0.08f), 2);
            m.Paint(Palette.Red).Ball(new(side * 0.52f, 0.58f, -1.54f), new Vector3(0.1f, 0.07f, 0.04f), 2);
            foreach (float z in (ReadOnlySpan<float>)[-0.95f, 1f])
            {
                // A radius of 0.3 at height 0.3 lets the tyre touch the ground. The white hub ends
                // at 0.84, which is 0.02 further out than the tyre.
                m.Rod(Dark, new(side * 0.6f, 0.3f, z), new(side * 0.82f, 0.3f, z), 0.3f, 24);
                m.Rod(Palette.White, new(side * 0.8f, 0.3f, z), new(side * 0.84f, 0.3f, z), 0.17f, 20);
            }

            m.Seat(new Vector3(side * 0.28f, 0.74f, -0.5f));
        }

        Emblem.Draw(m.Paint(Palette.Mustard), Emblem.Star, new(0f, 0.58f, 1.6f), 0.1f, 0.03f);
        // Covers the body up to 0.75; the backrest and the windscreen rise above it.
        m.SolidPost(Vector3.Zero, 1.5f, 0.75f, 3.1f);
    }

    private static void DrawCart(Model m)
    {
        // Six hoops make the basket. From bottom to top, half the width grows from 0.25 to 0.31
        // and the front from 0.42 to 0.52, while the back stays at -0.4. The last hoop is the
        // thick coral rim.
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

        m.Post(Palette.Metal, 0f, 0.405f, 0.01f, 0.5f, 0.02f, 0.82f);
        // Seven wires on each side and at the front join the lowest hoop to the rim. Their ends
        // repeat the hoops' measures, such as 0.82 = 0.42 + 0.4 and 0.92 = 0.52 + 0.4, so a change
        // to the hoops has to be made here too.
        for (int i = 0; i <= 6; i++)
        {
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
            // Runs from the handle down to the back of the basket floor, which holds the handle in
            // place.
            m.Rod(Palette.MetalDark, new(side * 0.29f, 0.98f, -0.55f), new(side * 0.25f, 0.42f, -0.38f), 0.016f);
            foreach (float z in (ReadOnlySpan<float>)[-0.34f, 0.36f])
            {
                m.Rod(Palette.MetalDark, new(side * 0.22f, 0.41f, z), new(side * 0.22f, 0.08f, z), 0.014f);
                // Centre height and radius are both 0.08, so the wheels stand on the ground.
                m.Rod(Dark, new((side * 0.22f) - 0.02f, 0.08f, z), new((side * 0.22f) + 0.02f, 0.08f, z), 0.08f, 16);
            }
        }

        // The rider sits inside the basket, just above its floor, which ends at 0.425.
        m.Seat(new Vector3(0f, 0.44f, -0.1f));
        m.SolidPost(Vector3.Zero, 0.6f, 0.9f, 1f);
    }

    private static void DrawHorse(Model m)
    {
        var (coat, mane) = (Palette.Wood, Palette.Cream);
        m.Paint(coat).Ball(new(0f, 1f, -0.05f), new Vector3(0.32f, 0.34f, 0.68f), 3);
        // The last number is the radius at the far end: the neck narrows from 0.22 to 0.14 towards
        // the head.
        m.Paint(coat).Rod(new(0f, 1.1f, 0.42f), new(0f, 1.62f, 0.72f), 0.22f, 18, 0.14f);
        m.Paint(coat).Ball(new(0f, 1.68f, 0.8f), new Vector3(0.17f, 0.18f, 0.22f), 3);
        m.Paint(mane).Ball(new(0f, 1.59f, 0.98f), new Vector3(0.125f, 0.115f, 0.16f), 3);
        for (int i = 0; i < 7; i++)
        {
            // Tufts follow the back of the neck downwards, from (1.83, 0.7) in y and z to (1.23,
            // 0.31).
            m.Paint(mane.Vary(i)).Ball(new(0f, 1.83f - (i * 0.1f), 0.7f - (i * 0.065f)), new Vector3(0.07f, 0.1f, 0.09f), 2);
        }

        m.Paint(mane).Rod(new(0f, 1.12f, -0.66f), new(0f, 0.62f, -0.92f), 0.08f, 14, 0.13f);
        m.Paint(mane).Ball(new(0f, 0.6f, -0.93f), new Vector3(0.13f, 0.16f, 0.12f), 2);
        for (int side = -1; side <= 1; side += 2)
        {
            foreach (float z in (ReadOnlySpan<float>)[-0.45f, 0.38f])
            {
                // Leg, sock and hoof from top to bottom. The leg ends at 0.2, inside the sock that
                // starts at 0.24, so no gap shows between them.
                m.Paint(coat).Rod(new(side * 0.17f, 0.9f, z), new(side * 0.17f, 0.2f, z), 0.125f, 16, 0.085f);
                m.Paint(mane).Rod(new(side * 0.17f, 0.24f, z), new(side * 0.17f, 0.09f, z), 0.1f, 16, 0.115f);
                m.Paint(Palette.WoodDark).Rod(new(side * 0.17f, 0.09f, z), new(side * 0.17f, 0f, z), 0.1f, 16, 0.11f);
            }

            m.Paint(coat).Ball(new(side * 0.1f, 1.88f, 0.72f), new Vector3(0.04f, 0.09f, 0.03f), 2);
            m.Paint(Dark).Ball(new(side * 0.145f, 1.72f, 0.9f), new Vector3(0.03f, 0.045f, 0.035f), 2);
            m.Paint(Dark).Ball(new(side * 0.05f, 1.61f, 1.125f), 0.014f, 1);
        }

        // The back's highest point is 1 + 0.34 = 1.34 at z = -0.05, so the saddle sits right on
        // it.
        DrawSaddle(m, 1.33f, -0.05f, 0.34f);
        // Ends at the height of the back; neck and head are not solid.
        m.SolidPost(Vector3.Zero, 0.6f, 1.3f, 1.4f);
    }

    private static void DrawDragon(Model m)
    {
        var (skin, belly) = (Palette.Teal, Palette.Cream);
        m.Paint(skin).Ball(new(0f, 0.95f, 0f), new Vector3(0.6f, 0.6f, 0.95f), 3);
        // Set lower and further forward than the body, so only its underside and chest come out of
        // the skin: its lowest point is 0.3, that of the body 0.35.
        m.Paint(belly).Ball(new(0f, 0.82f, 0.12f), new Vector3(0.5f, 0.52f, 0.88f), 3);
        m.Paint(skin).Rod(new(0f, 1.15f, 0.6f), new(0f, 1.95f, 1.05f), 0.36f, 20, 0.26f);
        m.Paint(skin).Ball(new(0f, 2.08f, 1.15f), new Vector3(0.4f, 0.36f, 0.42f), 3);
        m.Paint(belly).Ball(new(0f, 1.98f, 1.47f), new Vector3(0.27f, 0.2f, 0.24f), 3);
        for (int i = 0; i < 6; i++)
        {
            // Tail balls shrink from 0.34 to 0.09 as they go back and down. A heart stands on
            // each: for i = 2 the size is 0.24, the ball's top is at 0.9 and the heart at 0.926.
            float size = 0.34f - (i * 0.05f);
            m.Paint(skin).Ball(new(0f, 0.78f - (i * 0.06f), -0.8f - (i * 0.24f)), new Vector3(size, size, size * 1.1f), 2);
            Emblem.Draw(m.Paint(Palette.Mustard), Emblem.Heart, new(0f, 0.83f + (size * 0.9f) - (i * 0.06f), -0.8f - (i * 0.24f)), 0.09f, 0.05f);
        }

        for (int side = -1; side <= 1; side += 2)
        {
            for (int i = 0; i < 4; i++)
            {
                // Four flat ovals make a wing. Each is further out, higher and further back than
                // the one before, and less tall, from 0.3 down to 0.165.
                m.Paint(i % 2 == 0 ? Palette.Mustard : Palette.Coral).Ball(new(side * (0.68f + (i * 0.21f)), 1.5f + (i * 0.13f), -0.1f - (i * 0.07f)), new Vector3(0.23f, 0.3f - (i * 0.045f), 0.05f), 3);
            }

            foreach (float z in (ReadOnlySpan<float>)[-0.5f, 0.5f])
            {
                m.Paint(skin).Rod(new(side * 0.38f, 0.75f, z), new(side * 0.42f, 0.12f, z), 0.23f, 18, 0.2f);
                m.Paint(belly).Ball(new(side * 0.42f, 0.1f, z + 0.08f), new Vector3(0.22f, 0.11f, 0.27f), 2);
            }

            m.Paint(Palette.Mustard).Rod(new(side * 0.18f, 2.36f, 1.02f), new(side * 0.26f, 2.62f, 0.88f), 0.07f, 14, 0.03f);
            m.Paint(Palette.White).Ball(new(side * 0.21f, 2.2f, 1.46f), new Vector3(0.1f, 0.12f, 0.07f), 2);
            // Reaches z = 1.545, a little beyond the white's 1.53, and would vanish inside it if
            // only one of them were moved.
            m.Paint(Dark).Ball(new(side * 0.2f, 2.2f, 1.515f), new Vector3(0.055f, 0.08f, 0.03f), 2);
            m.Paint(Dark).Ball(new(side * 0.09f, 2.05f, 1.69f), 0.025f, 1);
        }

        DrawSaddle(m, 1.54f, -0.1f, 0.4f);
        // Holds the trunk alone: wings, tail, neck and head pass through things.
        m.SolidPost(Vector3.Zero, 1.1f, 1.5f, 1.8f);
    }

    private static void DrawCaterpillar(Model m)
    {
        for (int i = 0; i < 7; i++)
        {
            // Seven segments from z = 0.9 back to -1.98. They are 0.64 long but only 0.48 apart,
            // so neighbours overlap by 0.16 and the body has no gaps.
            float z = 0.9f - (i * 0.48f);
            m.Paint(i % 2 == 0 ? Palette.LeafLight : Palette.Leaf).Ball(new(0f, 0.48f, z), new Vector3(0.36f, 0.36f, 0.32f), 3);
            for (int side = -1; side <= 1; side += 2)
            {
                // Half as high as its centre is above the ground times two, so each foot just
                // touches y = 0.
                m.Paint(Palette.Coral).Ball(new(side * 0.2f, 0.1f, z), new Vector3(0.11f, 0.1f, 0.14f), 2);
            }
        }

        m.Paint(Palette.LeafLight).Ball(new(0f, 0.85f, 1.3f), new Vector3(0.44f, 0.42f, 0.4f), 3);
        m.Paint(Palette.Coral).Ball(new(0f, 0.78f, 1.68f), new Vector3(0.07f, 0.05f, 0.05f), 2);
        for (int side = -1; side <= 1; side += 2)
        {
            m.Paint(Palette.White).Ball(new(side * 0.17f, 0.95f, 1.61f), new Vector3(0.12f, 0.14f, 0.09f), 2);
            m.Paint(Dark).Ball(new(side * 0.16f, 0.95f, 1.685f), new Vector3(0.06f, 0.08f, 0.03f), 2);
            m.Paint(Palette.Rose).Ball(new(side * 0.29f, 0.79f, 1.55f), new Vector3(0.07f, 0.045f, 0.07f), 2);
            m.Rod(Palette.Leaf, new(side * 0.14f, 1.2f, 1.3f), new(side * 0.24f, 1.5f, 1.38f), 0.025f);
            // Sits on the tip of the feeler, which ends at 1.5, and has to move with it.
            m.Paint(Palette.Mustard).Ball(new(side * 0.24f, 1.53f, 1.39f), 0.07f, 2);
        }

        // Fits the third segment, whose centre is at 0.9 - 0.96 = -0.06 and whose top is at 0.84.
        DrawSaddle(m, 0.83f, -0.06f, 0.3f);
        // Moved back by 0.2, as the tail reaches further from the origin than the head; it covers
        // z from -1.7 to 1.3.
        m.SolidPost(new(0f, 0f, -0.2f), 0.7f, 0.8f, 3f);
    }

    /// <summary>
    /// Takes the height of the back, the middle along z and half the width. The cushion's centre
    /// lies 0.04 below that height, so it sinks into the back instead of floating, and the seat is
    /// 0.04 above: for the horse's 1.33 that gives 1.29 and 1.37. The mustard rolls behind and in
    /// front frame the rider.
    /// </summary>
    private static void DrawSaddle(Model m, float y, float z, float half)
    {
        m.Paint(Palette.Coral).Ball(new(0f, y - 0.04f, z), new Vector3(half * 0.95f, 0.09f, 0.33f), 3);
        m.Paint(Palette.Mustard).Ball(new(0f, y + 0.02f, z - 0.24f), new Vector3(half * 0.6f, 0.11f, 0.06f), 2);
        m.Paint(Palette.Mustard).Ball(new(0f, y + 0.03f, z + 0.26f), new Vector3(0.06f, 0.09f, 0.05f), 2);
        m.Seat(new Vector3(0f, y + 0.04f, z));
    }
}
