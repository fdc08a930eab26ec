using System.Numerics;

namespace Kobura.Engine;

/// <summary>The solver counts turns in radians a second about an axis.</summary>
internal static class Turning
{
    public const float Degrees = 180f / MathF.PI;

    /// <summary>The speed that makes a turn in that time, the short way round.</summary>
    public static Vector3 Speed(Quaternion turn, float seconds)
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
