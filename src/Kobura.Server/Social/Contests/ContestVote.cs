using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social.Contests;

public sealed class ContestVote
{
    public long PlayerId { get; set; }

    /// <summary>Midnight in universal time.</summary>
    public DateTime Day { get; set; }

    public int ContestId { get; set; }

    /// <summary>Number of an entry; a negative number for one of the school's own looks.</summary>
    public long LookId { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<ContestVote>
    {
        public void Configure(EntityTypeBuilder<ContestVote> record)
        {
            record.ToTable("ContestVotes").HasKey(v => new { v.PlayerId, v.Day });
            record.HasIndex(v => new { v.ContestId, v.LookId });
            record.BelongsToPlayer(v => v.PlayerId);
        }
    }
}
