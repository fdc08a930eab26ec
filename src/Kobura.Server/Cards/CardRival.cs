using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Cards;

public sealed class CardRival
{
    public long PlayerId { get; set; }

    public required string Opponent { get; set; }

    public int Wins { get; set; }

    public int Draws { get; set; }

    public int Losses { get; set; }

    /// <summary>Battles already fought in the present challenge, for opponents who limit them.</summary>
    public int Tries { get; set; }

    /// <summary>Time at which the next challenge comes; null if the player hasn't asked for one.</summary>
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
