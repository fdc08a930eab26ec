using System.Numerics;

namespace Kobura.Engine;

/// <summary>Converts turns to the solver's unit: radians a second about an axis.</summary>
internal static class Turning
{
    /// <summary>Degrees in a radian.</summary>
    public const float Degrees = 180f / MathF.PI;

    /// <summary>The spin that completes a turn in that time, the short way round.</summary>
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
