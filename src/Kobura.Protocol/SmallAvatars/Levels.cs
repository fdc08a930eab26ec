/*
 * Converts between experience and levels on a square curve: level 2 starts at 28, level 3 at 112.
 */
namespace Kobura.Protocol.SmallAvatars;

public static class Levels
{
    public const int FullAccessLevel = 3;

    private const int SecondLevelExperience = 28;

    public static long Start(int level) => (long)SecondLevelExperience * (level - 1) * (level - 1);

    /// <summary>
    /// Negative experience counts as 0, which is level 1.
    /// </summary>
    public static int Of(long experience) => 1 + (int)Math.Sqrt(Math.Max(0, experience) / (double)SecondLevelExperience);
}
