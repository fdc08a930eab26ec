using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>A player's entry in the leaderboards and profiles of an edition.</summary>
public sealed class PlayerRecord
{
    public long PlayerId { get; set; }

    public required string Edition { get; set; }

    public long Score { get; set; }

    public int Quests { get; set; }

    public int Photos { get; set; }

    public int Files { get; set; }

    public string Place { get; set; } = "";

    public DateTime Seen { get; set; }

    /// <summary>The player's operating system, such as "Linux"; empty if it isn't known.</summary>
    public string System { get; set; } = "";

    /// <summary>The game's version; empty if it isn't known.</summary>
    public string Version { get; set; } = "";

    /// <summary>Base64 of the avatar's clothes.</summary>
    public string Equipment { get; set; } = "";

    private sealed class Configuration : IEntityTypeConfiguration<PlayerRecord>
    {
        public void Configure(EntityTypeBuilder<PlayerRecord> record)
        {
            record.HasKey(r => new { r.PlayerId, r.Edition });
            record.HasIndex(r => new { r.Edition, r.Score });
            record.BelongsToPlayer(r => r.PlayerId);
        }
    }
}
