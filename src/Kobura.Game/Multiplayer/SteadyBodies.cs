/*
 * Late in each frame, passes every live skeleton to StandsBeside.Keep, with the set of placed
 * bodies emptied first.
 */
using Kobura.Engine;

namespace Kobura.Game.Multiplayer;

internal sealed class SteadyBodies : WorldSystem
{
    private readonly HashSet<SceneObject> _kept = [];

    protected override void OnLateFrame(float seconds)
    {
        _kept.Clear();
        foreach (var body in World.Live<Skeleton>())
        {
            StandsBeside.Keep((Skeleton)body, _kept);
        }
    }
}
