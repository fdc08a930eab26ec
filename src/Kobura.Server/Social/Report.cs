using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social;

/// <summary>A complaint about a player. It is deleted when a moderator has decided.</summary>
public sealed class Report
{
    public long Id { get; set; }

    /// <summary>The player who complains.</summary>
    public long PlayerId { get; set; }

    public long AboutId { get; set; }

    public ReportKind Kind { get; set; }

    /// <summary>The <see cref="Avatar.Version"/> that it is about; 0 if it is about something else.</summary>
    public int Version { get; set; }

    /// <summary>That picture, which isn't read along; null for none.</summary>
    public ReportedPicture? Picture { get; set; }

    /// <summary>The last lines of both players in the room, and the last letters between them, with names.</summary>
    public string Said { get; set; } = "";

    public DateTime Sent { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Report>
    {
        public void Configure(EntityTypeBuilder<Report> record)
        {
            record.ToTable("Reports").HasIndex(r => new { r.PlayerId, r.AboutId, r.Kind, r.Version }).IsUnique();
            record.BelongsToPlayer(r => r.PlayerId);
            record.BelongsToPlayer(r => r.AboutId);
        }
    }
}
