/*
 * Knocks a brick out of its wall by handing it to physics, and puts it back after a while.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Things;

/// <summary>Stays in its wall until an energy ball knocks it out. After a while it is back.</summary>
public sealed class LooseBrick : Component
{
    private const float Push = 4f;
    private const float Gone = 40f;

    private bool _isOut;

    public void KnockOut(Vector3 way)
    {
        // Further hits are ignored while it is out; a second routine would remember a place in
        // mid-air as home.
        if (!_isOut)
        {
            _isOut = true;
            StartRoutine(Fly(way));
        }
    }

    private IEnumerable<Wait> Fly(Vector3 way)
    {
        var (at, turn) = (Transform.LocalPosition, Transform.LocalRotation);
        var body = Object.Get<RigidBody>()!;
        body.IsKinematic = false;
        yield return Wait.Seconds(0.05f);
        // A level push of length 1 gives speed 4 forwards and 1.2 upwards.
        body.Velocity = (way + (Vector3.UnitY * 0.3f)) * Push;
        yield return Wait.Seconds(Gone);
        body.IsKinematic = true;
        (Transform.LocalPosition, Transform.LocalRotation, _isOut) = (at, turn, false);
    }
}
