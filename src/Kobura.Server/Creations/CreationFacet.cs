/*
 * Stores the name and word pairs by which creations can be filtered, one row for each pair of a
 * creation.
 */
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Creations;

/// <summary>A property of a creation for filters, such as "time" with the word "night".</summary>
public sealed class CreationFacet
{
    public long CreationId { get; set; }

    public required string Name { get; set; }

    public required string Word { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<CreationFacet>
    {
        public void Configure(EntityTypeBuilder<CreationFacet> record)
        {
            // A creation can have several words under one name, but not the same pair twice.
            record.ToTable("CreationFacets").HasKey(f => new { f.CreationId, f.Name, f.Word });
            // Starts with name and word, so a filter finds its creations without reading other
            // facets.
            record.HasIndex(f => new { f.Name, f.Word, f.CreationId });
            record.HasOne<Creation>().WithMany().HasForeignKey(f => f.CreationId);
        }
    }
}
