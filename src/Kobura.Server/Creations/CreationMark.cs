using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Creations;

/// <summary>What a player has done with a creation, once each.</summary>
public sealed class CreationMark
{
    public const string Like = "like";
    public const string Favourite = "favourite";
    public const string Report = "report";
    public const string Download = "download";

    /// <summary>The player knew its code.</summary>
    public const string Opened = "opened";

    public long PlayerId { get; set; }

    /// <summary>One of the words above.</summary>
    public required string Kind { get; set; }

    public long CreationId { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<CreationMark>
    {
        public void Configure(EntityTypeBuilder<CreationMark> record)
        {
            record.ToTable("CreationMarks").HasKey(m => new { m.PlayerId, m.Kind, m.CreationId });
            record.BelongsToPlayer(m => m.PlayerId);
            record.HasOne<Creation>().WithMany().HasForeignKey(m => m.CreationId);
        }
    }
}
