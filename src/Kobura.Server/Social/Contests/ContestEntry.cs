using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social.Contests;

/// <summary>A look that a player handed in.</summary>
public sealed class ContestEntry
{
    public long Id { get; set; }

    public int ContestId { get; set; }

    public long PlayerId { get; set; }

    /// <summary>JSON of what the player wore, all of which they may wear.</summary>
    public required string Look { get; set; }

    /// <summary>Number of the style in which the avatar stands.</summary>
    public int Idle { get; set; }

    /// <summary>The player was told whether it has won.</summary>
    public bool IsTold { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<ContestEntry>
    {
        public void Configure(EntityTypeBuilder<ContestEntry> record)
        {
            record.ToTable("ContestEntries").HasIndex(e => new { e.ContestId, e.PlayerId }).IsUnique();
            record.BelongsToPlayer(e => e.PlayerId);
        }
    }
}
