using Kobura.Protocol.Social;

namespace Kobura.Protocol.SmallAvatars;

/// <summary>The players who have beaten the most waves this week.</summary>
public sealed class WeekBoard
{
    public List<WeekRow> Rows { get; set; } = [];

    /// <summary>How many players there are on all pages.</summary>
    public int Total { get; set; }

    /// <summary>The place of the asker; 0 without a beaten wave.</summary>
    public int OwnRank { get; set; }

    public int OwnWaves { get; set; }

    /// <summary>When the next week begins, in universal time.</summary>
    public DateTime Ends { get; set; }

    /// <summary>A player on it.</summary>
    public sealed class WeekRow
    {
        public int Rank { get; set; }

        public ListedPlayer Player { get; set; } = new();

        public int Waves { get; set; }

        /// <summary>The highest difficulty of them.</summary>
        public int Hardest { get; set; }

        /// <summary>Gems that they bring when the week ends.</summary>
        public int Gems { get; set; }
    }
}
