using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Mysteries;

/// <summary>Puts a person who has fallen out of the world back to where they stood last.</summary>
public sealed class QVRFixPlayerGlitchFalling : Component
{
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
