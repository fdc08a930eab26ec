using System.Linq.Expressions;
using Kobura.Protocol.Cards;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Cards;

/// <summary>Two players who want to swap a card each.</summary>
public sealed class CardTrade
{
    public long Id { get; set; }

    public required string Name { get; set; }

    /// <summary>Null once that account is gone.</summary>
    public long? OpenerId { get; set; }

    public long? PartnerId { get; set; }

    /// <summary>Keys of the cards; the partner's is empty until it is chosen.</summary>
    public required string OpenerCard { get; set; }

    public string PartnerCard { get; set; } = "";

    public TradeStatuse Status { get; set; }

    /// <summary>Nothing can be done with it any more but to look at it.</summary>
    public bool IsArchived { get; set; }

    public DateTime Created { get; set; }

    public DateTime Updated { get; set; }

    /// <summary>Both can still do something with it, and their cards are promised.</summary>
    public static Expression<Func<CardTrade, bool>> Runs { get; } = static t => !t.IsArchived && t.OpenerId != null && t.PartnerId != null;

    private sealed class Configuration : IEntityTypeConfiguration<CardTrade>
    {
        public void Configure(EntityTypeBuilder<CardTrade> record)
        {
            record.HasOne<Player>().WithMany().HasForeignKey(t => t.OpenerId).OnDelete(DeleteBehavior.SetNull);
            record.HasOne<Player>().WithMany().HasForeignKey(t => t.PartnerId).OnDelete(DeleteBehavior.SetNull);
        }
    }
}
