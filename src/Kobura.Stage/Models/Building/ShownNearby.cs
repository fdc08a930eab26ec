using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>
/// Hides an object while no camera can see it: the inside of a house with opaque windows, or flowers that are too small for far viewers.
/// </summary>
public sealed class ShownNearby : Component
{
    /// <summary>Boxes from which the object is visible, in the component's local space.</summary>
    public IReadOnlyList<Bounds> From { get; set; } = [];

    /// <summary>The object to hide and show. It must not be the component's own object.</summary>
    public SceneObject Shown { get; set; } = null!;

    /// <summary>Shows or hides the object for the cameras' present places.</summary>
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
