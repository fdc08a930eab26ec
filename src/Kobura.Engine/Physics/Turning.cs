using System.Numerics;

namespace Kobura.Engine;

internal static class Turning
{
    public const float DegreesPerRadian = 180f / MathF.PI;

    /// <summary>Radians a second that complete the turn in that time, the short way round.</summary>
    public static Vector3 AngularVelocity(Quaternion turn, float seconds)
    {
        if (turn.W < 0f)
        {
            turn = -turn;
        }

        var axis = new Vector3(turn.X, turn.Y, turn.Z);
        float sin = axis.Length();
        return sin < 1e-6f ? axis * (2f / seconds) : axis * (2f * MathF.Atan2(sin, turn.W) / (sin * seconds));
    }
}
