/*
 * Spawns animals side by side under one object for three templates. Two of them fill a grid with
 * still poses: each animal has CanIdle turned off and gets a Held, which stops the animator and
 * freezes a clip at a chosen moment. The live template adds no Held, so its animals go on choosing
 * habits by themselves.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Stage.Things;

/// <summary>Rows of animals in which developers check the models, in still poses or moving.</summary>
internal static class AnimalGallery
{
    private static readonly (string Motion, float Moment)[] Moments =
        [("stand", 0f), ("walk", 0.1f), ("walk", 0.6f), ("run", 0.3f), ("look", 0.3f), ("sit", 0.2f), ("greet", 0.1f), ("eat", 0.1f), ("lie", 0f)];

    [Template("gallery-animals")]
    public static void Build(SceneObject it)
    {
        string[] kinds = ["pets/CAT", "pets/DOG", "pets/BUNNY", "pets/PANDA", "pets/PIG", "pets/DEER"];
        var grid = new GalleryGrid(Moments.Length, kinds.Length, 0.62f, 0.66f);
        for (int i = 0; i < Moments.Length * kinds.Length; i++)
        {
            // Poses change fastest and kinds slowest: with nine moments, i = 10 is the second
            // kind, "pets/DOG", in the second pose, "walk" at 0.1.
            var (motion, moment) = Moments[i % Moments.Length];
            var place = it.AddChild(motion, grid[i], new Vector3(0f, 42f, 0f));
            var animal = it.World.Spawn(kinds[i / Moments.Length], parent: place.Transform);
            animal.Get<Animal>()!.CanIdle = false;
            animal.Add<Held>(h => (h.Motion, h.Moment) = (motion, moment));
        }
    }

    [Template("gallery-animals-to-become")]
    public static void BuildGuises(SceneObject it)
    {
        string[] kinds = [.. ActionOption.Groups("animals").SelectMany(static g => ActionOption.Read("animals", g)).Select(static o => "pets/" + o.Key)];
        var grid = new GalleryGrid(8, 6, 1.3f, 1.1f);
        // Each kind takes two neighbouring places, standing at even i and running at odd i, so i =
        // 5 is the third kind running.
        for (int i = 0; i < kinds.Length * 2; i++)
        {
            var place = it.AddChild("place", grid[i], new Vector3(0f, 42f, 0f));
            var animal = it.World.Spawn(kinds[i / 2], parent: place.Transform);
            animal.Get<Animal>()!.CanIdle = false;
            animal.Add<Held>(h => (h.Motion, h.Moment) = (i % 2 == 0 ? "stand" : "run", 0.3f));
        }
    }

    [Template("gallery-animals-live")]
    public static void BuildLive(SceneObject it)
    {
        string[] kinds = [.. it.World.Catalogue.TemplateNames.Where(static n => n.StartsWith("pets/", StringComparison.Ordinal))];
        for (int i = 0; i < kinds.Length; i++)
        {
            // Half a metre lies between neighbours: four kinds stand at X = -1, -0.5, 0 and 0.5.
            it.World.Spawn(kinds[i], new Vector3((i - (kinds.Length / 2f)) * 0.5f, 0f, 0f), parent: it.Transform);
        }
    }

    /// <summary>
    /// Motion and Moment must be set before OnStart, which reads them once. Moment is a fraction of
    /// the clip: 0.6 of a clip of 2 seconds shows it at 1.2 seconds, and speed 0 keeps it there.
    /// </summary>
    private sealed class Held : Component
    {
        public string Motion { get; set; } = "";

        public float Moment { get; set; }

        protected override void OnStart()
        {
            // Two things keep the animator off: this line, and the ClipPlayer added below, which
            // Animal looks for if its animations become ready later.
            Object.Get<Animator>()!.Enabled = false;
            var clip = Object.Get<Animal>()!.Kind.Clip(Motion);
            Object.Add<ClipPlayer>(p =>
            {
                p.Play(clip);
                (p.Time, p.Speed) = (Moment * clip.Length, 0f);
            });
        }
    }
}
