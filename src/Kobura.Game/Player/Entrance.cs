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
    private const float NearMetres = 10f;

    private const double Longest = 4d;

    private double _began;

    protected override void OnStart()
    {
        _began = World.Time.RealNow;
        World.Get<Graphics>().IsHeld = true;
    }

    protected override void OnFrame(float seconds)
    {
        if (World.Time.RealNow - _began > Longest || IsEverybodyThere())
        {
            Destroy();
        }
    }

    protected override void OnDestroy() => World.Get<Graphics>().IsHeld = false;

    private bool IsEverybodyThere() =>
        Avatar.Own(World)?.Object is { } avatar
        && World.First<Residents>() is not { AreThere: false }
        && World.All<Gathering>().All(static g => g.IsReady)
        && World.All<Person>().All(p => p.IsReady || (Vector3.Distance(p.Transform.Position, avatar.Transform.Position) > NearMetres && !IsInGroup(p)));

    /// <summary>Groups must be complete in the first view.</summary>
    private static bool IsInGroup(Person person) => person.Object.Get<Mind>() is { } mind && Gathering.Of(mind) is not null;
}
