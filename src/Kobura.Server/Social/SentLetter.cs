/*
 * Stores letters between players and notices of the server, one row for each receiver.
 */
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social;

public sealed class SentLetter
{
    public long Id { get; set; }

    /// <summary>The receiver.</summary>
    public long PlayerId { get; set; }

    /// <summary>Null for notices of the server.</summary>
    public long? FromId { get; set; }

    /// <summary>The kind of letter, see <see cref="Letters.Send"/>.</summary>
    public required string Kind { get; set; }

    public required string Text { get; set; }

    public DateTime Sent { get; set; }

    public bool IsSeen { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<SentLetter>
    {
        public void Configure(EntityTypeBuilder<SentLetter> record)
        {
            // Serves reading one receiver's letters in the order of their numbers.
            record.ToTable("Letters").HasIndex(l => new { l.PlayerId, l.Id });
            record.BelongsToPlayer(l => l.PlayerId);
            // Deleting the sender deletes the letters too. Remains.KeepRemains therefore moves
            // those worth keeping to a placeholder before an account goes.
            record.HasOne<Player>().WithMany().HasForeignKey(l => l.FromId).OnDelete(DeleteBehavior.Cascade);
        }
    }
}
