/*
 * Turns the dials of a hand into rotations for its finger and thumb bones. Of asks for the value
 * of each dial through a callback and yields the bones one by one. The angles are worked out for
 * the right hand; for the left, Turned mirrors them by negating Y and Z of the quaternion.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class HandShape
{
    /// <summary>
    /// Bend of joints 1, 2 and 3 of a finger whose dial is at 1.
    /// </summary>
    private static readonly Vector3 FistDegrees = new(78f, 96f, 62f);

    /// <summary>
    /// The type's name is written in full because "Fingers" alone means the field below.
    /// </summary>
    private static readonly Quaternion[] ThumbAcrossFingers =
        Turns(Stage.People.Fingers.Thumb, [new(0.011f, -0.003f, 0.014f), new(0.027f, -0.015f, 0.021f), new(0.037f, -0.027f, 0.017f), new(0.043f, -0.031f, 0.004f)]);

    private static readonly Quaternion ThumbOffPalm =
        Angles.Between(Vector3.Normalize(Stage.People.Fingers.Thumb[1] - Stage.People.Fingers.Thumb[0]), Vector3.Normalize(new(0.5f, -0.85f, 0.2f)));

    private static readonly Dial[] Fingers = [Dial.Index, Dial.Middle, Dial.Ring, Dial.Pinky];

    /// <param name="side">"Right" or "Left".</param>
    public static IEnumerable<(string Bone, Quaternion Turn)> Of(string side, Func<Dial, Vector3> at)
    {
        for (int i = 0; i < Fingers.Length; i++)
        {
            var (finger, value) = (Fingers[i], at(Fingers[i]));

            // Fingers of a relaxed hand bend little, and more towards the smallest; open ones spread.
            float open = MathF.Max(0f, 1f - value.X);
            // At 0.5 the index finger gets 0.375 of the fist's bend and the smallest finger 0.6;
            // at 1 they are equal.
            var joints = FistDegrees * (value.X * (1f - (open * (0.5f - (0.3f * i)))));
            yield return Joint($"{finger}1", -value.Y - ((1.5f - i) * 2.5f * open), -joints.X);
            yield return Joint($"{finger}2", 0f, -joints.Y);
            yield return Joint($"{finger}3", 0f, -joints.Z);
        }

        var thumb = at(Dial.Thumb);
        for (int i = 0; i < ThumbAcrossFingers.Length; i++)
        {
            var turn = Quaternion.Slerp(Quaternion.Identity, ThumbAcrossFingers[i], MathF.Max(0f, thumb.X));
            // Below 0, X leaves the fold at nothing and swings just the first joint, by 42 degrees
            // at -1.
            yield return Turned(
                $"Thumb{i + 1}",
                i > 0 ? turn : turn * Angles.ToRotation(0f, 42f * MathF.Min(0f, thumb.X), 0f) * Quaternion.Slerp(Quaternion.Identity, ThumbOffPalm, thumb.Y));
        }

        (string, Quaternion) Joint(string bone, float y, float z) => Turned(bone, Angles.ToRotation(0f, y, z));

        (string, Quaternion) Turned(string bone, Quaternion turn) =>
            ($"{side}Hand{bone}", side == "Right" ? turn : new Quaternion(turn.X, -turn.Y, -turn.Z, turn.W));
    }

    private static Quaternion[] Turns(Vector3[] from, Vector3[] to)
    {
        var turns = new Quaternion[from.Length - 1];
        var all = Quaternion.Identity;
        for (int i = 0; i < turns.Length; i++)
        {
            var was = Vector3.Normalize(from[i + 1] - from[i]);
            // A joint inherits the turns of those before it, so the wanted direction is first
            // brought into its parent's frame.
            var shall = Vector3.Transform(Vector3.Normalize(to[i + 1] - to[i]), Quaternion.Inverse(all));
            turns[i] = Angles.Between(was, shall);
            all = Quaternion.Normalize(all * turns[i]);
        }

        return turns;
    }
}
