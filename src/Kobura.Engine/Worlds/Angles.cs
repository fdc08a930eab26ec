/*
 * Converts between angles and quaternions and builds rotations from directions. Quaternions are
 * expected to have length 1. In a product the right-hand rotation is applied first, and local Z is
 * forward.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Turns angles in degrees (applied in the order Z, X, Y) into rotations and back.</summary>
public static class Angles
{
    private const float RadiansPerDegree = MathF.PI / 180f;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * RadiansPerDegree, degrees.X * RadiansPerDegree, degrees.Z * RadiansPerDegree);

    public static Quaternion ToRotation(float x, float y, float z) => ToRotation(new Vector3(x, y, z));

    /// <summary>Each angle is from 0 up to but not including 360.</summary>
    public static Vector3 FromRotation(Quaternion q)
    {
        // The sine of the X angle. Asin covers just -90 to 90 degrees, so (100, 0, 0) comes back
        // as (80, 180, 180), which is the same rotation.
        float sinX = 2f * ((q.W * q.X) - (q.Y * q.Z));
        float x, y, z;
        // Looking straight up or down, Y and Z turn about the same axis, so Y takes the whole
        // turn: (90, 30, 10) gives (90, 20, 0). This also keeps a rounded sine above 1 away from
        // Asin.
        if (MathF.Abs(sinX) > 0.99999f)
        {
            x = MathF.CopySign(90f, sinX) * RadiansPerDegree;
            y = 2f * MathF.Atan2(q.Y, q.W);
            z = 0f;
        }
        else
        {
            x = MathF.Asin(sinX);
            y = MathF.Atan2(2f * ((q.W * q.Y) + (q.X * q.Z)), 1f - (2f * ((q.X * q.X) + (q.Y * q.Y))));
            z = MathF.Atan2(2f * ((q.W * q.Z) + (q.X * q.Y)), 1f - (2f * ((q.X * q.X) + (q.Z * q.Z))));
        }

        return new Vector3(Wrap(x / RadiansPerDegree), Wrap(y / RadiansPerDegree), Wrap(z / RadiansPerDegree));
    }

    public static Quaternion Look(Vector3 forward, Vector3? up = null)
    {
        var f = Vector3.Normalize(forward);
        var right = Vector3.Cross(up ?? Vector3.UnitY, f);
        // If forward is parallel to up, no right side follows from them, so an axis is chosen.
        if (right.LengthSquared() < 1e-8f)
        {
            right = MathF.Abs(f.X) > 0.9f ? Vector3.UnitZ : Vector3.UnitX;
        }

        right = Vector3.Normalize(right);
        var u = Vector3.Cross(f, right);
        // The rows are the directions to which local X, Y and Z are turned.
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0, u.X, u.Y, u.Z, 0, f.X, f.Y, f.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>Both directions must have length 1.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        float dot = Vector3.Dot(from, to);
        // For opposite directions the formula below would normalise almost zero. Any axis across
        // from will do for the half turn.
        if (dot < -0.99999f)
        {
            var side = MathF.Abs(from.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY;
            return Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(from, side)), MathF.PI);
        }

        // Adding 1 to the dot product halves the angle: from X to Y gives (0, 0, 1, 1), normalised
        // a quarter turn about Z.
        return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1f + dot));
    }

    /// <param name="up">Direction away from the ground, of length 1.</param>
    public static Quaternion Upright(Quaternion rotation, Vector3 up) => Quaternion.Normalize(Between(Vector3.Transform(Vector3.UnitY, rotation), up) * rotation);

    /// <param name="most">Greatest turn in degrees.</param>
    public static Quaternion Toward(Quaternion from, Quaternion to, float most)
    {
        // A quaternion and its negative are the same rotation, hence Abs. Min keeps rounding
        // errors out of Acos, which would give NaN above 1.
        float way = 2f * MathF.Acos(MathF.Min(1f, MathF.Abs(Quaternion.Dot(from, to)))) / RadiansPerDegree;
        // If 90 degrees are left and 30 allowed, it goes a third of the way.
        return way <= most ? to : Quaternion.Slerp(from, to, most / way);
    }

    /// <summary>From -180 to 180 degrees.</summary>
    public static float Difference(float from, float to)
    {
        // The remainder keeps its sign: from 350 to 10 it is -340, which becomes 20.
        float d = (to - from) % 360f;
        return d > 180f ? d - 360f : d < -180f ? d + 360f : d;
    }

    private static float Wrap(float degrees)
    {
        float d = degrees % 360f;
        d = d < 0f ? d + 360f : d;
        // Snaps rounding noise on both sides of a full turn to 0. A tiny negative angle plus 360
        // can round to 360 itself, which must not be returned.
        return d >= 359.9999f || d < 0.0001f ? 0f : d;
    }
}
