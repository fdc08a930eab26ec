using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Cards;

/// <summary>A kind of card in a player's collection, with the number of such cards. It can be 0.</summary>
public sealed class OwnedCard
{
    public long Id { get; set; }

    public long PlayerId { get; set; }

    public required string Card { get; set; }

    /// <summary>Can be 0.</summary>
    public int Count { get; set; }

    public bool IsInDeck { get; set; }

    public bool IsForTrade { get; set; }

    /// <summary>Number of battles against the computer with this card in the hand.</summary>
    public int Used { get; set; }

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
