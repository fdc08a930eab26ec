/*
 * Describes the office map part: a hall with furniture inside and a canopy, mast and bench
 * outside. Part hands the two drawing callbacks to the hall, and the areas that the hall makes
 * become the part's own. Inside goes from the counter near the entrance to the desks, the
 * glass-walled meeting corner and the walls.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class Office
{
    [Listed(Order = 3)]
    public static readonly MapPart Part = new(
        "Office",
        11f,
        [
            .. new Hall("Office", 13f, 10f)
            {
                Wall = Palette.Sky, Inner = Palette.White, Accent = Palette.Navy, Roof = Palette.Metal, Floor = Palette.Stone, Board = "TOWN PAPER", HasFlatRoof = true, UpperStoreys = 5,
                Inside = Inside,
                Outside = static m =>
                {
                    m.Post(Palette.White, 0f, 2.75f, 6f, 4.4f, 0.16f, 2.2f, 0.04f);
                    m.Rod(Palette.Metal, new Vector3(-2f, 0f, 6.9f), new Vector3(-2f, 2.75f, 6.9f), 0.07f)
                        .Rod(Palette.Metal, new Vector3(2f, 0f, 6.9f), new Vector3(2f, 2.75f, 6.9f), 0.07f);
                    // The mast's foot at 17.9 is a fixed height that isn't worked out from
                    // UpperStoreys, so check it when the storeys change.
                    m.Rod(Palette.Coral, new Vector3(3f, 17.9f, 0f), new Vector3(3f, 22f, 0f), 0.06f, 5).Put(Bench.Prop, new Vector3(4.6f, 0f, 6f));
                },
            }.Areas,
        ],
        new Vector3(5.6f, 1.9f, 4.2f),
        new Vector3(-2.6f, 0.8f, -2.4f))
    {
        TemplateName = "MAP_PART_3_OFFICE_BUILDING",
        Kind = "WISDOM",
        MeetingPoint = new(-3f, 0f, 2.6f),
    };

    private static void Inside(Model m)
    {
        m.Put(Furniture.Counter(Palette.Navy, 2.6f), new Vector3(0f, 0f, 2.1f));
        for (int i = 0; i < 8; i++)
        {
            // Desks stand in two groups of four, each with two rows that face each other. Desk 6
            // is in the second group and the front row: x = -5 + 3.9 + 0 = -1.1, z = -1.6, turned
            // by 180 degrees.
            var at = new Vector3(-5f + (i / 4 * 3.9f) + (i % 2 * 1.5f), 0f, i % 4 < 2 ? -2.3f : -1.6f);
            float yaw = i % 4 < 2 ? 0f : 180f;
            m.Put(TeacherDesk.Prop, at, yaw);
            m.Post(Palette.Navy, at.X, 0.75f, at.Z + (i % 4 < 2 ? 0.1f : -0.1f), 0.6f, 0.4f, 0.04f, 0.01f);
            m.Put(Chair.Prop, at + new Vector3(0f, 0f, i % 4 < 2 ? -0.7f : 0.7f), yaw);
        }

        Rugs.Draw(m, -4.6f, 2.6f, 1.4f, Palette.Sky, Palette.Navy);
        m.Put(Furniture.BookTable, new Vector3(-2.4f, 0f, 3.6f)).Put(Furniture.CoatStand, new Vector3(2.6f, 0f, 4.4f)).Put(Bookshelf.Prop, new Vector3(4f, 0f, 4.9f), 180f);

        m.Paint(Palette.White, Finish.Glass).Sheet(new Vector3(2.6f, 0f, -5f), Vector3.UnitY * 2.3f, Vector3.UnitZ * 3.6f);
        // Blocks the way along the glass, from z = -5 to -1.4.
        m.Solid(new Vector3(2.55f, 0f, -5f), new Vector3(2.65f, 2.4f, -1.4f));
        m.Paint(Palette.WoodLight).Lathe(new Vector3(4.5f, 0f, -2.9f), [new(0.5f, 0f), new(0.08f, 0.06f), new(0.08f, 0.6f), new(1f, 0.6f), new(1f, 0.66f), new(0f, 0.66f)], 24);
        m.SolidPost(new Vector3(4.5f, 0f, -2.9f), 1.5f, 0.66f, 1.5f);
        for (int i = 0; i < 5; i++)
        {
            // Five steps of 72 degrees close the circle. Each chair is moved back from the table
            // by 1.3 against its own facing direction, so it looks at the middle.
            float yaw = 30f + (i * 72f);
            m.Put(Chair.Prop, new Vector3(4.5f, 0f, -2.9f) - Vector3.Transform(Vector3.UnitZ * 1.3f, Angles.ToRotation(0f, yaw, 0f)), yaw);
        }

        m.Post(Palette.White, 4.5f, 1f, -4.86f, 2.4f, 1.1f, 0.05f, 0.01f);
        for (int i = 0; i < 6; i++)
        {
            // i * 3 % 5 gives 0, 3, 1, 4, 2, 0, so the bars have uneven heights from 0.15 to 0.55.
            m.Post(i % 2 == 0 ? Palette.Coral : Palette.Teal, 3.6f + (i * 0.34f), 1.2f, -4.82f, 0.2f, 0.15f + (0.1f * (i * 3 % 5)), 0.02f);
        }

        for (int i = 0; i < 4; i++)
        {
            m.Put(Furniture.Poster(i + 2, 0.7f, 0.95f), new Vector3(-5.4f + (i * 1.6f), 1.4f, -4.88f));
            m.Put(FlowerPot.Prop, new Vector3(i % 2 == 0 ? -6f : 6f, 0f, i < 2 ? 4.4f : 0.4f), 0f, 1.5f);
        }

        m.Put(Sofa.Prop, new Vector3(-5.9f, 0f, 2.4f), 90f).Put(VendingMachine.Prop, new Vector3(6f, 0f, 2.3f), -90f);
    }
}
