using Kobura.Engine;

namespace Kobura.Game.Resources.Places;

/// <summary>
/// The inside of a building. Its windows are opaque from outside, so what it holds is switched off while every
/// camera is elsewhere.
/// </summary>
public sealed class Interior : Component
{
    /// <summary>From where one can see into it.</summary>
    public Bounds Bounds { get; set; }

    /// <summary>What is switched.</summary>
    public SceneObject Shown { get; set; } = null!;

    protected override void OnLateFrame(float seconds) => Shown.ActiveSelf = IsSeen();

    private bool IsSeen()
    {
        foreach (var camera in World.Live<Camera>())
        {
            if (Bounds.Contains(camera.Transform.Position))
            {
                return true;
            }
        }

        return false;
    }
}
