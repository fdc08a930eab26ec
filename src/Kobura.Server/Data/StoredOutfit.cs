using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>A look that a player keeps on the server.</summary>
public sealed class StoredOutfit
{
    public long Id { get; set; }

    public long PlayerId { get; set; }

    public required string Edition { get; set; }

    /// <summary>Counts a player's outfits from 1; a number is not used again while a higher one exists.</summary>
    public int Number { get; set; }

    public required string Name { get; set; }

    public int Idle { get; set; }

    public DateTime Saved { get; set; }

    /// <summary>Base64 of a small picture.</summary>
    public required string Preview { get; set; }

    /// <summary>Base64 of the record as the game wrote it.</summary>
    public required string Equipment { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<StoredOutfit>
    {
        public void Configure(EntityTypeBuilder<StoredOutfit> record)
        {
            record.HasIndex(o => new { o.PlayerId, o.Edition, o.Number });
            record.BelongsToPlayer(o => o.PlayerId);
        }
    }
}
