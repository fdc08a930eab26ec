/*
 * Builds still scenes, each under a template name, that line up many looks for comparison. The
 * galleries of people, faces and outfits go through Add, which places a person and notes it in a
 * list, and end with Finish over that list. The hair galleries share one private BuildHair, which
 * puts together busts by itself and waits for their textures. Looks are picked by number, even for
 * girls and odd for the others, so the same place shows the same look each time.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Rows of people in which developers check the models of faces, outfits and hair.</summary>
internal static class PeopleGalleries
{
    /// <summary>
    /// Goes with Outfits by index: both have 16 entries, as many as the 8 x 2 grid has places. A
    /// new entry needs one in the other array and room in the grid.
    /// </summary>
    private static readonly (string Movement, float Moment, string Face)[] Moments =
    [
        ("wave", 0.5f, "happy"), ("idle", 0.3f, "neutral"), ("idle-2", 0.3f, "smile"), ("pose-peace", 0f, "laugh"), ("think", 0.4f, "calm"),
        ("cheer", 0.25f, "laugh"), ("shy", 0f, "shy"), ("walk", 0.2f, "smile"), ("surprised", 0.2f, "surprised"), ("idle-3", 0f, "neutral"),
        ("angry", 0.35f, "angry"), ("clap", 0f, "happy"), ("sad", 0.06f, "sad"), ("idle-5", 0.45f, "sleep"), ("salute", 0.5f, "smile"), ("bow", 0.1f, "calm"),
    ];

    /// <summary>
    /// Girls' and boys' outfits alternate, to suit Students.Look(i), where even numbers are girls.
    /// </summary>
    private static readonly string[] Outfits =
    [
        "BLAZER_WINTER_DEFAULT", "BOY_BLAZER", "SAILOR_SUMMER_DEFAULT", "BOY_CASUAL", "CASUAL_WEAR", "BOY_GYM", "YUKATA_AOI", "BOY_COAT",
        "BLAZER_SUMMER_DEFAULT_CUTB", "BOY_UNIFORM", "CASUAL_WEAR_YUKA", "YUKATA_TAICHI", "SAILOR_WINTER_DEFAULT_CUTB", "BOY_SHIRT", "GYM_OUTFIT", "BOY_CASUAL_COOKING",
    ];

    /// <summary>
    /// Sixteen people, each held at one moment of a movement with a matching face.
    /// </summary>
    [Template("gallery-people")]
    public static void BuildPeople(SceneObject it)
    {
        var grid = new GalleryGrid(8, 2, 0.78f, 1.72f);
        var people = new List<Person>();
        for (int i = 0; i < Moments.Length; i++)
        {
            var (movement, moment, face) = Moments[i];
            // Three of the people also show a worn thing: the first a bow, the second a backpack,
            // the fifth glasses.
            WornThing[] worn = i switch { 4 => [new("glasses")], 0 => [new("bow")], 1 => [new("backpack")], _ => [] };
            var person = Add(it, Students.Look(i) with { Outfit = Outfits[i], Accessories = worn }, grid[i], people);
            // Speed 0 holds the pose, and blend 0 shows the asked moment at once, since no time
            // passes in which to blend.
            person.Get<Animator>()!.Speed = 0f;
            person.Get<Animator>()!.Play(movement, blend: 0f, time: moment);
            person.Get<Face>()!.Express(face);

            person.Get<Attention>()!.Enabled = false;
        }

        // Only after the loop, when everyone has been built and set up.
        Finish(people);
    }

    /// <summary>
    /// Three rows of ten: girls from the front, boys from the front, then the girls of the first
    /// row turned by 60 degrees.
    /// </summary>
    [Template("gallery-faces")]
    public static void BuildFaces(SceneObject it)
    {
        var grid = new GalleryGrid(10, 3, 0.62f, 1.72f);
        var people = new List<Person>();
        for (int i = 0; i < 30; i++)
        {
            bool girl = i is < 10 or >= 20;
            // The number depends on i % 10, so places 3 and 23 both get look 6 and can be
            // compared, while place 13 gets look 7. Hair, its color and the skin are made equal,
            // so that the faces are what differs.
            var look = Students.Look((i % 10 * 2) + (girl ? 0 : 1))
                with
            { Hair = girl ? "HAIR_STYLE_7" : "HAIR_STYLE_2", HairColor = new Look().HairColor, Skin = new Look().Skin };
            var person = Add(it, look, grid[i], people);
            // Replaces the slight turn that Add gives.
            person.Transform.LocalAngles = new Vector3(0f, i < 20 ? 0f : 60f, 0f);
            person.Get<Animator>()!.Speed = 0f;
            person.Get<Attention>()!.Enabled = false;
        }

        Finish(people);
        DropShadows(it);
    }

    /// <summary>
    /// Shows each wearable outfit of the shared wardrobe once, in the order of its keys.
    /// </summary>
    [Template("gallery-outfits")]
    public static void BuildOutfits(SceneObject it)
    {
        // Room for 108 outfits. More don't fail but continue below the bottom row: number 108
        // would get a height of -1.70.
        var grid = new GalleryGrid(18, 6, 0.80f, 1.70f);
        var people = new List<Person>();
        int i = 0;
        foreach (string key in Wardrobe.Shared.Keys)
        {
            bool girl = Wardrobe.Shared.Find(key)!.Kind == BodyKind.Girl;
            // Arguments are evaluated from left to right, so the look still uses the old i before
            // grid[i++] raises it. Teachers get odd looks, like boys.
            Add(it, Students.Look((i * 2) + (girl ? 0 : 1)) with { Outfit = key }, grid[i++], people).Get<Animator>()!.Speed = 0f;
        }

        Finish(people);
        DropShadows(it);
    }

    /// <summary>
    /// The three views of all hair styles differ only in the turn.
    /// </summary>
    [Template("gallery-hair")]
    public static void BuildHair(SceneObject it) => BuildHair(it, 24f);

    [Template("gallery-hair-side")]
    public static void BuildHairFromAside(SceneObject it) => BuildHair(it, 75f);

    [Template("gallery-hair-behind")]
    public static void BuildHairFromBehind(SceneObject it) => BuildHair(it, 200f);

    /// <summary>
    /// Four styles with seven tails each make 28 keys, which fill the 7 x 4 grid with one style to
    /// a row.
    /// </summary>
    [Template("gallery-hair-tails")]
    public static void BuildTails(SceneObject it) =>
        BuildHair(it, 200f, from style in new[] { 1, 3, 6, 8 } from tails in Enumerable.Range(1, 7) select $"HAIR_STYLE_{style}_X{tails}");

    /// <summary>
    /// Two keys, which take the first places of the top row.
    /// </summary>
    [Template("gallery-hair-spiky")]
    public static void BuildSpiky(SceneObject it) => BuildHair(it, 24f, ["HAIR_STYLE_2X76", "HAIR_STYLE_2X77"]);

    /// <summary>
    /// Without keys it shows all styles of HairStyles. Given keys have to be known there, as the
    /// result of Find is used unchecked.
    /// </summary>
    private static void BuildHair(SceneObject it, float turn, IEnumerable<string>? keys = null)
    {
        // 45 places for all styles, 28 for chosen ones. The rows are closer together than in the
        // other galleries because only busts are shown.
        var grid = keys is null ? new GalleryGrid(9, 5, 0.74f, 0.93f) : new GalleryGrid(7, 4, 0.74f, 0.93f);
        var workshop = it.World.Get<PeopleWorkshop>();
        // One mesh serves all the busts; each gets its own skeleton and materials.
        var bust = BodyModel.Bust();
        int i = 0;
        foreach (string key in keys ?? HairStyles.Keys)
        {
            // A style that doesn't set "boy" counts as a girl's.
            bool girl = HairStyles.Find(key)!["boy", 0f] == 0f;
            var look = Students.Look((i * 2) + (girl ? 0 : 1)) with { Hair = key };
            var head = it.AddChild(key, grid[i++] - new Vector3(0f, 0.6f, 0f), new Vector3(0f, turn, 0f));
            var skeleton = HumanSkeleton.Build(head);
            head.Add<SkinnedMeshRenderer>(r =>
            {
                (r.Skeleton, r.Mesh) = (skeleton, bust);
                // The indexes below depend on the order in which PersonMaterials.Body lists its
                // materials: 2 takes the light on the hair, 3 the eyes, 4 the mouth.
                r.Materials = PersonMaterials.Body(look, workshop.UnpaintedFace);
                // Result blocks until the texture is there, here and below, so the bust is
                // complete when the method returns.
                r.Materials[2].Texture = workshop.HairLight.Result;
                r.Materials[3].Texture = workshop.Eyes(new EyeState(
                    look.Eyes, look.HairColor.Shade(0.7f), new EyeLook(1f), new EyeLook(1f),
                    Lids.Calm, 1f, girl, look.Face, look.Brows, look.Cheeks, look.EyePainting, IsNear: true)).Result;
                r.Materials[4].Texture = workshop.Mouth(Mouth.Smile).Result;
            });
            // Waits for the style before the HairPiece that names it is added.
            workshop.Hair(key).Wait();
            var style = head.AddChild("Hair");
            // Hangs the hair on the head bone, placed relative to it, so that it follows the turn
            // of the bust.
            style.Transform.SetParent(skeleton["Head"], keepWorld: false);
            style.Add<HairPiece>(h => (h.Style, h.Material) = (key, PersonMaterials.Hair(look)));
        }

        // Comes last because it only reaches renderers that already exist below the object.
        DropShadows(it);
    }

    private static void DropShadows(SceneObject it)
    {
        foreach (var shown in it.AllBelow<MeshRenderer>())
        {
            shown.CastsShadow = false;
        }
    }

    /// <summary>
    /// Names the object after its outfit and turns it by 14 degrees. The Person goes into the list
    /// for Finish, while the caller gets the scene object to reach Animator, Face or Attention.
    /// </summary>
    private static SceneObject Add(SceneObject it, Look look, Vector3 place, List<Person> people)
    {
        var person = it.AddChild(look.Outfit, place, new Vector3(0f, 14f, 0f));
        people.Add(PersonBuilder.Build(person, look));
        return person;
    }

    /// <summary>
    /// Has to be called once at the end by each gallery that uses Add.
    /// </summary>
    private static void Finish(List<Person> people)
    {
        foreach (var person in people)
        {
            person.Finish();
        }
    }
}
