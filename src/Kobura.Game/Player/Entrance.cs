/*
 * Freezes the picture at the start, then asks in each frame whether the view is complete or the
 * time is up, and destroys itself as soon as one holds.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

/// <summary>Keeps the loading picture in the window until the avatar and the people near it are ready.</summary>
[PartOf(Home.Map)]
public sealed class Entrance : Component
{
    private const float AwaitedPeopleMetres = 10f;

    /// <summary>
    /// Counted in real time. Past this limit the picture is released even if somebody still isn't
    /// ready.
    /// </summary>
    private const double MostWaitSeconds = 4d;

    private double _startedAt;

    protected override void OnStart()
    {
        _startedAt = World.Time.RealNow;
        World.Get<Graphics>().IsPictureFrozen = true;
    }

    protected override void OnFrame(float seconds)
    {
        if (World.Time.RealNow - _startedAt > MostWaitSeconds || IsEverybodyThere())
        {
            Destroy();
        }
    }

    /// <summary>
    /// The release sits here so that removing the component in another way also unfreezes the
    /// picture.
    /// </summary>
    protected override void OnDestroy() => World.Get<Graphics>().IsPictureFrozen = false;

    /// <summary>
    /// False until the own avatar exists. Somebody without a visible look delays the start at 8 m,
    /// but at 12 m only as a group member.
    /// </summary>
    private bool IsEverybodyThere() =>
        Avatar.Own(World)?.Object is { } avatar
        && World.First<Residents>() is not { IsMapFilled: false }
        && World.All<Gathering>().All(static g => g.IsReady)
        && World.All<Person>().All(p => p.IsLookVisible || (Vector3.Distance(p.Transform.Position, avatar.Transform.Position) > AwaitedPeopleMetres && !IsInGroup(p)));

    /// <summary>Groups must be complete in the first view.</summary>
    private static bool IsInGroup(Person person) => person.Object.Get<Mind>() is { } mind && Gathering.Of(mind) is not null;
}
