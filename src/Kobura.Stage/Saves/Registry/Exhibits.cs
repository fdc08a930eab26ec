/*
 * Registers catalogue templates through which the entries of the resource table can be looked at,
 * singly or as a sheet for a whole group. AddTo only registers callbacks; the objects are built
 * when a template is made. ShowOne and ShowAll both rely on Show, which picks a form for each kind
 * of resource: the thing itself, a ball, a card with a picture, a person or a sheet of paper. Two
 * small components keep movements and sounds repeating. Screens are the exception, since they are
 * opened in the interface instead of being placed in the world.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Stage.Saves;

/// <summary>Templates that show what the registry has: "registry/GROUP/KEY" shows one thing, "registry/GROUP" all things of a group.</summary>
public static class Exhibits
{
    public const string Folder = "registry/";

    private const float SheetAspectRatio = 16f / 9f;

    private static readonly Material Paper = new("paper") { Tint = Color.FromHex("#FFFDF7"), Shading = Shading.Unlit };
    private static readonly Material Wall = new("wall") { Tint = Color.FromHex("#9DB4BF"), Shading = Shading.Unlit };

    [CatalogueFamily("registry")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var group in ResourceTable.Read().GroupBy(static e => e.Group))
        {
            ResourceEntry[] entries = [.. group];
            catalogue.AddTemplate(Folder + group.Key, it => ShowAll(it, entries));
            foreach (var entry in entries)
            {
                catalogue.AddTemplate($"{Folder}{entry.Group}/{entry.Key}", it => ShowOne(it, entry));
            }
        }
    }

    private static void ShowOne(SceneObject it, ResourceEntry entry)
    {
        // A screen is opened for real and leaves the object itself empty.
        if (entry.Kind == ResourceKind.Screen)
        {
            it.World.Interface.Open(entry.Path);
            return;
        }

        Show(it, entry);
        // Sounds repeat only when shown singly. On a sheet they appear just as wave pictures, so
        // they don't all play at once.
        if (entry.Kind == ResourceKind.Sound)
        {
            it.Add<PlaysAgain>(p => p.Sound = entry.Path);
        }
    }

    private static void ShowAll(SceneObject it, ResourceEntry[] entries)
    {
        // Only a group made up wholly of screens becomes a DialogSheet; in a mixed group Show puts
        // a paper with the path in the screen's place. Distinct keeps a path with several entries
        // from being opened twice.
        if (entries.All(static e => e.Kind == ResourceKind.Screen))
        {
            it.Add(new DialogSheet { Dialogs = [.. entries.Select(static e => e.Path).Distinct()] });
            return;
        }

        // Chooses columns so that the sheet is about as wide as 16:9. For 20 entries, the root of
        // 20 * 1.78 is 5.96, so there are 6 columns, and (20 + 5) / 6 gives 4 rows, rounded up.
        int columns = (int)MathF.Ceiling(MathF.Sqrt(entries.Length * SheetAspectRatio));
        var grid = new GalleryGrid(columns, (entries.Length + columns - 1) / columns, 1f, 1.1f);
        // Rows are 1.1 apart, so (Rows - 1) * 0.55 is the middle between the lowest and the
        // highest.
        it.AddChild("Wall", new Vector3(0f, ((grid.Rows - 1) * 0.55f) - 0.08f, -0.6f)).Add<MeshRenderer>(r =>
            (r.Mesh, r.Material, r.CastsShadow) = (Shapes.Box(new Vector3(columns + 0.9f, (grid.Rows * 1.1f) + 0.5f, 0.05f)), Wall, false));
        for (int i = 0; i < entries.Length; i++)
        {
            var place = it.AddChild(entries[i].Key, grid[i]);
            // The thing gets a child of its own, so that FitsItsField works on it and not on the
            // name below.
            var thing = place.AddChild("Thing");
            thing.Add<FitsItsField>();
            Show(thing, entries[i]);
            string name = InTwoLines(entries[i].Key);
            // Letters shrink once the longest line has more than 21 characters: 34 characters give
            // 1.7 / 34 = 0.05.
            place.AddChild("Name", new Vector3(0f, -0.51f, 0f)).Add<TextLabel>(t => (t.Text, t.LetterMetres) = (name, MathF.Min(0.08f, 1.7f / name.Split('\n').Max(static l => l.Length))));
        }
    }

    private static string InTwoLines(string name)
    {
        // A break may come after "_" or a space, or between a small and a capital letter, with at
        // least four characters on each side. Math.Max keeps the count from going negative for
        // short names.
        int[] breaks = [.. Enumerable.Range(4, Math.Max(0, name.Length - 7)).Where(i => name[i - 1] is '_' or ' ' || (char.IsUpper(name[i]) && char.IsLower(name[i - 1])))];
        // Takes the break nearest the middle. "UNIFORM_BLUE_RIBBON_RED" has 23 characters and
        // breaks at 8 and 13; 13 is closer, so the lines are "UNIFORM_BLUE_" and "RIBBON_RED". The
        // length test must come first, as MinBy throws on an empty array.
        return name.Length <= 14 || breaks.Length == 0 ? name : name.Insert(breaks.MinBy(i => Math.Abs((i * 2) - name.Length)), "\n");
    }

    private static void Show(SceneObject it, ResourceEntry entry)
    {
        var registry = it.World.Get<ResourceContainer>();
        // A texture, material or sound that the registry doesn't find fails its "when" and shows
        // nothing.
        switch (entry.Kind)
        {
            case ResourceKind.Template:
                registry.Make(entry.Group, entry.Key, parent: it.Transform);
                break;
            case ResourceKind.Texture when registry.Texture(entry.Group, entry.Key) is { } texture:
                AddCard(it, texture);
                if (texture.IsTarget)
                {
                    // The texture stays empty unless a camera draws into it.
                    it.AddChild("Film", new Vector3(1.5f, 0.5f, 3f), new Vector3(8f, 195f, 0f)).Add<Camera>(c => c.Target = texture);
                }

                break;
            case ResourceKind.Material when registry.Material(entry.Group, entry.Key) is { } material:
                it.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (Shapes.Ball(0.5f, 4), material));
                break;
            case ResourceKind.Sound when registry.Sound(entry.Group, entry.Key) is { } sound:
                AddCard(it, new Texture(WavePicture.Of(sound), sound.Name));
                break;
            case ResourceKind.Movement:
                // The look follows from the length of the key, so the same movement asks for the
                // same look each time.
                PersonBuilder.Build(it, Students.Look(entry.Key.Length)).Object.Add<DoesAgain>(d => d.Movement = entry.Path);
                break;
            case ResourceKind.Text:
                // Skips comments and empty lines only at the start; later ones stay. At most 16
                // lines are shown, each cut after 60 characters, to fit the paper.
                var lines = registry.Text(entry.Group, entry.Key).Split('\n').SkipWhile(static l => l.StartsWith('#') || l.Length == 0)
                    .Take(16).Select(static l => l.Length > 60 ? l[..60] + " ..." : l);
                AddPaper(it, string.Join('\n', lines), 0.035f);
                break;
            case ResourceKind.Screen:
                // Reached only from sheets of mixed groups, because ShowOne opens screens itself.
                AddPaper(it, $"The screen\n{entry.Path}", 0.16f);
                break;
        }
    }

    private static void AddPaper(SceneObject it, string text, float size)
    {
        // Lies slightly off the text in depth, so that the two surfaces don't coincide.
        it.AddChild("Paper", new Vector3(0f, 0f, -0.02f)).Add<MeshRenderer>(static r =>
            (r.Mesh, r.Material, r.CastsShadow) = (Shapes.Box(new Vector3(1.5f, 1f, 0.01f)), Paper, false));
        it.AddChild("Text", default, new Vector3(0f, 180f, 0f)).Add<TextLabel>(t =>
            (t.Text, t.LetterMetres, t.Color, t.Outline, t.FacesViewer) = (text, size, Color.FromHex("#3B3048"), null, false));
    }

    private static void AddCard(SceneObject it, Texture texture) => it.Add<MeshRenderer>(r =>
    {
        // The width is fixed at 1 and the height follows the picture: 1024 by 512 pixels give 0.5.
        r.Mesh = Card(1f, (float)texture.Height / texture.Width);
        r.Material = new Material("picture") { Shading = Shading.Unlit, Texture = texture, Transparent = true, TwoSided = true };
        r.CastsShadow = false;
    });

    /// <summary>
    /// The corners, normals and TexCoords go by the same order. The picture's left edge lies at
    /// positive X and its top at positive Y, so changing one list alone would turn or mirror it.
    /// </summary>
    private static Mesh Card(float width, float height) => new(
        [new(width / 2f, -height / 2f, 0f), new(-width / 2f, -height / 2f, 0f), new(-width / 2f, height / 2f, 0f), new(width / 2f, height / 2f, 0f)],
        [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
        [0, 1, 2, 0, 2, 3],
        "card")
    {
        TexCoords = [new(0f, 1f), new(1f, 1f), new(1f, 0f), new(0f, 0f)],
    };

    private sealed class DoesAgain : Component
    {
        public string Movement { get; set; } = "";

        protected override void OnFrame(float seconds)
        {
            // Checked on each frame: as soon as the animator has gone on to another state, the
            // movement starts again without blending.
            if (Object.Get<Animator>() is { } animator && animator.StateName() != Movement)
            {
                animator.Play(Movement, blend: 0f);
            }
        }
    }

    private sealed class PlaysAgain : Component
    {
        public string Sound { get; set; } = "";

        protected override void OnStart() => StartRoutine(Steps());

        private IEnumerable<Wait> Steps()
        {
            var made = AudioManagerArchive.Instance.Sounds.Short(Sound);
            yield return Wait.For(made);
            // A sound that could not be loaded ends the routine at once. Otherwise it repeats
            // after its own length plus a pause, so one of 2 seconds starts every 2.8 seconds.
            while (made.Result is { } sound)
            {
                World.Get<Speaker>().Play(sound);
                yield return Wait.Seconds(sound.Seconds + 0.8f);
            }
        }
    }
}
