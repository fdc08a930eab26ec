namespace Kobura.Protocol.Social;

/// <summary>How bonds of friendship grow.</summary>
public static class BondRules
{
    /// <summary>Bonds that a player can have.</summary>
    public const int Most = 10;

    /// <summary>Rank of a new bond.</summary>
    public const int FirstRank = 2;

    /// <summary>Number of the first ring that needs a bond, and colours of each kind of ring.</summary>
    private const int FirstOfFriends = 6, Colors = 4;

    /// <summary>Days that a bond needs for each rank from the first one on.</summary>
    private static readonly int[] Days = [0, 3, 7, 14, 30];

    /// <summary>Rank of a bond that is so many days old.</summary>
    public static int RankAfter(int days) => FirstRank - 1 + Days.Count(d => d <= days);

    /// <summary>Days that a bond needs for a rank; 0 for those below the first one.</summary>
    public static int DaysFor(int rank) => rank < FirstRank ? 0 : Days[rank - FirstRank];

    /// <summary>Rank that a player needs for a ring, by its number in looks; each kind has four colours, and the first is for everybody.</summary>
    public static int RankForRing(int ring) => ring < FirstOfFriends ? 0 : FirstRank + ((ring - FirstOfFriends) / Colors);
}
