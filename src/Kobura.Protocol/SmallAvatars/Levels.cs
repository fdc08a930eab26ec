namespace Kobura.Protocol.SmallAvatars;

/// <summary>Which level so much experience makes. The first ones come in an evening, the hundredth in half a year.</summary>
public static class Levels
{
    /// <summary>From here on players share photos and take part in contests.</summary>
    public const int Known = 3;

    /// <summary>Experience at the second level; that of further levels grows with the square.</summary>
    private const int Step = 28;

    /// <summary>Experience at which a level begins; the first one begins with none.</summary>
    public static long Start(int level) => (long)Step * (level - 1) * (level - 1);

    public static int Of(long experience) => 1 + (int)Math.Sqrt(Math.Max(0, experience) / (double)Step);
}
