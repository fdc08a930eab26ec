using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>How often a player did something on the last day on which they did it.</summary>
public sealed class DailyUse
{
    public long PlayerId { get; set; }

    public required string Name { get; set; }

    /// <summary>As a number of days.</summary>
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
