using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Keeps a tool's size and place on the screen while the view narrows in aiming.</summary>
public sealed class Sight : Component
{
    // Metres to the right, up and ahead, for a view of 60 degrees.
    private static readonly Vector3 CameraToTool = new(0.3f, -0.46f, 0.82f);

    private static readonly float HalfViewTangent = MathF.Tan(MathF.PI / 6f);

    protected override void OnWake() => Settle();

    protected override void OnLateFrame(float seconds) => Settle();

    private void Settle()
    {
        float width = Transform.Parent!.Object.Get<Camera>()!.FieldOfView;
        Transform.LocalPosition = CameraToTool with { Z = CameraToTool.Z * HalfViewTangent / MathF.Tan(width * MathF.PI / 360f) };
    }
}
