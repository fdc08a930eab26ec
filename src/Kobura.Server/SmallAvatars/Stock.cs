using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.SmallAvatars;

/// <summary>How much a player has of something that is counted: potions, levels of an upgrade, experience. See <see cref="Stocks"/>.</summary>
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
