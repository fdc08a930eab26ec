using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Mysteries;

/// <summary>Returns a person who has fallen out of the map to the last safe place.</summary>
public sealed class QVRFixPlayerGlitchFalling : Component
{
    private const float LookEvery = 1f;

    private const float AboveFeet = 0.1f;

    // In metres.
    private const float m_GroundCheckDistance = 1.2f;

    private const float OutOfTheWorld = -12f;

    private Vector3 currentGroundPos;
    private float _untilLook;

    protected override void OnStart() => currentGroundPos = Transform.Position;

    protected override void OnFrame(float seconds)
    {
        if (Transform.Position.Y < OutOfTheWorld)
        {
            Transform.Position = currentGroundPos + (Vector3.UnitY * AboveFeet);
        }

        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            if (World.Get<PhysicsWorld>().Raycast(Transform.Position + (Vector3.UnitY * AboveFeet), -Vector3.UnitY, out _, m_GroundCheckDistance))
            {
                currentGroundPos = Transform.Position;
            }
        }
    }
}
