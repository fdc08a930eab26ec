/*
 * Builds a two-storey shop house in two models: Outside holds walls, front and roof, Inside the
 * floor, ceiling, furnishing and light of the shop. Both use the same origin and measures, so they
 * fit when put at the same place with the same turn. Walls draws both faces of the walls, which
 * means that Inside alone has none. The ShopKind supplies colours, lettering and props, while the
 * house number picks the variant of roof and balcony.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

/// <summary>The origin is the middle of the front, which looks forward (Z).</summary>
internal static class ShopHouse
{
    public const float Width = 8f;
    public const float Depth = 7.2f;
    private const float HalfWidth = Width / 2f;
    private const float ShopHeight = 3.2f;
    private const float FlatHeight = 2.7f;

    /// <summary>
    /// The remainder of number by 3 chooses the variant: 0 has a saddle roof, 1 a flat roof with a
    /// tank-like block, 2 a saddle roof and laundry.
    /// </summary>
    public static Model Outside(ShopKind kind, int number)
    {
        var m = new Model();
        Opening[] front =
        [
            Opening.Door(HalfWidth), Opening.Shop(HalfWidth - 2.25f, 2.7f), Opening.Shop(HalfWidth + 2.25f, 2.7f),
        ];
        Walls(m, kind, 0f, ShopHeight, front, [Opening.Window(Depth / 2f)]);
        // The windows at 1.7, 4 and 6.3 lie at X 2.3, 0 and -2.3, the same places where Balcony
        // puts its flower boxes.
        Walls(m, kind, ShopHeight, FlatHeight, [Opening.Window(1.7f), Opening.Window(HalfWidth), Opening.Window(Width - 1.7f)], [Opening.Window(Depth / 2f)]);
        // The ledge runs from 3.06 to 3.28 and covers the seam between the storeys at 3.2.
        m.Paint(Palette.White).Block(new Vector3(-HalfWidth - 0.08f, ShopHeight - 0.14f, -0.02f), new Vector3(HalfWidth + 0.08f, ShopHeight + 0.08f, 0.17f), 0.03f);
        // The two panels stop 0.56 m from the middle, which leaves 1.12 m free for the door.
        m.Paint(kind.Accent).Block(new Vector3(-HalfWidth, 0f, 0.08f), new Vector3(-0.56f, 0.5f, 0.17f), 0.02f);
        m.Paint(kind.Accent).Block(new Vector3(0.56f, 0f, 0.08f), new Vector3(HalfWidth, 0.5f, 0.17f), 0.02f);
        Awning(m, kind.Accent);
        Sign(m, kind);
        Roof(m, kind, number);
        Balcony(m, number);
        return m;
    }

    public static Model Inside(ShopKind kind)
    {
        var m = new Model();
        m.Paint(Palette.WoodLight, Finish.Boards).Floor(-HalfWidth, -Depth, HalfWidth, 0f, 0.03f, 0.9f);
        m.Paint(Palette.White, Finish.Inner).Ceiling(-HalfWidth, -Depth, HalfWidth, 0f, ShopHeight - 0.05f);

        // This obstacle keeps out the rain and keeps the camera below the ceiling.
        m.Solid(new Vector3(-HalfWidth, ShopHeight - 0.05f, -Depth), new Vector3(HalfWidth, ShopHeight + 0.15f, 0f));
        m.Put(kind.Inside, Vector3.Zero);
        foreach (float x in (ReadOnlySpan<float>)[-2f, 2f])
        {
            m.Rod(Palette.Navy, new Vector3(x, ShopHeight, -2.4f), new Vector3(x, 2.5f, -2.4f), 0.015f, 4);
            m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(x, 2.4f, -2.4f), 0.16f, 2);
        }

        // One light serves the whole shop, since the two hanging balls merely glow. The room's
        // bounds end at the shop's height, so they leave out the flat above.
        m.Lamp(new Vector3(0f, 2.3f, -2.6f), 8f, 1.2f, room: new Bounds(new Vector3(-HalfWidth, 0f, -Depth), new Vector3(HalfWidth, ShopHeight, 0f)));
        return m;
    }

    private static void Walls(Model m, ShopKind kind, float y, float height, Opening[] front, Opening[] side)
    {
        // The order matters to the loop: wall 0 is the back, 2 the front, 1 and 3 the sides. The
        // remainder by 4 leads the last wall back to the first corner. Both sides share one array,
        // which works as its window is in the middle.
        Vector2[] corners = [new(-HalfWidth, -Depth), new(HalfWidth, -Depth), new(HalfWidth, 0f), new(-HalfWidth, 0f)];
        for (int i = 0; i < 4; i++)
        {
            new Wall(corners[i], corners[(i + 1) % 4])
            {
                Bottom = y,
                Height = height,
                Outside = kind.Wall,
                Inside = Palette.Cream,
                Dado = kind.Accent,
                DadoHeight = 0.5f,
                Openings = i == 2 ? front : i == 0 ? [] : side,
                LitWindowsOfTen = 7,
            }.Draw(m);
        }
    }

    private static void Awning(Model m, Color accent)
    {
        // An odd number of stripes gives both ends the accent colour. Each stripe is a sloping
        // cloth, a hanging edge and a short rod whose radius is half the stripe, which makes the
        // edge round.
        const int Stripes = 13;
        float width = (Width - 0.4f) / Stripes;
        for (int i = 0; i < Stripes; i++)
        {
            var at = new Vector3(-HalfWidth + 0.2f + (i * width), 2.92f, 0.15f);
            var draft = m.Paint(i % 2 == 0 ? accent : Palette.White);
            draft.Plate(at, Vector3.UnitX * width, new Vector3(0f, -0.42f, 1.2f), new Vector3(0f, 0.04f, 0.01f));
            draft.Plate(at + new Vector3(0f, -0.42f, 1.2f), Vector3.UnitX * width, new Vector3(0f, -0.17f, 0f), Vector3.UnitZ * 0.03f);
            draft.Rod(at + new Vector3(width / 2f, -0.58f, 1.2f), at + new Vector3(width / 2f, -0.58f, 1.23f), width / 2f, 8);
        }

        // One box stands for the whole awning: around 2.48 with a height of 0.88 it covers 2.04 to
        // 2.92, from the round edges to the top of the cloth.
        m.SolidOverhead(new Vector3(0f, 2.48f, 0.75f), new Vector3(Width - 0.4f, 0.88f, 1.25f));
    }

    private static void Sign(Model m, ShopKind kind)
    {
        var at = new Vector3(-HalfWidth + 0.5f, 3.95f, 0.75f);
        m.Rod(Palette.Navy, new Vector3(at.X, 4.6f, 0.1f), new Vector3(at.X, 4.6f, 1.2f), 0.03f);
        m.Rod(kind.Accent, at - (Vector3.UnitX * 0.05f), at + (Vector3.UnitX * 0.05f), 0.58f, 20);
        // The sign is put on both faces of the disc, turned opposite ways, so it can be read from
        // either end of the street. The 0.07 m lies just outside the disc's 0.05.
        m.Put(kind.Sign, at + (Vector3.UnitX * 0.07f), 90f, 0.95f);
        m.Put(kind.Sign, at - (Vector3.UnitX * 0.07f), -90f, 0.95f);
        m.Paint(kind.Accent).Block(new Vector3(-1.9f, 3.33f, 0.1f), new Vector3(1.9f, 3.83f, 0.19f), 0.03f);
        // The letters stand at Z 0.196, just before the board's face at 0.19, so the board doesn't
        // hide them.
        Lettering.Write(m, kind.Board, new Vector3(0f, 3.58f, 0.196f), 0.32f, Palette.White);
    }

    private static void Roof(Model m, ShopKind kind, int number)
    {
        float top = ShopHeight + FlatHeight;
        // The flat variant returns early, so the ridge, gables and chimney below belong to the
        // other two variants.
        if (number % 3 == 1)
        {
            m.Paint(kind.Roof).Block(new Vector3(-HalfWidth - 0.2f, top, -Depth - 0.2f), new Vector3(HalfWidth + 0.2f, top + 0.25f, 0.35f), 0.05f);
            m.Paint(kind.Wall).Block(new Vector3(-HalfWidth + 0.2f, top + 0.25f, -Depth + 0.2f), new Vector3(HalfWidth - 0.2f, top + 0.6f, -0.1f), 0.05f);
            m.Post(Palette.Teal, 1.8f, top + 0.6f, -3f, 1.4f, 1.2f, 1.4f, 0.2f);
            return;
        }

        const float Rise = 2f;
        m.SaddleRoof(kind.Roof, new Vector3(-HalfWidth - 0.3f, top - 0.15f, -Depth - 0.5f), new Vector3(HalfWidth + 0.3f, top + Rise, 0.5f), 0.18f);
        m.Paint(kind.Roof.Shade(0.88f)).Block(
            new Vector3(-HalfWidth - 0.32f, top + Rise + 0.05f, (-Depth / 2f) - 0.14f), new Vector3(HalfWidth + 0.32f, top + Rise + 0.3f, (-Depth / 2f) + 0.14f), 0.06f);
        // The saddle roof leaves the two side ends open above the walls; a triangle closes each
        // one. Its normal is the sign of x, so it points away from the house on both sides.
        foreach (float x in (ReadOnlySpan<float>)[-HalfWidth, HalfWidth])
        {
            var n = new Vector3(MathF.Sign(x), 0f, 0f);
            var gable = m.Paint(kind.Wall);
            gable.Triangle(gable.Corner(new Vector3(x, top, -Depth), n), gable.Corner(new Vector3(x, top, 0f), n), gable.Corner(new Vector3(x, top + Rise, -Depth / 2f), n));
        }

        // The chimney starts at 0.8 m above the walls, beneath the roof's slope, so that no gap
        // shows where it comes through.
        m.Post(Palette.Brick, 2.2f, top + 0.8f, -4.6f, 0.6f, 1.7f, 0.6f, 0.04f);
        m.Post(Palette.Cream, 2.2f, top + 2.5f, -4.6f, 0.75f, 0.14f, 0.75f, 0.03f);
    }

    private static void Balcony(Model m, int number)
    {
        foreach (float x in (ReadOnlySpan<float>)[-2.3f, 0f, 2.3f])
        {
            m.Post(Palette.Wood, x, ShopHeight + 0.72f, 0.28f, 1.5f, 0.2f, 0.24f, 0.02f);
            // The cast drops the fraction, so the boxes get number + 3, + 5 and + 7 and their
            // flowers differ within a house.
            Flowers.Scatter(m, new Vector3(x, ShopHeight + 0.88f, 0.28f), 0.65f, 0.08f, 9, number + (int)x + 5);
        }

        if (number % 3 == 2)
        {
            float y = ShopHeight + 2.5f;
            // The line hangs at 5.7 m, below the walls' top at 5.9, and 0.75 m before the front;
            // the two rods reach from the wall to 0.8 to carry it.
            Laundry.Draw(m, new Vector3(-HalfWidth + 0.6f, y, 0.75f), new Vector3(HalfWidth - 0.2f, y, 0.75f), number);
            m.Rod(Palette.White, new Vector3(-HalfWidth + 0.6f, y, 0f), new Vector3(-HalfWidth + 0.6f, y, 0.8f), 0.02f, 4);
            m.Rod(Palette.White, new Vector3(HalfWidth - 0.2f, y, 0f), new Vector3(HalfWidth - 0.2f, y, 0.8f), 0.02f, 4);
        }
    }
}
