namespace Kobura.Protocol.Social;

public static class BondRules
{
    public const int Most = 10;

    public const int FirstRank = 2;

    private const int FirstOfFriends = 6;

    /// <summary>Each kind of ring has this many colours, with successive numbers.</summary>
    private const int Colors = 4;

    private static readonly int[] Days = [0, 3, 7, 14, 30];

    public static int RankAfter(int days) => FirstRank - 1 + Days.Count(d => d <= days);

    public static int DaysFor(int rank) => rank < FirstRank ? 0 : Days[rank - FirstRank];

    /// <summary>Rank that a ring needs, by the ring's number in looks; 0 for none.</summary>
    public static int RankForRing(int ring) => ring < FirstOfFriends ? 0 : FirstRank + ((ring - FirstOfFriends) / Colors);
}
