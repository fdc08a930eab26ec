using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>
/// Switches something off while no camera is where it can be seen from: the inside of a house with opaque windows, or
/// flowers that are too small to be missed from afar.
/// </summary>
public sealed class ShownNearby : Component
{
    /// <summary>From where one can see it, in the object's own space.</summary>
    public IReadOnlyList<Bounds> From { get; set; } = [];

    /// <summary>What is switched; it must not be the component's own object.</summary>
    public SceneObject Shown { get; set; } = null!;

    /// <summary>Switches it as the cameras stand now.</summary>
    internal void Look() => Shown.ActiveSelf = IsSeen();

    protected override void OnWake() => World.Get<RoomsInView>();

    private bool IsSeen()
    {
        var cameras = World.Live<Camera>();
        for (int c = 0; c < cameras.Count; c++)
        {
            var eye = Transform.InversePoint(cameras[c].Transform.Position);
            for (int i = 0; i < From.Count; i++)
            {
                if (From[i].Contains(eye))
                {
                    return true;
                }
            }
        }

        return false;
    }
}
