using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Multiplayer;

/// <summary>Limits flashing of the picture in a room. Each game limits its own changes, but the changes of many games add up.</summary>
[PartOf(Home.Room)]
public sealed class SteadyPicture : Component
{
    protected override void OnWake() => World.Get<Graphics>().DampsFlashes = true;

    protected override void OnDestroy() => World.Get<Graphics>().DampsFlashes = false;
}
