using Kobura.Protocol.Social;

namespace Kobura.Protocol.SmallAvatars;

/// <summary>The players who have beaten the most waves of monsters this week.</summary>
public sealed class WeekBoard
{
    public List<WeekRow> Rows { get; set; } = [];

    public int Total { get; set; }

    /// <summary>Rank of the asking player; 0 without a beaten wave.</summary>
    public int OwnRank { get; set; }

    public int OwnWaves { get; set; }

    /// <summary>End of the week, in universal time.</summary>
    public DateTime Ends { get; set; }

    public sealed class WeekRow
    {
        public int Rank { get; set; }

        public ListedPlayer Player { get; set; } = new();

        public int Waves { get; set; }

        /// <summary>Highest difficulty among the player's beaten waves.</summary>
        public int Hardest { get; set; }

        /// <summary>Gems that the player gets at the end of the week.</summary>
        public int Gems { get; set; }
    }
}
