using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Resources.Things;

/// <summary>Sheets that show each group of the registry at a glance, every thing as large as its field.</summary>
internal static class ThingsGallery
{
    [Template("gallery-things-1")]
    public static void BuildToys(SceneObject it) => Show(it, 7, "WeaponsInHand", "AIWeapon", "AIShells");

    [Template("gallery-things-2")]
    public static void BuildScepters(SceneObject it) => Show(it, 8, "AIScepters");

    [Template("gallery-things-3")]
    public static void BuildGifts(SceneObject it) => Show(it, 7, "AIGifts", "AIThrowItems", "Loot", "AILoot", "VW", "AIGenericItem");

    [Template("gallery-things-4")]
    public static void BuildCostumes(SceneObject it) => Show(it, 7, "AIInstruments", "AIRings", "AISpikes", "AIArmors", "AINails", "Pedestal");

    [Template("gallery-things-5")]
    public static void BuildAnimals(SceneObject it) => Show(it, 4, "Pets", "AICars");

    private static void Show(SceneObject it, int columns, params string[] groups)
    {
        var entries = it.World.Get<ResourceContainer>().Entries.Where(e => groups.Contains(e.Group)).ToArray();
        var grid = new GalleryGrid(columns, (entries.Length + columns - 1) / columns, 1f, 1f);
        for (int i = 0; i < entries.Length; i++)
        {
            Fit(it.World.Spawn(entries[i].Path, parent: it.Transform).Transform, grid[i]);
        }
    }

    private static void Fit(Transform thing, Vector3 middle)
    {
        var box = Measure(thing);
        if (box.Size.Z > box.Size.X * 1.3f)
        {
            thing.LocalAngles = new Vector3(0f, 65f, 0f);
            box = Measure(thing);
        }

        float scale = 0.84f / MathF.Max(box.Size.X, box.Size.Y);
        thing.LocalScale = new Vector3(scale);
        thing.LocalPosition = middle - (box.Center * scale);
        foreach (var part in thing.Object.AllBelow<MeshRenderer>())
        {
            part.CastsShadow = false;
        }
    }

    private static Bounds Measure(Transform thing) =>
        thing.Object.AllBelow<MeshRenderer>().Select(static r => r.WorldBounds).Aggregate(static (a, b) => a.Join(b));
}
