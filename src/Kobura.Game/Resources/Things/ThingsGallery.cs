/*
 * Fills gallery scenes with the registry's entries, laid out in a grid. Of picks the entries by
 * group, and Show spawns each one and lets Fit turn, scale and centre it by its measured bounds.
 * Sprays keep their own size and stand on a foot, and pictures become flat cards instead of
 * spawned things. The number of rows follows from the number of entries, so a sheet grows with its
 * groups.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Resources.Building;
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

    /// <summary>
    /// "EMO_" splits the group AISplatterItem between this sheet and the sprays, so both filters
    /// must use the same mark.
    /// </summary>
    [Template("gallery-things-6")]
    public static void BuildMagic(SceneObject it) =>
        Show(it, 7, [.. Of(it, "AISplatterItem").Where(static e => e.Path.Contains("EMO_")), .. Of(it, "AISpellCasts", "AIStrokes", "HelperObjects")]);

    /// <summary>Weather isn't here: it fills the whole place.</summary>
    [Template("gallery-things-7")]
    public static void BuildSprays(SceneObject it)
    {
        ResourceEntry[] sprays =
        [
            .. Of(it, "AISplatterItem").Where(static e => !e.Path.Contains("EMO_") && !e.Path.Contains("RAIN") && !e.Path.Contains("SNOW")),
            .. Of(it, "AIEffects", "AIBloodDecals"),
        ];
        // Adding 5 before dividing by 6 rounds the rows up: 13 sprays give 18 / 6 = 3 rows.
        var grid = new GalleryGrid(6, (sprays.Length + 5) / 6, 2.6f, 2.4f);
        for (int i = 0; i < sprays.Length; i++)
        {
            var place = it.AddChild("Place", grid[i] + new Vector3(0f, 0.3f, 0f));
            place.Add<MeshRenderer>(static r => (r.Mesh, r.Material, r.CastsShadow) = (Foot, Finish.Matte.Material(), false));
            it.World.Spawn(sprays[i].Path, parent: place.Transform);
        }
    }

    /// <summary>The pictures that menus show of toys, and the cats' coats.</summary>
    [Template("gallery-things-8")]
    public static void BuildPictures(SceneObject it)
    {
        ShowPictures(it, 7, 0.9f, Of(it, "UIWeaponIcons", "Cat"));
    }

    /// <summary>
    /// Each card is 0.9 wide and as high as its texture's proportions ask: 512 by 256 pixels give
    /// 0.45. Every entry must lead to a texture, since its size is read here.
    /// </summary>
    private static void ShowPictures(SceneObject it, int columns, float height, ResourceEntry[] entries)
    {
        var grid = new GalleryGrid(columns, (entries.Length + columns - 1) / columns, 1f, height);
        for (int i = 0; i < entries.Length; i++)
        {
            var texture = it.World.Catalogue.Asset<Texture>(entries[i].Path)!;
            it.AddChild(entries[i].Key, grid[i]).Add<MeshRenderer>(r =>
            {
                r.Mesh = Card(0.9f, 0.9f * texture.Height / texture.Width);
                r.Material = new Material("picture") { Shading = Shading.Unlit, Texture = texture, Transparent = true, TwoSided = true };
                r.CastsShadow = false;
            });
        }
    }

    /// <summary>The pictures behind screens, and what shining things mirror.</summary>
    [Template("gallery-backgrounds")]
    public static void BuildBackgrounds(SceneObject it) => ShowPictures(it, 5, 0.62f, Of(it, "UIBackgrounds", "AICubeMaps"));

    /// <summary>
    /// Stands upright and faces +Z. The texture's left edge lies at +X and its upper edge at v = 0,
    /// so the order of TexCoords must match that of the corners.
    /// </summary>
    private static Mesh Card(float width, float height) => new(
        [new(width / 2f, -height / 2f, 0f), new(-width / 2f, -height / 2f, 0f), new(-width / 2f, height / 2f, 0f), new(width / 2f, height / 2f, 0f)],
        [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
        [0, 1, 2, 0, 2, 3],
        "card")
    {
        TexCoords = [new(0f, 1f), new(1f, 1f), new(1f, 0f), new(0f, 0f)],
    };

    private static readonly Mesh Foot = Shapes.Cylinder(0.8f, 0.06f, 32);

    private static void Show(SceneObject it, int columns, params string[] groups) => Show(it, columns, Of(it, groups));

    /// <summary>
    /// Keeps the registry's order, whatever the order of the groups asked for. A group without
    /// entries adds nothing.
    /// </summary>
    private static ResourceEntry[] Of(SceneObject it, params string[] groups) =>
        [.. it.World.Get<ResourceContainer>().Entries.Where(e => groups.Contains(e.Group))];

    private static void Show(SceneObject it, int columns, ResourceEntry[] entries)
    {
        var grid = new GalleryGrid(columns, (entries.Length + columns - 1) / columns, 1f, 1f);
        for (int i = 0; i < entries.Length; i++)
        {
            // Some are nothing but specks.
            var thing = it.World.Spawn(entries[i].Path, parent: it.Transform);
            // Measure can't join an empty sequence, so a thing without meshes is only moved to its
            // field and keeps its size.
            if (thing.AllBelow<MeshRenderer>().Any())
            {
                Fit(thing.Transform, grid[i]);
            }
            else
            {
                thing.Transform.LocalPosition = grid[i];
            }
        }
    }

    /// <summary>
    /// Uses world bounds as if they were local. That holds while the thing is still unscaled at the
    /// origin, and its parent is neither moved, turned nor scaled.
    /// </summary>
    private static void Fit(Transform thing, Vector3 middle)
    {
        var box = Measure(thing);
        // Something much deeper than wide would show only its narrow end, so it is turned and
        // measured again.
        if (box.Size.Z > box.Size.X * 1.3f)
        {
            thing.LocalAngles = new Vector3(0f, 65f, 0f);
            box = Measure(thing);
        }

        // Depth doesn't count: a box 2 wide and 1 high gets 0.42, however deep it is.
        float scale = 0.84f / MathF.Max(box.Size.X, box.Size.Y);
        thing.LocalScale = new Vector3(scale);
        // Scaling also moves the box's centre, so the scaled centre is taken off to bring it to
        // the field's middle.
        thing.LocalPosition = middle - (box.Center * scale);
        foreach (var part in thing.Object.AllBelow<MeshRenderer>())
        {
            part.CastsShadow = false;
        }
    }

    private static Bounds Measure(Transform thing) =>
        thing.Object.AllBelow<MeshRenderer>().Select(static r => r.WorldBounds).Aggregate(static (a, b) => a.Join(b));
}
