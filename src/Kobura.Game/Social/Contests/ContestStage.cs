/*
 * Dresses the looks of a contest in the world and places the camera markers that frame them. Show
 * clears the previous people and dresses the new ones in a routine; the View methods return the
 * name of a marker for the screen to look through. Views depend just on the place number, so they
 * can be asked for before the dressing is done.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Npc;
using Kobura.Protocol.Social;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social.Contests;

/// <summary>The looks of a contest side by side on the square beside the start scene's terrace, with a camera view for each.</summary>
internal sealed class ContestStage(FashionContestManager screen)
{
    private const float LookSpacingMetres = 1f;

    private const float FlightRadiusMetres = 12f;

    private static readonly Vector3 FirstPlace = new(12f, 0.02f, 37.9f), ToCamera = new(2.7f, 1.15f, 0f), ToWideCamera = new(12.4f, 2.1f, 0f);

    private readonly List<SceneObject> _people = [];
    private Routine? _dressing;

    /// <summary>
    /// Odd places stand 0.7 m further from the cameras, which look from the side of greater x.
    /// Place 3 is at (11.3, 0.02, 40.9).
    /// </summary>
    private static Vector3 Place(int i) => FirstPlace + new Vector3(i % 2 * -0.7f, 0f, i * LookSpacingMetres);

    public void Show(IReadOnlyList<(EquippedKoburaTransfer Look, int Idle)> looks)
    {
        Clear();
        _dressing = screen.StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            for (int i = 0; i < looks.Count; i++)
            {
                var one = screen.World.Create($"Contest look {i + 1}");
                _people.Add(one);
                one.Transform.SetPositionAndRotation(Place(i), Angles.ToRotation(0f, 90f, 0f));
                one.Dress(looks[i].Look);
                one.Get<Animator>()?.SetFloat("ai/MyIdle", looks[i].Idle / 10f);
                // One person a frame spreads the cost of dressing.
                yield return Wait.Frame;
            }
        }
    }

    public string View() => View("CONTEST_ALL", Place(ContestRow.LooksPerRow / 2) + ToWideCamera);

    public string View(int place) => View($"CONTEST_{place}", Place(place) + ToCamera);

    private string View(string name, Vector3 camera)
    {
        // Markers are found by name and moved, so repeated views don't pile up new ones.
        if (screen.World.Find("CameraMarkers") is { } markers)
        {
            (markers.Find(name) ?? markers.AddChild(name)).Transform.SetPositionAndRotation(camera, Angles.ToRotation(3.5f, -90f, 0f));
        }

        return name;
    }

    /// <summary>
    /// Gives null when the start scene's camera is missing; the caller then stays where it is.
    /// </summary>
    public FreeCamera? Fly()
    {
        if (screen.World.Find("StartSceneCamera") is not { } eye)
        {
            return null;
        }

        FreeCamera? flying = null;
        screen.World.Create("Contest camera").Add<FreeCamera>(f =>
        {
            f.FlightArea = (eye.Transform, Place(ContestRow.LooksPerRow / 2), FlightRadiusMetres);
            flying = f;
        });
        return flying;
    }

    public void Clear()
    {
        // Stopped first, or the routine would go on adding people after the list was emptied.
        _dressing?.Stop();
        foreach (var one in _people)
        {
            one.Destroy();
        }

        _people.Clear();
    }
}
