using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Creations;

/// <summary>Two outfits that share their paintings: what was painted for one also fits the other. Each link is stored in both directions.</summary>
public sealed class LinkedOutfit
{
    public const int MostKeyCharacters = 100;

    public required string Outfit { get; set; }

    public required string Other { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<LinkedOutfit>
    {
        public void Configure(EntityTypeBuilder<LinkedOutfit> record)
        {
            record.HasKey(static l => new { l.Outfit, l.Other });
            record.Property(static l => l.Outfit).HasMaxLength(MostKeyCharacters);
            record.Property(static l => l.Other).HasMaxLength(MostKeyCharacters);
        }
    }
}
