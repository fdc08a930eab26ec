/*
 * Offers the cats of the story as templates "story/cat-1" and up, and a gallery that shows them in
 * a row. AddTo describes the coats and wraps them in animal kinds; the gallery spawns the
 * templates by number, so they must be registered first. Stripes adds markings that a plain coat
 * description lacks.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Story.Templates;

internal static class StoryCats
{
    private static readonly Color Coal = Color.FromHex("#4B4660");
    private static readonly Color Cloud = Color.FromHex("#F7F2EA");
    private static readonly Color Mouse = Color.FromHex("#A9AFBF");
    private static readonly Color Honey = Color.FromHex("#F0A35E");
    private static readonly Color Cocoa = Color.FromHex("#8A6248");

    [CatalogueFamily("story cats")]
    public static void AddTo(Catalogue catalogue)
    {
        AnimalShape[] cats =
        [
            new(Coal, Coal) { EyeRing = Palette.Mustard, Nose = Palette.Blossom },
            new(Cloud, Palette.White) { Nose = Palette.BlossomDeep },
            new(Cocoa, Cloud) { Paws = Cloud, TailTip = Cloud },
            new(Honey, Palette.Cream) { Paws = Palette.Cream, AddDetails = Stripes(Palette.Brick) },
            new(Cocoa, Honey) { AddDetails = Stripes(Coal) },
            new(Coal, Cloud) { Paws = Cloud, TailTip = Cloud, EyeRing = Palette.LeafLight, Nose = Palette.Blossom },
            new(Cloud, Palette.White) { Mask = Mouse, Legs = Mouse, TailTip = Mouse, Nose = Palette.BlossomDeep },
        ];
        // The number in the template name is the position in the array plus one. Inserting a cat
        // in the middle renumbers those after it, so add new ones at the end.
        for (int i = 0; i < cats.Length; i++)
        {
            // Made once per template and shared by its cats. The tail is set here, so it is the
            // same for all coats.
            var kind = new AnimalKind($"CAT {i + 1}", cats[i] with { Tail = 0.2f, TailRiseDegrees = 60f });
            catalogue.AddTemplate($"story/cat-{i + 1}", it => it.Add(new Animal { Kind = kind }));
        }
    }

    [Template("gallery-story-cats")]
    public static void BuildGallery(SceneObject it)
    {
        // The count matches the array in AddTo; a further cat needs a higher one to be shown. The
        // places run from x = -1.5 to 1.5.
        for (int i = 0; i < 7; i++)
        {
            var place = it.AddChild("place", new Vector3((i - 3) * 0.5f, 0f, 0f), new Vector3(0f, 42f, 0f));
            it.World.Spawn($"story/cat-{i + 1}", parent: place.Transform).Get<Animal>()!.CanIdle = false;
        }
    }

    /// <summary>
    /// Returns an action that runs later, when the body's measures are known.
    /// </summary>
    private static Action<Plush, AnimalShape> Stripes(Color color) => (body, shape) =>
    {
        for (int i = 0; i < 5; i++)
        {
            // Spreads five patches evenly from hips to chest, i = 2 being the middle. They scale
            // with the body: a radius of 0.1 lifts them by 0.075 and makes them 0.09 wide.
            var at = Vector3.Lerp(shape.HipsAt, shape.ChestAt, i / 4f) + new Vector3(0f, shape.BodyRadius * 0.75f, 0f);
            body.Patch(at, new Vector3(shape.BodyRadius * 0.9f, shape.BodyRadius * 0.6f, 0.009f), color);
        }
    };
}
