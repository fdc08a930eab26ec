/*
 * Registers four shooting gallery scenes. AddTo gives each a letter, a colour and a callback; the
 * local Add draws the shared stall first and then lets the callback set out its targets. Row and
 * DrawStall both work out shelf heights from Board and a step of 0.55, so a change to one must be
 * made in the other, or targets float or sink.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Things;

/// <summary>Four ways to set up the shooting gallery. Each target is an object of its own, so that it can fall.</summary>
internal static class RangeScenarios
{
    /// <summary>
    /// Height of the lower shelf's top; the upper one is at 0.9 + 0.55 = 1.45.
    /// </summary>
    private const float Board = 0.9f;

    [CatalogueFamily("range-scenarios")]
    public static void AddTo(Catalogue catalogue)
    {
        Add("A", Palette.Coral, static m =>
        {
            Row(m, 0, "GREEN_BOTTLE", "PURPLE_BOTTLE", "RED_BOTTLE", "GREEN_BOTTLE", "PURPLE_BOTTLE", "RED_BOTTLE", "GREEN_BOTTLE");
            Row(m, 1, "MEDALLION", "GOLDEN_MUG", "MEDALLION", "GOLDEN_BOTTLE", "MEDALLION", "GOLDEN_MUG", "MEDALLION");
        });
        Add("B", Palette.Teal, static m =>
        {
            Row(m, 0, "VASE", "VASE", "VASE", "VASE", "VASE");
            Row(m, 1, "RED_BOTTLE", "VASE", "GOLDEN_MUG", "VASE", "RED_BOTTLE");
            for (int i = 0; i < 6; i++)
            {
                // Stacks six crates three, two and one high, beside the stall. first is the index
                // that begins a level, and (2 - level) / 2 centres it: offsets -1, 0, 1, then
                // -0.5, 0.5, then 0.
                int level = i < 3 ? 0 : i < 5 ? 1 : 2;
                int first = level == 0 ? 0 : level == 1 ? 3 : 5;
                m.Thing("range/CRATE", new(((i - first - ((2 - level) / 2f)) * 0.46f) + 3f, level * 0.41f, 1f), level * 7f);
            }
        });
        Add("C", Palette.Mustard, static m =>
        {
            Row(m, 0, "GREEN_BOTTLE_GIANT", "GREEN_BOTTLE_GIANT", "GREEN_BOTTLE_GIANT");
            string[] colors = ["RED", "BLUE", "YELLOW"];
            for (int i = 0; i < 12; i++)
            {
                // Two rows of six, as i / 6 is a whole-number division: heights 1.85 and 2.2, with
                // the upper row 0.3 further forward. Colours repeat every three.
                m.Thing("range/BALLOON_" + colors[i % 3], new(((i % 6) - 2.5f) * 0.5f, 1.85f + (i / 6 * 0.35f), (i / 6 * 0.3f) - 0.1f));
            }
        });
        Add("D", Color.FromHex("#9A7BC9"), static m =>
        {
            Row(m, 1, "GOLDEN_MUG", "GOLDEN_BOTTLE", "GOLDEN_MUG", "GOLDEN_BOTTLE", "GOLDEN_MUG");
            for (int i = 0; i < 7; i++)
            {
                // Spread from -1.65 to 1.65 on the ground before the stall, in three depths: 1.1,
                // 1.5 and 1.9.
                m.Thing("range/ZOMBIE_RAT", new((i - 3f) * 0.55f, 0f, 1.1f + (i % 3 * 0.4f)), i * 50f);
            }
        });

        void Add(string letter, Color color, Action<Model> fill) => catalogue.AddThing("ai_zombies/SHOOTING_MAP_SCENE_SCENARIO_" + letter, m =>
        {
            DrawStall(m, color);
            fill(m);
        });
    }

    private static void Row(Model m, int shelf, params ReadOnlySpan<string> targets)
    {
        for (int i = 0; i < targets.Length; i++)
        {
            // Shares a width of 3 among the targets and centres them: five stand 0.6 apart, from
            // -1.2 to 1.2. The upper shelf's row stands 0.2 further back.
            m.Thing("range/" + targets[i], new((i - ((targets.Length - 1) / 2f)) * (3f / targets.Length), Board + (shelf * 0.55f), -0.12f - (shelf * 0.2f)));
        }
    }

    private static void DrawStall(Model m, Color color)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Post(Palette.White, side * 1.75f, 0f, 0.45f, 0.1f, 2.7f, 0.1f, 0.02f);
            m.Post(Palette.White, side * 1.75f, 0f, -0.6f, 0.1f, 2.7f, 0.1f, 0.02f);
        }

        m.Paint(Palette.Navy).Block(new(-1.75f, 0.1f, -0.66f), new(1.75f, 2.6f, -0.6f));
        for (int shelf = 0; shelf < 2; shelf++)
        {
            float y = Board + (shelf * 0.55f);
            m.Paint(Palette.WoodLight).Block(new(-1.7f, y - 0.05f, -0.55f), new(1.7f, y, 0.05f - (shelf * 0.2f)), 0.01f);
            // Same corners as the painted board, so that what is seen and what is solid agree.
            m.Solid(new(-1.7f, y - 0.05f, -0.55f), new(1.7f, y, 0.05f - (shelf * 0.2f)));
        }

        m.Paint(color).Block(new(-1.75f, 0f, 0.05f), new(1.75f, Board - 0.06f, 0.1f), 0.01f);
        for (int i = 0; i < 10; i++)
        {
            var stripe = i % 2 == 0 ? color : Palette.White;
            // Ten stripes of 0.38 cover the roof from -1.9 to 1.9. The rounded ends below have a
            // radius of 0.19, half a stripe, so they meet edge to edge.
            float x = -1.9f + (i * 0.38f);
            m.Paint(stripe).Plate(new(x, 2.95f, -0.75f), new(0.38f, 0f, 0f), new(0f, -0.45f, 1.5f), new(0f, 0.03f, 0f));
            m.Paint(stripe).Rod(new(x + 0.19f, 2.46f, 0.74f), new(x + 0.19f, 2.5f, 0.78f), 0.19f, 20);
        }

        m.SolidPost(new(0f, 0f, -0.28f), 3.6f, 2.7f, 0.75f);
    }
}
