/*
 * Describes a comic shop as a map part: a Hall of 10 by 9 with a flat roof and one upper storey
 * gives shell and room, and two callbacks dress them. Hall calls the inner one to place shelves, a
 * reading corner and a standing figure, and the outer one last, to hang a jagged sign on the
 * front. The fixed positions rely on the hall's size.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class MangaShop
{
    [Listed(Order = 8)]
    public static readonly MapPart Part = new(
        "MangaShop",
        9f,
        [
            .. new Hall("MangaShop", 10f, 9f)
            {
                Wall = Palette.Mustard, Inner = Palette.Plaster, Accent = Palette.Navy, Roof = Palette.Coral, Board = "COMICS", HasFlatRoof = true, UpperStoreys = 1,
                Inside = Inside,
                Outside = Outside,
            }.Areas,
        ],
        new Vector3(-1.4f, 1.9f, 4f),
        new Vector3(1.4f, 0.7f, -1.6f))
    {
        TemplateName = "MAP_PART_8_MANGA_SHOP",
        Kind = "MANGA_STORE",
        MeetingPoint = new(-2.3f, 0f, 2f),
    };

    private static void Inside(Model m)
    {
        for (int i = 0; i < 6; i++)
        {
            m.Put(Bookshelf.Prop, new Vector3(-4.1f + (i * 1.6f), 0f, -4.38f));
        }

        for (int aisle = 0; aisle < 2; aisle++)
        {
            for (int i = 0; i < 2; i++)
            {
                var at = new Vector3(-2.9f + (aisle * 2.6f), 0f, -1.9f + (i * 1.55f));
                // Two shelves share one point and turn opposite ways, so each row can be browsed
                // from both sides.
                m.Put(Bookshelf.Prop, at, 90f).Put(Bookshelf.Prop, at, -90f);
            }
        }

        m.Put(Furniture.Counter(Palette.Navy, 2.2f), new Vector3(-4f, 0f, 2.6f), 90f);
        Rugs.Draw(m, 3.2f, -0.6f, 1.6f, Palette.Sky, Palette.Navy);
        for (int i = 0; i < 5; i++)
        {
            // Five steps of 1.26 radians make about one full turn around the rug's centre at x
            // 3.2, z -0.6. Seats take degrees, 72 a step, and the added 180 turns them to face the
            // middle.
            var (sin, cos) = MathF.SinCos(i * 1.26f);
            var at = new Vector3(3.2f + (sin * 1.15f), 0.05f, -0.6f + (cos * 1.15f));
            Span<Color> colors = [Palette.Coral, Palette.Teal, Palette.Rose, Palette.Mustard, Palette.LeafLight];
            m.Paint(colors[i]).Ball(at + new Vector3(0f, 0.17f, 0f), new Vector3(0.4f, 0.26f, 0.4f), 2);
            m.Seat(at + new Vector3(0f, 0.36f, 0f), (i * 72f) + 180f);
            m.Post(colors[(i + 2) % 5], 3.2f + (sin * 0.45f), 0.06f, -0.6f + (cos * 0.45f), 0.16f, 0.03f, 0.22f);
        }

        for (int i = 0; i < 3; i++)
        {
            m.Put(Furniture.Poster(i), new Vector3(4.88f, 1.5f, -3f + (i * 1.3f)), -90f).Put(Furniture.Poster(i + 4), new Vector3(-4.88f, 1.5f, -2f + (i * 1.1f)), 90f);
        }

        m.Put(Furniture.BookTable, new Vector3(-0.9f, 0f, 2.2f), 90f).Put(Furniture.BookTable, new Vector3(1.4f, 0f, 2.6f))
            .Put(FlowerPot.Prop, new Vector3(4.5f, 0f, -4f), 0f, 1.4f);
        Hero(m, new Vector3(3.6f, 0f, 3.2f), -140f);
    }

    /// <summary>
    /// Builds a flat figure from thin layers, then turns it as a whole. The layers of the head end
    /// at z 0.01, 0.02 and 0.03, and the eyes at 0.04, so no two fronts share a plane.
    /// </summary>
    private static void Hero(Model m, Vector3 at, float yaw)
    {
        var hero = new Model();
        hero.Paint(Palette.White).Rod(new Vector3(0f, 1.5f, -0.02f), new Vector3(0f, 1.5f, 0.01f), 0.34f, 20);
        hero.Paint(Palette.Coral).Rod(new Vector3(0f, 1.5f, 0f), new Vector3(0f, 1.5f, 0.02f), 0.3f, 20);
        hero.Paint(Palette.Peach).Rod(new Vector3(0f, 1.44f, 0f), new Vector3(0f, 1.44f, 0.03f), 0.23f, 20);
        foreach (float x in (ReadOnlySpan<float>)[-0.09f, 0.09f])
        {
            hero.Paint(Palette.Navy).Rod(new Vector3(x, 1.46f, 0f), new Vector3(x, 1.46f, 0.04f), 0.045f, 10);
        }

        hero.Post(Palette.White, 0f, 0.1f, -0.005f, 0.72f, 1.14f, 0.03f);
        hero.Post(Palette.Teal, 0f, 0.12f, 0.005f, 0.64f, 1.08f, 0.03f);
        hero.Paint(Palette.Mustard).Rod(new Vector3(0f, 0.85f, 0f), new Vector3(0f, 0.85f, 0.03f), 0.17f, 5);
        hero.Post(Palette.Wood, 0f, 0f, -0.15f, 0.6f, 0.04f, 0.36f);
        hero.SolidPost(Vector3.Zero, 0.6f, 1.6f, 0.2f);
        m.Put(hero, at, yaw);
    }

    private static void Outside(Model m)
    {
        var at = new Vector3(0f, 4.9f, 4.9f);
        for (int i = 0; i < 2; i++)
        {
            var outline = new Vector2[24];
            for (int k = 0; k < outline.Length; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / outline.Length);
                // Even points reach 1.12 and odd ones 0.86 of an ellipse, which makes twelve
                // spikes. The white copy is 0.92 as large and sits 0.08 further forward, so the
                // navy one shows as a rim.
                outline[k] = new Vector2(cos * 2.1f, sin * 1.15f) * (i == 0 ? 1f : 0.92f) * (k % 2 == 0 ? 1.12f : 0.86f);
            }

            Cutout.Draw(m, i == 0 ? Palette.Navy : Palette.White, outline, at + new Vector3(0f, 0f, i * 0.08f), 0.12f);
        }

        Lettering.Write(m, "WOW", at + new Vector3(0f, 0f, 0.21f), 0.95f, Palette.Coral);
        // The rod runs back from z 4.9 to 4.4, into the front wall at 4.5, so the sign is visibly
        // held.
        m.Rod(Palette.Navy, at, at - new Vector3(0f, 0f, 0.5f), 0.06f);
    }
}
