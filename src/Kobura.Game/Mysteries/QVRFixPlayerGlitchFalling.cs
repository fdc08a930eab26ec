/*
 * Puts the object back at the last place where it had ground beneath it, once it has dropped below
 * the map. A short ray looks for ground about once a second, and each hit stores the current
 * position for the next rescue.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Mysteries;

public sealed class QVRFixPlayerGlitchFalling : Component
{
    private const float CheckSeconds = 1f;

    private const float FootClearanceMetres = 0.1f;

    // In metres.
    private const float m_GroundCheckDistance = 1.2f;

    private const float LowestMapMetres = -12f;

    private Vector3 currentGroundPos;
    private float _secondsUntilCheck;

    protected override void OnStart() => currentGroundPos = Transform.Position;

    protected override void OnFrame(float seconds)
    {
        if (Transform.Position.Y < LowestMapMetres)
        {
            Transform.Position = currentGroundPos + (Vector3.UnitY * FootClearanceMetres);
        }

        _secondsUntilCheck -= seconds;
        if (_secondsUntilCheck <= 0f)
        {
            _secondsUntilCheck = CheckSeconds;
            // The ray starts 0.1 m above the object and is 1.2 m long, so it reaches 1.1 m below
            // the object's position.
            if (World.Get<PhysicsWorld>().Raycast(Transform.Position + (Vector3.UnitY * FootClearanceMetres), -Vector3.UnitY, out _, m_GroundCheckDistance))
            {
                currentGroundPos = Transform.Position;
            }
        }
    }
}
