/*
 * Throws an empty capsule out of a blaster, lets it fall and turn, and removes it after two
 * seconds. Throw sets the speed and the ground height once; OnFrame then moves the capsule without
 * any collision test.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Combat;

public sealed class EmptyCapsule : Component
{
    private const float Gravity = 9.81f;

    private const float LifeSeconds = 2f;

    // Degrees per second.
    private const float Spin = 700f;

    private Vector3 _velocity;
    private float _groundHeight, _age;

    public static void Throw(SceneObject blaster, bool isBig)
    {
        var from = blaster.Transform;
        var random = blaster.World.Random;
        var it = blaster.World.Spawn(isBig ? "Shell Items/SNIPER_SHELL_3" : "Shell Items/SNIPER_SHELL_2", from.Point(new(0.03f, 0.07f, 0.1f)), from.Rotation);
        it.Add<EmptyCapsule>(c =>
        {
            c._velocity = (from.Right * (1.1f + (random.NextSingle() * 0.5f))) + (Vector3.UnitY * (1.3f + (random.NextSingle() * 0.6f)));
            // One ray, cast half a metre to the side the capsule flies to, finds the ground for
            // the whole flight. If nothing lies within 3 metres, the capsule stops 3 metres down.
            c._groundHeight = blaster.World.Get<PhysicsWorld>().Raycast(from.Position + (from.Right * 0.5f), -Vector3.UnitY, out var hit, 3f)
                ? hit.Point.Y + 0.01f
                : from.Position.Y - 3f;
        });
    }

    protected override void OnFrame(float seconds)
    {
        _age += seconds;
        if (_age > LifeSeconds)
        {
            Object.Destroy();
        }
        else if (Transform.Position.Y > _groundHeight)
        {
            _velocity.Y -= Gravity * seconds;
            var next = Transform.Position + (_velocity * seconds);
            // Landing sets Y to exactly the ground height, so the check above fails from then on
            // and the capsule lies still.
            Transform.SetPositionAndRotation(
                next with { Y = MathF.Max(next.Y, _groundHeight) },
                Transform.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitX, Spin * MathF.PI / 180f * seconds));
        }
    }
}
