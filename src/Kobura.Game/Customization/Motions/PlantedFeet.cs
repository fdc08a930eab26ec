using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.Motions;

/// <summary>
/// Puts a person's feet on uneven ground, such as stairs and slopes: each leg bends to the height under its foot, and
/// the body sinks to the lower one. It corrects what the animator has posed, while that state is one of standing and
/// walking.
/// </summary>
public sealed class PlantedFeet : Component
{
    // Higher or lower than this is no step for a foot.
    private const float Highest = 0.32f;
    private const float PerSecond = 12f;

    // From further away nobody sees how a foot stands.
    private const float Near = 12f;

    // Stairs and slopes are where up is up; a small planet's ground is nowhere uneven.
    private const float Upright = 0.999f;

    private static readonly string[] Sides = ["Right", "Left"];

    private readonly float[] _heights = new float[2];
    private Skeleton? _skeleton;
    private Animator? _animator;

    protected override void OnStart()
    {
        _skeleton = Object.GetBelow<Skeleton>();
        _animator = Object.Get<Animator>();
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_skeleton?["PelvisRoot"] is not { } pelvis || _animator is { Enabled: false } || Transform.Up.Y < Upright || World.Get<AnimationSystem>().DistanceTo(Transform) > Near)
        {
            return;
        }

        bool onFoot = _animator?.StateName() is null or PersonController.Moving;
        float t = 1f - MathF.Exp(-seconds * PerSecond);
        Span<Vector3> ankles = stackalloc Vector3[2];
        for (int side = 0; side < 2; side++)
        {
            ankles[side] = _skeleton[Sides[side] + "Foot"]!.Position;
            _heights[side] += ((onFoot ? GroundUnder(ankles[side]) : 0f) - _heights[side]) * t;
        }

        if (MathF.Max(MathF.Abs(_heights[0]), MathF.Abs(_heights[1])) < 0.004f)
        {
            return;
        }

        pelvis.Position += new Vector3(0f, MathF.Min(_heights[0], _heights[1]), 0f);
        for (int side = 0; side < 2; side++)
        {
            var foot = _skeleton[Sides[side] + "Foot"]!;
            var turn = foot.Rotation;
            LimbSolver.Reach(
                _skeleton[Sides[side] + "UpLeg"]!, _skeleton[Sides[side] + "Leg"]!, foot,
                ankles[side] + new Vector3(0f, _heights[side], 0f), Vector3.Transform(Vector3.UnitZ, turn), Vector3.UnitZ);
            foot.Rotation = turn;
        }
    }

    /// <summary>How much higher than the person's place the ground is there; 0 where there is no ground for a foot.</summary>
    private float GroundUnder(Vector3 foot)
    {
        var above = foot with { Y = Transform.Position.Y + Highest };
        return World.Get<PhysicsWorld>().Raycast(above, -Vector3.UnitY, out var hit, Highest * 2f) && hit.Collider is not CharacterBody
            ? hit.Point.Y - Transform.Position.Y
            : 0f;
    }
}
