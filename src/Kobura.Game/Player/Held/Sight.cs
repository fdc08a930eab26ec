using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>The view of a tool in aiming. Its size and place on the screen stay the same when the view narrows.</summary>
public sealed class Sight : Component
{
    // Metres from the camera to the tool in the usual view: to the right, up and ahead.
    private static readonly Vector3 Place = new(0.3f, -0.46f, 0.82f);

    // Tangent of half the angle of the usual view, which is 60 degrees.
    private static readonly float Usual = MathF.Tan(MathF.PI / 6f);

    protected override void OnWake() => Settle();

    protected override void OnLateFrame(float seconds) => Settle();

    private void Settle()
    {
        float width = Transform.Parent!.Object.Get<Camera>()!.FieldOfView;
        Transform.LocalPosition = Place with { Z = Place.Z * Usual / MathF.Tan(width * MathF.PI / 360f) };
    }
}
