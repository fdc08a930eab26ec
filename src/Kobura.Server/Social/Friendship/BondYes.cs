using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social.Friendship;

/// <summary>A player's consent to a bond of friendship. The bond exists once both players have agreed within a short time.</summary>
public sealed class BondYes
{
    public long PlayerId { get; set; }

    public long OtherId { get; set; }

    /// <summary>When the player agreed; for a bond, when it began.</summary>
    public DateTime Since { get; set; }

    public bool IsBond { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<BondYes>
    {
        public void Configure(EntityTypeBuilder<BondYes> record)
        {
            record.ToTable("Bonds").HasKey(b => new { b.PlayerId, b.OtherId });
            record.BelongsToPlayer(b => b.PlayerId);
            record.BelongsToPlayer(b => b.OtherId);
        }
    }
}
