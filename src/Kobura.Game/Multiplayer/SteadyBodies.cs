using Kobura.Engine;

namespace Kobura.Game.Multiplayer;

/// <summary>Runs <see cref="StandsBeside"/> for each body at the end of a frame, after all received positions were applied.</summary>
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
