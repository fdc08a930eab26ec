namespace Kobura.Protocol.Social;

public static class BondRules
{
    /// <summary>Most bonds of one player.</summary>
    public const int Most = 10;

    /// <summary>Rank of a new bond.</summary>
    public const int FirstRank = 2;

    /// <summary>Number of the first ring that needs a bond.</summary>
    private const int FirstOfFriends = 6;

    /// <summary>Colours of each kind of ring. Rings of one kind have successive numbers.</summary>
    private const int Colors = 4;

    /// <summary>Age in days that a bond needs for each rank, from the first rank on.</summary>
    private static readonly int[] Days = [0, 3, 7, 14, 30];

    public static int RankAfter(int days) => FirstRank - 1 + Days.Count(d => d <= days);

    /// <summary>Age in days that a bond needs for a rank; 0 for ranks below the first one.</summary>
    public static int DaysFor(int rank) => rank < FirstRank ? 0 : Days[rank - FirstRank];

    /// <summary>Rank that a player needs for a ring, by the ring's number in looks; 0 for rings without this condition.</summary>
    public static int RankForRing(int ring) => ring < FirstOfFriends ? 0 : FirstRank + ((ring - FirstOfFriends) / Colors);
}
