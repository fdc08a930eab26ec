using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>
/// Builds the map part for a block of flats: a furnished ground-floor hall with balconies on the
/// front above it. Part hands Inside and Balconies to a Hall as callbacks and spreads the Hall's
/// Areas into its own list. Both callbacks only add to the Model they receive, in coordinates with
/// the hall's centre at x = 0, z = 0 and its front at +z.
/// </summary>
internal static class ApartmentBuilding
{
    [Listed(Order = 1)]
    public static readonly MapPart Part = new(
        "ApartmentBuilding",
        11f,
        [
            .. new Hall("ApartmentBuilding", 13f, 10f)
            {
                // Balconies repeats these figures by hand: its lowest slab is at y = 3, the same
                // as Height, and its loop runs three times, the same as UpperStoreys. Change them
                // together.
                Height = 3f, Wall = Palette.Peach, Inner = Palette.Cream, Accent = Palette.Wood, Roof = Palette.Brick, Board = "MAPLE HOUSE", HasFlatRoof = true, UpperStoreys = 3,
                Front = [Opening.Door(6.5f), Opening.Window(2.3f), Opening.Window(4.6f), Opening.Window(10.4f, 2f)],
                Inside = Inside,
                Outside = Balconies,
            }.Areas,
        ],
        new Vector3(0.4f, 1.8f, 4.2f),
        new Vector3(-3.4f, 0.7f, -1.6f))
    {
        TemplateName = "MAP_PART_1_APARTMENT_BUILDING_INTERIOR",
        Kind = "HOME",
        MeetingPoint = new(0.4f, 0f, 2f),
    };

    private static void Inside(Model m)
    {
        new Wall(new(2.2f, -5f), new(2.2f, 5f))
        {
            Height = 3f, IsIndoors = true, Outside = Palette.Cream, Inside = Palette.Cream, Openings = [Opening.Gap(6.6f, 1.6f, 2.2f)],
        }.Draw(m);
        m.Put(Furniture.Kitchen, new Vector3(-4.4f, 0f, -4.55f)).Put(Furniture.LowTable, new Vector3(-3.6f, 0.03f, 1.2f));
        m.Put(Furniture.Television, new Vector3(-6.1f, 0f, 1.2f), 90f).Put(Sofa.Prop, new Vector3(0.2f, 0f, -4.3f)).Put(Bookshelf.Prop, new Vector3(2.08f, 0f, -3.4f), -90f);
        m.Put(CafeTable.Prop, new Vector3(-2.6f, 0f, -2.4f), 90f).Put(FlowerPot.Prop, new Vector3(-6f, 0f, 4.4f), 0f, 1.6f).Put(ShoeRack.Prop, new Vector3(1.9f, 0f, 4f), -90f);
        m.Paint(Palette.Teal, Finish.Airy).Floor(-0.8f, 3.9f, 1f, 4.8f, 0.045f);
        m.Put(Furniture.BunkBed, new Vector3(5.9f, 0f, -3.8f), 180f).Put(Desk.Prop, new Vector3(3.2f, 0f, -4.6f), 180f).Put(Chair.Prop, new Vector3(3.2f, 0f, -4f), 180f);
        Rugs.Draw(m, -3.6f, 1.2f, 1.9f, Palette.Peach, Palette.Brick);
        m.Put(Furniture.CoatStand, new Vector3(1.6f, 0f, 2.6f)).Put(Piano.Prop, new Vector3(1.98f, 0f, -0.6f), -90f).Put(FlowerPot.Prop, new Vector3(-6f, 0f, -2.8f), 0f, 1.4f);
        m.Put(CafeTable.Prop, new Vector3(-0.6f, 0f, -1.9f), 20f);
        Rugs.Draw(m, 4.4f, -0.6f, 1.3f, Palette.Sky, Palette.White);
        // The first four blocks form a stack, each 0.16 high and raised by i * 0.16. The last
        // three lie in a row at x = 3.9, 4.4 and 4.9.
        for (int i = 0; i < 7; i++)
        {
            Span<Color> colors = [Palette.Red, Palette.Mustard, Palette.Teal, Palette.Leaf];
            m.Post(colors[i % 4], 4.4f + (i < 4 ? 0f : (i - 5) * 0.5f), i < 4 ? 0.05f + (i * 0.16f) : 0.05f, -0.6f + (i < 4 ? 0f : 0.5f), 0.2f, 0.16f, 0.2f, 0.02f);
        }

        m.Put(WallShelf.Prop, new Vector3(6.38f, 0f, 1f), -90f).Put(Sofa.Prop, new Vector3(4.6f, 0f, 4.2f), 180f);
        for (int i = 0; i < 3; i++)
        {
            m.Put(Furniture.Poster(i + 1, 0.6f, 0.8f), new Vector3(-2f + (i * 1.1f), 1.5f, -4.88f))
                .Put(Furniture.Poster(i + 4, 0.6f, 0.8f), new Vector3(2.32f, 1.4f, -3.6f + i), 90f);
        }
    }

    private static void Balconies(Model m)
    {
        for (int floor = 0; floor < 3; floor++)
        {
            float y = 3f + (floor * 2.8f);
            foreach (float x in (ReadOnlySpan<float>)[-4.2f, 0f, 4.2f])
            {
                // This spot is right above the door, which sits at 6.5 on a front 13 wide, so the
                // lowest floor has only the two outer balconies.
                if (floor == 0 && x == 0f)
                {
                    continue;
                }

                m.Post(Palette.White, x, y, 5.6f, 3.4f, 0.14f, 1.2f, 0.03f);
                m.Post(Palette.Teal.Vary(floor + (int)x, 0.15f), x, y + 0.14f, 6.14f, 3.4f, 0.75f, 0.08f, 0.02f);
                // The cast turns x into -4, 0 or 4, which are all even, so the floor alone
                // decides: floors 0 and 2 get flowers and floor 1 gets washing lines.
                if ((floor + (int)x) % 2 == 0)
                {
                    Flowers.Scatter(m, new Vector3(x, y + 0.8f, 6.1f), 1.3f, 0.08f, 14, floor + 4);
                }
                else
                {
                    m.Rod(Palette.Metal, new Vector3(x - 1.5f, y + 1.9f, 5.9f), new Vector3(x + 1.5f, y + 1.9f, 5.9f), 0.015f, 4);
                    Span<Color> linen = [Palette.White, Palette.Sky, Palette.Rose, Palette.Mustard];
                    for (int i = 0; i < 4; i++)
                    {
                        // Each cloth is 0.7 high from y + 1.2, so its top meets the line at y +
                        // 1.9. The 0.72 step leaves 0.16 between cloths 0.56 wide.
                        m.Post(linen[i], x - 1.1f + (i * 0.72f), y + 1.2f, 5.9f, 0.56f, 0.7f, 0.02f);
                    }
                }
            }
        }
    }
}
