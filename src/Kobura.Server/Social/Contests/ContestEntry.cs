/*
 * Stores a look that a player handed in for a contest.
 */
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social.Contests;

public sealed class ContestEntry
{
    public long Id { get; set; }

    /// <summary>
    /// The number from which Contest derives theme and times.
    /// </summary>
    public int ContestId { get; set; }

    public long PlayerId { get; set; }

    /// <summary>JSON.</summary>
    public required string Look { get; set; }

    public int Idle { get; set; }

    /// <summary>Whether the entry has been checked for a victory after the contest.</summary>
    public bool IsTold { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<ContestEntry>
    {
        public void Configure(EntityTypeBuilder<ContestEntry> record)
        {
            // Backs the check in ContestBook.Enter: two entries at the same moment could both pass
            // it, but the second can't be saved.
            record.ToTable("ContestEntries").HasIndex(e => new { e.ContestId, e.PlayerId }).IsUnique();
            record.BelongsToPlayer(e => e.PlayerId);
        }
    }
}
