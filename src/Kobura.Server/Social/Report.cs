using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social;

/// <summary>A complaint about a player. It is deleted when a moderator has decided.</summary>
public sealed class Report
{
    public long Id { get; set; }

    /// <summary>The player who made the complaint.</summary>
    public long PlayerId { get; set; }

    public long AboutId { get; set; }

    public ReportKind Kind { get; set; }

    /// <summary>The reported <see cref="Avatar.Version"/>; 0 for a complaint about something else.</summary>
    public int Version { get; set; }

    public ReportedPicture? Picture { get; set; }

    /// <summary>The texts that <see cref="Evidence"/> has gathered.</summary>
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
