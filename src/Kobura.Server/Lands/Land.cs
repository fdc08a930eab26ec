using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Lands;

public sealed class Land
{
    public const int MostNameLetters = 60;

    public long Id { get; set; }

    public long PlayerId { get; set; }

    /// <summary>Empty for the current land, with which the player's rooms begin.</summary>
    public required string Name { get; set; }

    public required string Content { get; set; }

    public int Cubes { get; set; }

    public DateTime Saved { get; set; }

    /// <summary>Whether the player has chosen this land for new rooms.</summary>
    public bool IsChosen { get; set; }

    /// <summary>Whether this is an automatic copy.</summary>
    public bool IsCopy { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Land>
    {
        public void Configure(EntityTypeBuilder<Land> record)
        {
            record.Property(static l => l.Name).HasMaxLength(MostNameLetters);
            record.HasIndex(static l => new { l.PlayerId, l.Name }).IsUnique();
            record.BelongsToPlayer(static l => l.PlayerId);
        }
    }
}
