/*
 * Builds the scenes for choosing an edition and for loading. Both go through Add, which first sets
 * up the shared view of the school and then adds an object with the scene's screen. The selection
 * scene also gets the waiting students.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.Intro;
using Kobura.Game.Places.School;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Start;

public static class StartupScenes
{
    /// <summary>
    /// Drawing and cutting the land happens once, on first use, and later scenes show the same
    /// meshes again.
    /// </summary>
    private static readonly Lazy<IReadOnlyList<PaintedMesh>> Land = new(static () => MeshCutter.Cut(SchoolHill.DrawLand(), 500f));

    [Scene(AllStaticMemberVariable.SCENE_GENERIC_START)]
    public static void Selection(Scene scene)
    {
        // The value isn't needed, only the access to Instance, which comes before the screen is
        // added.
        _ = TranslationManager.Instance;
        Add<SelectionManager>(scene, 9f);
        scene.Add("WaitingStudents").Add<WaitingStudents>();
    }

    /// <summary>
    /// The hour follows the night flag: 23 at night, otherwise 6.8, which is 6:48 in the morning.
    /// </summary>
    [Scene(AllStaticMemberVariable.SCENE_NAME_LOADING_SCENE)]
    public static void Loading(Scene scene) => Add<LoadingSceneActual>(scene, AllStaticMemberVariable.IS_NIGHT ? 23f : 6.8f);

    [Template("start/school")]
    public static void School(SceneObject it) => FarSchool.Prop.Build(it);

    internal static void AddSchoolView(Scene scene, float hour)
    {
        TimeOfDay.Set(scene.World, hour);
        scene.Add("ScreenCamera", new Vector3(0f, 1.25f, 0f), new Vector3(-7f, 0f, 0f)).Add<Camera>();
        ModelObjects.Show(scene.Add("Land"), Land.Value);
        scene.Add("School").Add<SchoolInView>();
        FallingPetals.AddTo(scene, new Vector3(2f, 3.6f, 7f), 16f, 7f, 5f);
    }

    /// <summary>
    /// Names the object after the screen's type, so LoadingSceneActual sits on an object of that
    /// name.
    /// </summary>
    private static void Add<T>(Scene scene, float hour)
        where T : Screen, new()
    {
        AddSchoolView(scene, hour);
        scene.Add(typeof(T).Name).Add<T>();
    }
}
