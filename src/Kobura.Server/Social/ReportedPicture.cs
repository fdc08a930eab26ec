/*
 * Stores the picture of a complaint in a table of its own, so that complaints can be read without
 * it.
 */
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social;

public sealed class ReportedPicture
{
    public long ReportId { get; set; }

    /// <summary>Base64 of a JPEG or PNG picture.</summary>
    public required string Picture { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<ReportedPicture>
    {
        public void Configure(EntityTypeBuilder<ReportedPicture> record)
        {
            record.ToTable("ReportedPictures").HasKey(p => p.ReportId);
            // The key is also the foreign key, so a complaint has one picture at most, which the
            // database deletes together with it.
            record.HasOne<Report>().WithOne(r => r.Picture).HasForeignKey<ReportedPicture>(p => p.ReportId);
        }
    }
}
