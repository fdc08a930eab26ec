/*
 * Builds two scenes that differ only in their screen and hour: each entry method sets up the view
 * first and then adds one object that carries the screen component. The hills and clouds are
 * modelled and cut into meshes on first use, and later scenes show the same list again.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Building;
using Kobura.Game.Resources.Places;
using Kobura.Game.Resources.Town;

namespace Kobura.Game.Interface;

/// <summary>Scenes that hold nothing but a screen before hills and clouds.</summary>
public static class StartupScenes
{
    private static readonly Lazy<IReadOnlyList<PaintedMesh>> Hills = new(static () =>
    {
        var m = new Model();
        for (int i = 0; i < 7; i++)
        {
            // Colour, distance and height each ask for a chance with a different number, so that
            // they don't rise and fall together from hill to hill.
            var color = Color.Lerp(Palette.Leaf, Palette.LeafDeep, Palette.Chance(i));
            // The middle hill, i = 3, stands at x = 0; the row runs in steps of 52 from -156 to
            // 156.
            m.Paint(color, Finish.Airy).Ball(
                new Vector3((i - 3) * 52f, -22f, 150f + (50f * Palette.Chance(i + 9))), new Vector3(48f, 24f + (12f * Palette.Chance(i + 5)), 30f), 4);
        }

        Clouds.Draw(m, new Vector3(0f, -22f, 0f), -46f, 46f, 7, 40);
        return MeshCutter.Cut(m, 500f);
    });

    [Scene(AllStaticMemberVariable.SCENE_GENERIC_START)]
    public static void Selection(Scene scene) => Add<SelectionManager>(scene, 9f);

    [Scene(AllStaticMemberVariable.SCENE_NAME_LOADING_SCENE)]
    public static void Loading(Scene scene) => Add<LoadingSceneActual>(scene, 6.8f);

    /// <summary>Sky and hills, seen by a camera of their own.</summary>
    internal static void AddView(Scene scene, float hour)
    {
        TimeOfDay.Set(scene.World, hour);
        scene.Add("ScreenCamera", default, new Vector3(-7f, 0f, 0f)).Add<Camera>();
        ModelObjects.Show(scene.Add("Hills"), Hills.Value);
    }

    private static void Add<T>(Scene scene, float hour)
        where T : Screen, new()
    {
        AddView(scene, hour);
        scene.Add(typeof(T).Name).Add<T>();
    }
}
