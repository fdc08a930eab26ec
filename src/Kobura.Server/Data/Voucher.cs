using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>A surprise that a player hasn't opened yet. Its content is drawn at the opening.</summary>
public sealed class Voucher
{
    public const string Surprise = "surprise";

    public const string SuperiorSurprise = "superior";

    public long Id { get; set; }

    public long PlayerId { get; set; }

    public required string Kind { get; set; }

    /// <summary>Level of the gear in it.</summary>
    public int Level { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Voucher>
    {
        public void Configure(EntityTypeBuilder<Voucher> record)
        {
            record.BelongsToPlayer(v => v.PlayerId);
            record.HasIndex(v => v.PlayerId);
        }
    }
}
