namespace Kobura.Protocol.Social;

public static class BondRules
{
    public const int MostBonds = 10;

    public const int NewBondRank = 2;

    private const int FirstBondRing = 6;

    /// <summary>Number of colours of each kind of ring.</summary>
    private const int Colors = 4;

    private static readonly int[] DaysByRank = [0, 3, 7, 14, 30];

    public static int RankAfter(int days) => NewBondRank - 1 + DaysByRank.Count(d => d <= days);

    public static int DaysFor(int rank) => rank < NewBondRank ? 0 : DaysByRank[rank - NewBondRank];

    /// <summary>Rank that a ring needs, by the ring's number in looks; 0 for none.</summary>
    public static int RankForRing(int ring) => ring < FirstBondRing ? 0 : NewBondRank + ((ring - FirstBondRing) / Colors);
}
