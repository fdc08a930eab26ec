using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Creations;

/// <summary>An action of a player on a creation. Each action counts once.</summary>
public sealed class CreationMark
{
    public const string Like = "like";
    public const string Favourite = "favourite";
    public const string Report = "report";
    public const string Download = "download";

    /// <summary>The player has opened the creation by its code.</summary>
    public const string Opened = "opened";

    public long PlayerId { get; set; }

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
