using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Cards;

/// <summary>How a player stands to one of the computer's opponents.</summary>
public sealed class CardRival
{
    public long PlayerId { get; set; }

    public required string Opponent { get; set; }

    public int Wins { get; set; }

    public int Draws { get; set; }

    public int Losses { get; set; }

    /// <summary>Battles since the last challenge; only who is timed counts them.</summary>
    public int Tries { get; set; }

    /// <summary>When the challenge comes that the player asked for; null if none was.</summary>
    public DateTime? Ready { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<CardRival>
    {
        public void Configure(EntityTypeBuilder<CardRival> record)
        {
            record.HasKey(r => new { r.PlayerId, r.Opponent });
            record.BelongsToPlayer(r => r.PlayerId);
        }
    }
}
