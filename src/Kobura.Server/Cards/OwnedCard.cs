using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Cards;

/// <summary>A card that a player has, or once had, in any number.</summary>
public sealed class OwnedCard
{
    public long Id { get; set; }

    public long PlayerId { get; set; }

    public required string Card { get; set; }

    public int Count { get; set; }

    public bool IsInDeck { get; set; }

    public bool IsForTrade { get; set; }

    /// <summary>Battles in which it was in the hand.</summary>
    public int Used { get; set; }

    /// <summary>When the first one came.</summary>
    public DateTime Since { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<OwnedCard>
    {
        public void Configure(EntityTypeBuilder<OwnedCard> record)
        {
            record.HasIndex(c => new { c.PlayerId, c.Card }).IsUnique();
            record.BelongsToPlayer(c => c.PlayerId);
        }
    }
}
