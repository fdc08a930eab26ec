/*
 * Stores one direction of a relation, so a friendship takes two rows. The key allows one row per
 * direction, which means that a player can't have added and blocked the same person at once.
 */
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social;

/// <summary>One player has added another as a friend, or blocked them.</summary>
public sealed class Acquaintance
{
    public long PlayerId { get; set; }

    public long OtherId { get; set; }

    public bool IsBlocked { get; set; }

    /// <summary>
    /// Set anew when a row changes between added and blocked.
    /// </summary>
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
