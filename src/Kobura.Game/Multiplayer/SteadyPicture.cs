using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Multiplayer;

/// <summary>The picture doesn't flash in a room. Each game alone may change only so much; many together could.</summary>
[PartOf(Home.Room)]
public sealed class SteadyPicture : Component
{
    protected override void OnWake() => World.Get<Graphics>().DampsFlashes = true;

    protected override void OnDestroy() => World.Get<Graphics>().DampsFlashes = false;
}
