/*
 * Stores when a named wait of a player ends; other code finds the row by player and name and
 * compares Ends with the present time.
 */
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.SmallAvatars;

/// <summary>A player's timer, such as the wait for a gift.</summary>
public sealed class Clock
{
    public long PlayerId { get; set; }

    public required string Name { get; set; }

    public DateTime Ends { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Clock>
    {
        public void Configure(EntityTypeBuilder<Clock> record)
        {
            // The pair is the key, so a player has at most one clock of each name.
            record.HasKey(c => new { c.PlayerId, c.Name });
            record.BelongsToPlayer(c => c.PlayerId);
        }
    }
}
