using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Creations;

/// <summary>Something by which lists can be narrowed and that the server read from a creation's data, such as "time" and "night".</summary>
public sealed class CreationFacet
{
    public long CreationId { get; set; }

    /// <summary>One of the kind's <see cref="CreationKind.Facets"/>.</summary>
    public required string Name { get; set; }

    public required string Word { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<CreationFacet>
    {
        public void Configure(EntityTypeBuilder<CreationFacet> record)
        {
            record.ToTable("CreationFacets").HasKey(f => new { f.CreationId, f.Name, f.Word });
            record.HasIndex(f => new { f.Name, f.Word, f.CreationId });
            record.HasOne<Creation>().WithMany().HasForeignKey(f => f.CreationId);
        }
    }
}
