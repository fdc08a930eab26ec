namespace Kobura.Protocol.SmallAvatars;

public static class Levels
{
    /// <summary>Level from which players can share photos, take part in contests and use all places for their looks.</summary>
    public const int Known = 3;

    /// <summary>Experience for the second level. For further levels it grows with the square.</summary>
    private const int Step = 28;

    /// <summary>Experience at which a level begins; 0 for the first level.</summary>
    public static long Start(int level) => (long)Step * (level - 1) * (level - 1);

    public static int Of(long experience) => 1 + (int)Math.Sqrt(Math.Max(0, experience) / (double)Step);
}
