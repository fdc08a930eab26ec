/*
 * Makes a left-right mirrored copy of a clip by sampling its tracks at even steps, reflecting
 * rotations and positions across the plane X = 0 and writing them to the bone of the other side.
 * Plain values and the ground velocity are taken over unchanged.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Mysteries;

internal static class ClipMirror
{
    private const float KeyFramesPerSecond = 14f;

    public static Clip Mirrored(this Clip clip)
    {
        var other = new Clip(clip.Name + " mirrored", clip.Loops) { Length = clip.Length, GroundVelocity = clip.GroundVelocity };
        // A clip of 1.2 s gives 17 steps and so 18 keys, both ends included. The minimum of 1
        // avoids a division by zero for an empty clip.
        int moments = Math.Max(1, (int)MathF.Ceiling(clip.Length * KeyFramesPerSecond));
        foreach (var track in clip.Tracks)
        {
            string target = OtherSide(track.Target);
            for (int i = 0; i <= moments; i++)
            {
                float time = clip.Length * i / moments;
                var value = track.Curve.At(time);
                switch (track.Kind)
                {
                    case ClipTrackKind.Rotation:
                        var q = Quaternion.Normalize(value.AsQuaternion());
                        // Reflection in X keeps the turn about X and reverses those about Y and Z.
                        other.Rotate(target, time, new(q.X, -q.Y, -q.Z, q.W));
                        break;
                    case ClipTrackKind.Position:
                        other.Move(target, time, value.AsVector3() * new Vector3(-1f, 1f, 1f));
                        break;
                    case ClipTrackKind.Value:
                        other.Value(target, time, value.X);
                        break;
                }
            }
        }

        return other;
    }

    private static string OtherSide(string bone) =>
        bone.StartsWith("Left", StringComparison.Ordinal) ? "Right" + bone[4..] : bone.StartsWith("Right", StringComparison.Ordinal) ? "Left" + bone[5..] : bone;
}
