/*
 * Makes the picture on the story's photo by building the place, posing four friends in it and
 * viewing them through a camera. AddTo registers this under Name: Build fills the scene and leaves
 * it in the local variable place, from which Sight lets the friends move for a moment and returns
 * the view. Show later puts the picture onto a paper as a thin quad of its own.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Places.Maps;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Mysteries;

/// <summary>The story's old photo: four friends in front of the bell tower, twenty years ago.</summary>
internal static class OldPhoto
{
    /// <summary>
    /// StoryThings makes the paper 0.024 wider and 0.03 higher than this, which leaves the white
    /// border. The same ratio gives the picture's height of about 600 pixels for a width of 880.
    /// </summary>
    public const float WidthMetres = 0.176f, HeightMetres = 0.12f;

    private const string Name = "old photo of the willow four";

    /// <summary>
    /// The paper reaches from -0.075 to 0.075, so the border is 0.018 below and 0.012 above. Its
    /// front is at 0.0025, and the picture lies 0.0007 before it, or the two would flicker through
    /// each other.
    /// </summary>
    private const float BottomEdgeY = -0.057f, PictureZ = 0.0032f;

    private const int WidthPixels = 880;

    private const int YoungSizePercent = 86;

    private static readonly (string Key, string Wears, float X, float Turn, QVR_AnimatorManager.AnimationCustomFlow Does)[] Friends =
    [
        ("Emi_Sasaki", "BLAZER_SUMMER_DEFAULT", 9.45f, 172f, QVR_AnimatorManager.AnimationCustomFlow.HEAD_GREET_00),
        ("Haru_Endo", "BOY_SHIRT", 10.05f, 176f, QVR_AnimatorManager.AnimationCustomFlow.HANDS_UP_BOTH),
        ("Jiro_Noda", "BOY_BLAZER", 10.7f, 184f, QVR_AnimatorManager.AnimationCustomFlow.HEAD_IDLE_00),
        ("Mei_Arata", "BLAZER_SUMMER_DEFAULT", 11.3f, 190f, QVR_AnimatorManager.AnimationCustomFlow.HEAD_GREET_01),
    ];

    /// <summary>
    /// The texture's u falls as x grows, since +X is at the left for someone who looks at the
    /// front. Turning it round would mirror the picture.
    /// </summary>
    private static readonly Mesh Print = new(
        [new(-WidthMetres / 2f, BottomEdgeY, PictureZ), new(WidthMetres / 2f, BottomEdgeY, PictureZ), new(WidthMetres / 2f, BottomEdgeY + HeightMetres, PictureZ), new(-WidthMetres / 2f, BottomEdgeY + HeightMetres, PictureZ)],
        [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
        [0, 1, 2, 0, 2, 3],
        Name)
    {
        TexCoords = [new(1f, 1f), new(0f, 1f), new(0f, 0f), new(1f, 0f)],
    };

    [CatalogueFamily("old photo of the mysteries")]
    public static void AddTo(Catalogue catalogue) => catalogue.AddPassingAsset(Name, static () =>
    {
        // Set by Build and read by Sight, so the scene must be built before the view is asked for.
        Scene? place = null;
        return new PlacePicture(Name, Build, Sight, Hour: 16.5f).Show(WidthPixels, (int)(WidthPixels * HeightMetres / WidthMetres));

        IEnumerable<float> Build(Scene scene)
        {
            place = scene;
            foreach (float progress in QuessaQvrRemake.BuildPlace(scene))
            {
                // The place takes the first nine tenths of the progress, and the friends the rest.
                yield return progress * 0.9f;
            }

            foreach (var friend in Friends)
            {
                Add(scene, friend.Key, friend.Wears, friend.X, friend.Turn, friend.Does);
            }

            yield return 1f;
        }

        (Vector3 From, Vector3 To, float View) Sight()
        {
            // Distant people aren't animated, so a camera must be near while the friends take their poses.
            var from = new Vector3(10.35f, 1f, -16.35f);
            var eye = place!.Add("Eye", from);
            eye.Add<Camera>();
            for (int i = 0; i < 24; i++)
            {
                // 24 steps of 1/24 second let one second pass, so the friends are in the midst of
                // their movements in the picture.
                place.World.Step(1f / 24f);
            }

            // This camera was needed only for the steps above; the picture takes its view from the
            // returned values.
            eye.Destroy();
            return (from, new(10.6f, 1.5f, -13.6f), 46f);
        }
    });

    public static void Show(SceneObject paper) => paper.AddChild("Photo").Add<MeshRenderer>(r =>
        (r.Mesh, r.CastsShadow, r.Material) = (Print, false, new Material(Name) { Texture = paper.World.Catalogue.Asset<Texture>(Name) }));

    private static void Add(Scene scene, string key, string wears, float x, float turn, QVR_AnimatorManager.AnimationCustomFlow does)
    {
        // The key must belong to a person whom StoryPeople can find.
        var look = StoryPeople.Find(key)!.Look;
        (look.uniformTexture_KEY, look.playerScale_KEY) = (wears, YoungSizePercent);
        var person = scene.Add(key, new Vector3(x, 0f, -13.6f), new Vector3(0f, turn, 0f)).Dress(look);
        person.Finish();
        // The drop is placed for a head at rest, so it has to be fastened before the world steps
        // on and the movement bends the head.
        AddOilDrop(person);
        QVR_AnimatorManager.Play(person.Object.Get<Animator>()!, does);
    }

    /// <summary>The friends have just oiled a wheel, so each has a drop of oil on the face.</summary>
    private static void AddOilDrop(Person person)
    {
        var drop = new Model();
        drop.Paint(Palette.WoodDark).Ball(Vector3.Zero, new Vector3(0.021f, 0.016f, 0.012f), 2);
        var it = person.Object.AddChild("Oil");
        ModelObjects.Show(it, MeshCutter.Cut(drop, float.PositiveInfinity));
        // Still a child of the person here, so the place on the face is relative to the person,
        // plus 0.01 to the front.
        it.Transform.LocalPosition = Head.FaceAt(0.004f, 1.125f).Place + new Vector3(0f, 0f, 0.01f);
        // Keeping the world position leaves the drop where it was just put, while the head bone
        // carries it along from now on.
        it.Transform.SetParent(person.Object.Get<Skeleton>()!["Head"]!, keepWorld: true);
    }
}
