/*
 * Turns three spine bones a little each late frame, sideways by turn and speed and to front or
 * back by the change of speed. The lean is eased from frame to frame and fades to nothing outside
 * the moving state.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.Motions;

/// <summary>Lets a person lean into bends, forward when setting off and back when stopping. It corrects what the animator has posed.</summary>
public sealed class Leaning : Component
{
    /// <summary>
    /// In degrees, for each of the two directions.
    /// </summary>
    private const float Most = 13f;
    private const float Aside = 2.6f;
    private const float Ahead = 1.3f;
    private const float PerSecond = 9f;

    // From further away nobody sees it.
    private const float Near = 15f;

    private static readonly string[] Back = ["Spine", "Spine1", "Spine2"];

    private readonly Transform?[] _bones = new Transform?[Back.Length];
    private Animator? _animator;
    private float _speed;
    private Vector2 _lean;

    protected override void OnStart()
    {
        _animator = Object.Get<Animator>();
        for (int i = 0; i < Back.Length; i++)
        {
            _bones[i] = Object.GetBelow<Skeleton>()?[Back[i]];
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        // The frame time is a divisor below, so a frame of no length must be left out.
        if (_animator is not { Enabled: true } || seconds <= 0f || World.Get<AnimationSystem>().DistanceTo(Transform) > Near)
        {
            return;
        }

        float speed = _animator.GetFloat(PaceMeter.Forward);
        // Going from 2 to 2.1 in 0.02 s is a change of 5 per second, which gives 6.5 degrees
        // forward.
        var wanted = _animator.StateName() == PersonController.Moving
            ? new Vector2(_animator.GetFloat(PaceMeter.Turn) * speed * Aside, (speed - _speed) / seconds * Ahead)
            : Vector2.Zero;
        // Also noted outside the moving state, so that setting off is measured from the last
        // frame's speed.
        _speed = speed;
        _lean += (Vector2.Clamp(wanted, new Vector2(-Most), new Vector2(Most)) - _lean) * (1f - MathF.Exp(-seconds * PerSecond));
        // The length is squared, so leans under 0.2 degrees are skipped.
        if (_lean.LengthSquared() < 0.04f)
        {
            return;
        }

        // Each bone gets a third, and the turns add up along the spine: 9 degrees are 3 at each
        // bone.
        var turn = Quaternion.CreateFromAxisAngle(Transform.Forward, -_lean.X / 180f * MathF.PI / Back.Length)
            * Quaternion.CreateFromAxisAngle(Transform.Right, _lean.Y / 180f * MathF.PI / Back.Length);
        foreach (var bone in _bones)
        {
            bone?.Rotation = turn * bone.Rotation;
        }
    }
}
