/*
 * Records one trade between two players: the card of each side, the stage it has reached and
 * whether it is closed. Deleting an account only empties its id here, so the other player keeps
 * the trade in the list.
 */
using System.Linq.Expressions;
using Kobura.Protocol.Cards;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Cards;

public sealed class CardTrade
{
    public long Id { get; set; }

    public required string Name { get; set; }

    /// <summary>The player who opened the trade; null after the account was deleted.</summary>
    public long? OpenerId { get; set; }

    public long? PartnerId { get; set; }

    public required string OpenerCard { get; set; }

    /// <summary>Key of the partner's card; empty until the partner has chosen one.</summary>
    public string PartnerCard { get; set; } = "";

    public TradeStatuse Status { get; set; }

    /// <summary>
    /// Set once a trade is finalized or cancelled. A declined trade isn't archived, so the partner
    /// can still accept it.
    /// </summary>
    public bool IsArchived { get; set; }

    public DateTime Created { get; set; }

    public DateTime Updated { get; set; }

    /// <summary>
    /// An expression rather than a method, so that Entity Framework can turn it into SQL. A trade
    /// that lost a player counts as closed without any change of its status.
    /// </summary>
    public static Expression<Func<CardTrade, bool>> IsOpen { get; } = static t => !t.IsArchived && t.OpenerId != null && t.PartnerId != null;

    private sealed class Configuration : IEntityTypeConfiguration<CardTrade>
    {
        public void Configure(EntityTypeBuilder<CardTrade> record)
        {
            record.HasOne<Player>().WithMany().HasForeignKey(t => t.OpenerId).OnDelete(DeleteBehavior.SetNull);
            record.HasOne<Player>().WithMany().HasForeignKey(t => t.PartnerId).OnDelete(DeleteBehavior.SetNull);
        }
    }
}
