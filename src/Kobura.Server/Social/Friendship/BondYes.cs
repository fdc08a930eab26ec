using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social.Friendship;

/// <summary>A player's yes to a bond of friendship. There is a bond when both have said it at the same time.</summary>
public sealed class BondYes
{
    public long PlayerId { get; set; }

    public long OtherId { get; set; }

    /// <summary>When it was said, and for a bond when that began.</summary>
    public DateTime Since { get; set; }

    /// <summary>The other one has said yes too.</summary>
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
