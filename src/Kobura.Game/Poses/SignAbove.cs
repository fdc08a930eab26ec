/*
 * Keeps its object at a fixed height above Head, facing the camera, and destroys it once the
 * head's object is gone.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Poses;

public sealed class SignAbove : Component
{
    public Transform Head { get; set; } = null!;

    public float Height { get; set; }

    protected override void OnLateFrame(float seconds)
    {
        if (Head.Object.IsDestroyed)
        {
            Object.Destroy();
            return;
        }

        Transform.Position = Head.Position + new Vector3(0f, Height, 0f);
        if (UIOptions.Instance.mainCamera1 is { } eye)
        {
            // Dropping the vertical part keeps the sign upright when the camera looks from above.
            Transform.Rotation = Angles.Look((eye.Transform.Position - Transform.Position) with { Y = 0f });
        }
    }
}
