using System.Globalization;

namespace Kobura.Stage.People;

/// <param name="Name">The turn's name for players; empty for turns that players don't set.</param>
/// <param name="Sign">-1 if a larger value means a smaller angle about the axis.</param>
public readonly record struct JointTurn(string Name, float Sign, float Least, float Most)
{
    /// <summary>Reads "-Bend 0 140": a name or nothing, a "-" before it for the other way round, and the limits in degrees.</summary>
    internal static JointTurn Read(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string name = string.Join(' ', words[..^2]);
        return new JointTurn(
            name.TrimStart('-'), name.StartsWith('-') ? -1f : 1f,
            float.Parse(words[^2], CultureInfo.InvariantCulture), float.Parse(words[^1], CultureInfo.InvariantCulture));
    }

    internal float ClampToRange(float degrees) => Math.Clamp(Nearest(degrees), Least, Most);

    /// <summary>The same angle as the number of degrees nearest to the middle of the joint's range: 190 and not -170.</summary>
    internal float Nearest(float degrees)
    {
        float middle = (Least + Most) / 2f;
        return middle + MathF.IEEERemainder(degrees - middle, 360f);
    }
}
