/*
 * Builds the stalls of each range scenario and the targets in them. AddTo registers one template
 * per scenario letter; when it is built, Fill sets up a stall for each group and leaves it to
 * AddRows for things on shelves or to AddMice for mice. Put makes one breakable target from its
 * entry in Things and spawns its look from the "range/" template of that kind. AddRows and
 * DrawStall share the shelf measures, so the boards and the things on them move together.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Combat;

/// <summary>Four ways to fill the stalls of the paint range.</summary>
internal static class RangeScenarios
{
    private const float LowerShelfMetres = 0.9f, ShelfGapMetres = 0.55f;

    private const int MostPerShelf = 5;

    /// <summary>
    /// Widens the hit box of slim things: a bottle 0.09 m wide can be hit over 0.16 m.
    /// </summary>
    private const float LeastHitWidthMetres = 0.16f;

    private static readonly Color[] Colors = [Palette.Coral, Palette.Teal, Palette.Mustard, Color.FromHex("#9A7BC9")];

    /// <summary>
    /// Fill picks the frame by the group's index, so a scenario can have at most as many groups as
    /// there are colours.
    /// </summary>
    private static readonly Prop[] Frames = [.. Colors.Select(static c => new Prop(m => DrawStall(m, c)))];

    /// <summary>
    /// Size becomes the hit box and should fit the shape drawn in RangeTargets. Put throws for a
    /// kind that isn't listed; ZOMBIE_RAT isn't, because AddMice builds it without Put.
    /// </summary>
    private static readonly Dictionary<string, (Vector3 Size, Color Color, string Sound, int Life)> Things = new()
    {
        ["GREEN_BOTTLE"] = (new(0.09f, 0.27f, 0.09f), Palette.Leaf, "Fragile_GlassShatter1", 6),
        ["GREEN_BOTTLE_GIANT"] = (new(0.21f, 0.65f, 0.21f), Palette.Leaf, "Fragile_GlassShatter3", 20),
        ["PURPLE_BOTTLE"] = (new(0.09f, 0.27f, 0.09f), Color.FromHex("#9A7BC9"), "Fragile_GlassShatter2", 6),
        ["RED_BOTTLE"] = (new(0.09f, 0.27f, 0.09f), Palette.Red, "Fragile_GlassShatter2", 6),
        ["GOLDEN_WINE_BOTTLE"] = (new(0.1f, 0.31f, 0.1f), Color.FromHex("#FFC83D"), "Fragile_GlassShatter4", 6),
        ["MEDALLION"] = (new(0.24f, 0.26f, 0.05f), Color.FromHex("#FFC83D"), "Fragile_VaseBreaking03", 6),
        ["GOLDEN_MUG"] = (new(0.17f, 0.14f, 0.13f), Color.FromHex("#FFC83D"), "Fragile_VaseBreaking02", 6),
        ["VASE_12_TERRACOTTA_02"] = (new(0.24f, 0.32f, 0.24f), Palette.Clay, "Fragile_VaseBreaking01", 6),
        ["CRATE"] = (new(0.42f, 0.4f, 0.42f), Palette.WoodLight, "Fragile_WoodenBoxBreaking01", 31),
        ["BALLOON_RED"] = (new(0.26f, 0.32f, 0.26f), Palette.Coral, "balloon_bursting_01", 1),
        ["BALLOON_BLUE"] = (new(0.26f, 0.32f, 0.26f), Palette.Sky, "balloon_bursting_01", 1),
        ["BALLOON_YELLOW"] = (new(0.26f, 0.32f, 0.26f), Palette.Mustard, "balloon_bursting_01", 1),
    };

    [CatalogueFamily("range-scenarios")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (string letter in RangeGroup.ScenarioLetters)
        {
            // Each turn of the loop has its own letter, so each template keeps the right one
            // although Fill runs later.
            catalogue.AddTemplate("ai_zombies/SHOOTING_MAP_SCENE_SCENARIO_" + letter, it => Fill(it, RangeGroup.Of(letter)));
        }
    }

    /// <summary>
    /// Stalls 0 to 3 stand at x = -14.8, -7.4, 0 and 7.4.
    /// </summary>
    public static Vector3 StallAt(int number) => new((number - 2) * 7.4f, 0f, 1f);

    public static SceneObject Put(SceneObject on, string kind, Vector3 at, RangeGroup? group = null)
    {
        var (size, color, sound, life) = Things[kind];
        // Balloons drop their colour from the object's name, which is the name that RangeLog notes
        // for a hit.
        var it = on.AddChild(kind.StartsWith("BALLOON", StringComparison.Ordinal) ? "BALLOON" : kind, at);
        on.World.Spawn("range/" + kind, parent: it.Transform);
        // A balloon floats above its string with its middle at 0.55 m, while other things stand on
        // their base.
        float middle = it.Name == "BALLOON" ? 0.55f : size.Y / 2f;
        it.Add<BoxCollider>(c => (c.Center, c.Size, c.BlocksPaths) = (new Vector3(0f, middle, 0f), Vector3.Max(size, new Vector3(LeastHitWidthMetres, 0f, 0f)), false));
        it.Add<Life>(l => l.Most = life);
        // Without a group the target can be broken, but RangeShelves doesn't count it.
        it.Add<RangeTarget>(t => t.Group = group);
        it.Add<Breakable>(b => (b.Color, b.Sound) = (color, sound));
        return it;
    }

    private static void Fill(SceneObject it, IReadOnlyList<RangeGroup> groups)
    {
        for (int i = 0; i < groups.Count; i++)
        {
            var stall = it.AddChild($"Stall {i + 1}", StallAt(i), new Vector3(0f, 180f, 0f));
            Frames[i].Build(stall.AddChild("Frame"));
            if (groups[i].IsMouse)
            {
                AddMice(stall, groups[i]);
            }
            else
            {
                AddRows(stall, groups[i]);
            }
        }
    }

    private static void AddRows(SceneObject stall, RangeGroup group)
    {
        // Up to five things share one shelf; more are split over two, with the odd one below: 9
        // gives 5 and 4. More than ten would put over five on a shelf.
        int perShelf = group.Count <= MostPerShelf ? group.Count : (group.Count + 1) / 2;
        for (int i = 0; i < group.Count; i++)
        {
            var (shelf, place) = (i / perShelf, i % perShelf);
            int here = Math.Min(perShelf, group.Count - (shelf * perShelf));
            // Centres the row and spreads it over 3 m: five things stand 0.6 m apart, from x =
            // -1.2 to 1.2. The upper row stands 0.2 m further back, like its board.
            Put(stall, group.Kind, new Vector3((place - ((here - 1) / 2f)) * (3f / here), LowerShelfMetres + (shelf * ShelfGapMetres), -0.12f - (shelf * 0.2f)), group);
        }
    }

    private static void AddMice(SceneObject stall, RangeGroup group)
    {
        // Six balloons without a group, from x = -1.25 to 1.25 on the lower shelf: they are
        // extras, and the stall can be cleared with all of them left.
        for (int i = 0; i < 6; i++)
        {
            Put(stall, "BALLOON_" + (i % 3) switch { 0 => "RED", 1 => "BLUE", _ => "YELLOW" }, new Vector3((i - 2.5f) * 0.5f, LowerShelfMetres, -0.15f));
        }

        for (int i = 0; i < group.Count; i++)
        {
            // Mice start on the ground in front of the counter, centred and staggered in three
            // depths: z = 1, 1.4, 1.8, then 1 again.
            var mouse = stall.AddChild(group.Kind, new Vector3((i - ((group.Count - 1) / 2f)) * 0.5f, 0f, 1f + (i % 3 * 0.4f)));
            stall.World.Spawn("range/ZOMBIE_RAT", parent: mouse.Transform);
            // Kinematic, so forces and gravity don't move the mouse.
            mouse.Add<RigidBody>(static b => b.IsKinematic = true);
            mouse.Add<BoxCollider>(static c => (c.Center, c.Size, c.BlocksPaths) = (new Vector3(0f, 0.12f, 0f), new Vector3(0.18f, 0.24f, 0.34f), false));
            mouse.Add<Life>(static l => l.Most = 5);
            mouse.Add<RangeTarget>(t => t.Group = group);
            mouse.Add<WindUpMouse>(static m => m.RunMetres = new Vector2(1.6f, 0.9f));
            mouse.Add<Breakable>(static b => (b.Color, b.Sound) = (Color.FromHex("#9CC39A"), "toySqueak"));
        }
    }

    private static void DrawStall(Model m, Color color)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Post(Palette.White, side * 1.75f, 0f, 0.45f, 0.1f, 2.7f, 0.1f, 0.02f);
            m.Post(Palette.White, side * 1.75f, 0f, -0.6f, 0.1f, 2.7f, 0.1f, 0.02f);
        }

        m.Paint(Color.FromHex("#E6F0F4")).Block(new(-1.75f, 0.1f, -0.66f), new(1.75f, 2.6f, -0.6f));
        m.Solid(new(-1.75f, 0f, -0.72f), new(1.75f, 2.6f, -0.6f));
        for (int shelf = 0; shelf < 2; shelf++)
        {
            float y = LowerShelfMetres + (shelf * ShelfGapMetres);
            // The upper board ends 0.2 m further back than the lower one, so things on either
            // stand 0.17 m behind its front edge.
            m.Paint(Palette.WoodLight).Block(new(-1.7f, y - 0.05f, -0.55f), new(1.7f, y, 0.05f - (shelf * 0.2f)), 0.01f);
            m.Solid(new(-1.7f, y - 0.05f, -0.55f), new(1.7f, y, 0.05f - (shelf * 0.2f)));
        }

        m.Paint(color).Block(new(-1.75f, 0f, 0.05f), new(1.75f, LowerShelfMetres - 0.06f, 0.1f), 0.01f);
        m.Solid(new(-1.75f, 0f, 0f), new(1.75f, LowerShelfMetres - 0.06f, 0.1f));
        for (int i = 0; i < 10; i++)
        {
            var stripe = i % 2 == 0 ? color : Palette.White;
            // Ten stripes of 0.38 m cover x = -1.9 to 1.9, so the awning reaches 0.15 m past the
            // posts' line on each side.
            float x = -1.9f + (i * 0.38f);
            m.Paint(stripe).Plate(new(x, 2.95f, -0.75f), new(0.38f, 0f, 0f), new(0f, -0.45f, 1.5f), new(0f, 0.03f, 0f));
            m.Paint(stripe).Rod(new(x + 0.19f, 2.46f, 0.74f), new(x + 0.19f, 2.5f, 0.78f), 0.19f, 20);
        }
    }
}
