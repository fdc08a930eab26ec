/*
 * Builds the scene behind the start menus, with the avatar's spawning point, the camera and its
 * markers all taken from IntroPlan. Build yields its progress while the areas are made, then adds
 * the petals, markers, camera and start logic in the last step.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Intro;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Scenes;

/// <summary>The start scene: a terrace above the town, with room for the menus beside the avatar.</summary>
public static class MiyaneKoburaIntro
{
    /// <summary>
    /// Kept apart from Build so that GalleryPlaces can build the same areas at an offset, without
    /// the camera and the start logic.
    /// </summary>
    internal static readonly AreaSet Areas = new(
        new Bounds(new Vector3(-12f, -1f, 10f), new Vector3(20f, 8f, 50f)),
        new Area("Terrace", IntroTerrace.Draw),
        new Area("Valley", IntroValley.Draw, SquareSideMetres: 120f));

    [Scene(AllStaticMemberVariable.SCENE_NAME_START_SCREEN)]
    [Scene(AllStaticMemberVariable.SCENE_NAME_START_SCREEN_QEV)]
    public static IEnumerable<float> Build(Scene scene)
    {
        TimeOfDay.Set(scene.World, 9f);
        foreach (float progress in Areas.Build(scene))
        {
            yield return progress * 0.95f;
        }

        FallingPetals.AddTo(scene, IntroPlan.Avatar + new Vector3(-3f, 3.4f, 0f), 7f, 14f, 6f);
        scene.Add("SPAWNING_POINT_PLAYER", IntroPlan.Avatar, new Vector3(0f, 66.26f, 0f));
        var views = scene.Add("CameraMarkers");
        // Each marker is named after its view and holds a position and angles to look from.
        foreach (var (view, at, angles) in IntroPlan.Views)
        {
            views.AddChild(view, at, angles);
        }

        // The camera starts exactly at the first view, so the order of IntroPlan.Views matters
        // here.
        var camera = scene.Add("StartSceneCamera", IntroPlan.Views[0].At, IntroPlan.Views[0].Angles);
        camera.Add<Camera>();
        InitStuffForStartScene.AddTo(scene);
        yield return 1f;
    }
}
