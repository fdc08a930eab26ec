/*
 * Builds the town and the start terrace in one scene and shows them as a sheet of pictures, at one
 * of three hours. The three scene methods differ only in the hour they pass to the shared Build.
 * That one sets the time, builds both sets of areas while it yields its progress, and then gives
 * Views to ViewSheet.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Intro;
using Kobura.Game.Places.Town;

namespace Kobura.Game.Places.Scenes;

public static class GalleryPlaces
{
    /// <summary>
    /// Moves the terrace 900 m along X, away from the town. Each terrace point used in Views needs
    /// the same offset.
    /// </summary>
    private static readonly Vector3 IntroOffset = new(900f, 0f, 0f);

    /// <summary>
    /// Twelve views fill three rows of four on the sheet; a thirteenth would start a fourth row and
    /// make each picture lower.
    /// </summary>
    private static readonly (Vector3 From, Vector3 To, float View)[] Views =
    [
        (new(0f, 1.6f, -9f), new(0f, 3.9f, 20f), 58f),
        (new(-9f, 1.6f, 11f), new(-18f, 3.4f, 17f), 62f),
        (new(-15.8f, 1.8f, 45.5f), new(-21f, 0.7f, 40f), 68f),
        (new(2.4f, 5f, 39.2f), new(-3f, 4f, 44.5f), 68f),
        (new(36f, 2.2f, 39f), new(46f, 1.9f, 53f), 68f),
        (new(-21.5f, 11.6f, 43.8f), new(0f, 12.2f, 41.6f), 62f),
        (new(4f, 1.7f, -6f), new(-2.5f, 1.9f, -13f), 66f),
        (new(8f, 4.9f, 45.4f), new(13f, 4f, 40f), 68f),
        (new(-40f, 1.9f, -9f), new(-56f, 1.7f, -5f), 58f),
        (new(-70f, 1.8f, -2f), new(-84f, 1.7f, 6f), 58f),
        (new(-62f, 52f, -58f), new(-2f, 0f, 24f), 50f),
        (IntroPlan.Views[0].At + IntroOffset, IntroPlan.Avatar + IntroOffset + (Vector3.UnitY * 1.1f), 50f),
    ];

    [Scene("gallery-places")]
    public static IEnumerable<float> Build(Scene scene) => Build(scene, 10f);

    [Scene("gallery-places-evening")]
    public static IEnumerable<float> BuildEvening(Scene scene) => Build(scene, 18f);

    [Scene("gallery-places-night")]
    public static IEnumerable<float> BuildNight(Scene scene) => Build(scene, 22f);

    private static IEnumerable<float> Build(Scene scene, float hour)
    {
        TimeOfDay.Set(scene.World, hour);
        foreach (float progress in TownAreas.All.Build(scene))
        {
            yield return progress * 0.8f;
        }

        foreach (float progress in MiyaneKoburaIntro.Areas.Build(scene, IntroOffset))
        {
            // The town takes the progress up to 0.8 and the terrace takes it on to 0.95, so the
            // value does not jump back between the two loops.
            yield return 0.8f + (progress * 0.15f);
        }

        ViewSheet.Add(scene, Views);
        yield return 1f;
    }
}
