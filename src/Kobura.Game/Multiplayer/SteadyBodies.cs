using Kobura.Engine;

namespace Kobura.Game.Multiplayer;

/// <summary>Has <see cref="StandsBeside"/> look at each body last in a frame, so that nothing that others tell of one comes after it.</summary>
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
