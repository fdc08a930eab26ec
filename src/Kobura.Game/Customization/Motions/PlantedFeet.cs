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

    private static readonly string[] Sides = ["Right", "Left"];

    private readonly float[] _heights = new float[2];
    private Skeleton? _skeleton;
    private Animator? _animator;

    /// <summary>The height of the ground at a place in the world, looked for from a little above it; null where there is none.</summary>
    public Func<Vector3, float?>? GroundAt { get; set; }

    protected override void OnStart()
    {
        _skeleton = Object.GetBelow<Skeleton>();
        _animator = Object.Get<Animator>();
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_skeleton?["PelvisRoot"] is not { } pelvis || GroundAt is null)
        {
            return;
        }

        bool onFoot = _animator?.StateName() is null or PersonController.Moving;
        float t = 1f - MathF.Exp(-seconds * PerSecond);
        Span<Vector3> ankles = stackalloc Vector3[2];
        for (int side = 0; side < 2; side++)
        {
            ankles[side] = _skeleton[Sides[side] + "Foot"]!.Position;
            float? ground = onFoot ? GroundAt(ankles[side]) - Transform.Position.Y : null;
            float wanted = ground is { } g && MathF.Abs(g) <= Highest ? g : 0f;
            _heights[side] += (wanted - _heights[side]) * t;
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
}
