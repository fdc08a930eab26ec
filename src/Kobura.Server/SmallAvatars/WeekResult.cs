using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.SmallAvatars;

/// <summary>A player's result on the mushroom island in one week.</summary>
public sealed class WeekResult
{
    public long PlayerId { get; set; }

    /// <summary>Weeks since 0001-01-01, a Monday.</summary>
    public int Week { get; set; }

    public int Waves { get; set; }

    public int Hardest { get; set; }

    /// <summary>When the last wave was beaten.</summary>
    public DateTime Last { get; set; }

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
