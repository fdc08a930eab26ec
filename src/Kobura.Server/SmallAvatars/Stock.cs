using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.SmallAvatars;

/// <summary>A player's amount of a countable thing, such as potions, levels of an upgrade or experience.</summary>
public sealed class Stock
{
    public long PlayerId { get; set; }

    public required string Name { get; set; }

    public long Amount { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Stock>
    {
        public void Configure(EntityTypeBuilder<Stock> record)
        {
            record.HasKey(s => new { s.PlayerId, s.Name });
            record.BelongsToPlayer(s => s.PlayerId);
        }
    }
}
