using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.SmallAvatars;

/// <summary>What a player has reached on the mushroom island in one week.</summary>
public sealed class WeekResult
{
    public long PlayerId { get; set; }

    /// <summary>Weeks since the first one of the calendar; each begins on Monday.</summary>
    public int Week { get; set; }

    /// <summary>Beaten waves.</summary>
    public int Waves { get; set; }

    /// <summary>The highest difficulty of them.</summary>
    public int Hardest { get; set; }

    /// <summary>When the last one was beaten.</summary>
    public DateTime Last { get; set; }

    /// <summary>The player has had the gems for it.</summary>
    public bool IsSettled { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<WeekResult>
    {
        public void Configure(EntityTypeBuilder<WeekResult> record)
        {
            record.HasKey(r => new { r.PlayerId, r.Week });
            record.HasIndex(r => new { r.Week, r.Waves });
            record.BelongsToPlayer(r => r.PlayerId);
        }
    }
}
