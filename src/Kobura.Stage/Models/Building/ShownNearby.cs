using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Shows an object only while a camera is in one of several boxes.</summary>
public sealed class ShownNearby : Component
{
    /// <summary>In the component's local space.</summary>
    public IReadOnlyList<Bounds> VisibleFrom { get; set; } = [];

    /// <summary>It must not be the component's own object.</summary>
    public SceneObject Shown { get; set; } = null!;

    internal void UpdateVisibility() => Shown.ActiveSelf = IsSeen();

    protected override void OnWake() => World.Get<RoomsInView>();

    private bool IsSeen()
    {
        var cameras = World.Live<Camera>();
        for (int c = 0; c < cameras.Count; c++)
        {
            var eye = Transform.InversePoint(cameras[c].Transform.Position);
            for (int i = 0; i < VisibleFrom.Count; i++)
            {
                if (VisibleFrom[i].Contains(eye))
                {
                    return true;
                }
            }
        }

        return false;
    }
}
