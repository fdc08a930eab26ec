using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social;

/// <summary>What a player made of another one: somebody whom they added as a friend, or whom they want to hear nothing of.</summary>
public sealed class Acquaintance
{
    public long PlayerId { get; set; }

    public long OtherId { get; set; }

    public bool IsBlocked { get; set; }

    /// <summary>Whom the player has blocked was their friend. The other one goes on reading that, and so learns nothing of the block.</summary>
    public bool HadAdded { get; set; }

    /// <summary>The player's name when they blocked the other one, who goes on reading it: a new one would be no use against them.</summary>
    public string Called { get; set; } = "";

    public DateTime Since { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Acquaintance>
    {
        public void Configure(EntityTypeBuilder<Acquaintance> record)
        {
            record.ToTable("Acquaintances").HasKey(a => new { a.PlayerId, a.OtherId });
            record.BelongsToPlayer(a => a.PlayerId);
            record.BelongsToPlayer(a => a.OtherId);
        }
    }
}
