using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>How often a player did something on one day. Only the last such day is kept.</summary>
public sealed class DailyUse
{
    public long PlayerId { get; set; }

    public required string Name { get; set; }

    /// <summary>Number of the day since 1970.</summary>
    public int Day { get; set; }

    public int Count { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<DailyUse>
    {
        public void Configure(EntityTypeBuilder<DailyUse> record)
        {
            record.HasKey(u => new { u.PlayerId, u.Name });
            record.BelongsToPlayer(u => u.PlayerId);
        }
    }
}
