using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Creations;

/// <summary>What was painted for the other outfit also fits this one. Each link stands in both directions.</summary>
public sealed class LinkedOutfit
{
    public const int LongestKey = 100;

    public required string Outfit { get; set; }

    public required string Other { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<LinkedOutfit>
    {
        public void Configure(EntityTypeBuilder<LinkedOutfit> record)
        {
            record.HasKey(static l => new { l.Outfit, l.Other });
            record.Property(static l => l.Outfit).HasMaxLength(LongestKey);
            record.Property(static l => l.Other).HasMaxLength(LongestKey);
        }
    }
}
