/*
 * Turns one curve of a clip into movement: Sample writes the value at a time into a pose that is
 * still to be mixed, while Apply writes it straight to a transform.
 */
using System.Numerics;

namespace Kobura.Engine;

public enum ClipTrackKind { Rotation, Angles, Position, Scale, Value }

public sealed record ClipTrack(string Target, ClipTrackKind Kind, Curve Curve)
{
    internal void Sample(float time, ref BonePose pose)
    {
        switch (Kind)
        {
            case ClipTrackKind.Rotation or ClipTrackKind.Angles: pose.Rotation = RotationAt(time); break;
            case ClipTrackKind.Scale: pose.Scale = Curve.At(time).AsVector3(); break;
            // A Value track lands here too, so a named number travels through the mixing in the
            // pose's Position.
            default: pose.Position = Curve.At(time).AsVector3(); break;
        }
    }

    internal void Apply(float time, Transform to)
    {
        switch (Kind)
        {
            case ClipTrackKind.Rotation or ClipTrackKind.Angles: to.LocalRotation = RotationAt(time); break;
            case ClipTrackKind.Scale: to.LocalScale = Curve.At(time).AsVector3(); break;
            case ClipTrackKind.Position: to.LocalPosition = Curve.At(time).AsVector3(); break;
        }
    }

    /// <summary>
    /// Interpolating a quaternion number by number changes its length, so the result is normalized.
    /// </summary>
    private Quaternion RotationAt(float time) => Kind == ClipTrackKind.Angles
        ? Angles.ToRotation(Curve.At(time).AsVector3())
        : Quaternion.Normalize(Curve.At(time).AsQuaternion());
}
