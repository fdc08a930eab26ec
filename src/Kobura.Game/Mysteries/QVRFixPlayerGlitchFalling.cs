using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Mysteries;

/// <summary>Returns a person who has fallen out of the map to the last safe place.</summary>
public sealed class QVRFixPlayerGlitchFalling : Component
{
    /// <summary>Seconds between two checks of the ground. Then metres: start and length of the ray, and a fallen person's height.</summary>
    private const float LookEvery = 1f, Below = 0.1f, m_GroundCheckDistance = 1.2f, OutOfTheWorld = -12f;

    private Vector3 currentGroundPos;
    private float _untilLook;

    protected override void OnStart() => currentGroundPos = Transform.Position;

    protected override void OnFrame(float seconds)
    {
        if (Transform.Position.Y < OutOfTheWorld)
        {
            Transform.Position = currentGroundPos + (Vector3.UnitY * Below);
        }

        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            if (World.Get<PhysicsWorld>().Raycast(Transform.Position + (Vector3.UnitY * Below), -Vector3.UnitY, out _, m_GroundCheckDistance))
            {
                currentGroundPos = Transform.Position;
            }
        }
    }
}
