using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Creations;

public sealed class CreationContent
{
    public long CreationId { get; set; }

    /// <summary>A small picture in Base64; empty if the kind has none.</summary>
    public required string Picture { get; set; }

    /// <summary>Further pictures in Base64, newest first, separated by spaces.</summary>
    public string MorePictures { get; set; } = "";

    public required string Data { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<CreationContent>
    {
        public void Configure(EntityTypeBuilder<CreationContent> record)
        {
            record.ToTable("CreationContents").HasKey(c => c.CreationId);
            record.HasOne<Creation>().WithOne().HasForeignKey<CreationContent>(c => c.CreationId);
        }
    }
}
