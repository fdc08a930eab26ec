/*
 * Keeps which actions a player has done with which partner, in rows that are nothing but their
 * key.
 */
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

public sealed class PartnerAction
{
    public long PlayerId { get; set; }

    public long PartnerId { get; set; }

    public required string Action { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<PartnerAction>
    {
        public void Configure(EntityTypeBuilder<PartnerAction> record)
        {
            // Repeating an action can't add a second row, but another action with the same partner
            // can, so counting partners needs distinct PartnerIds.
            record.HasKey(a => new { a.PlayerId, a.PartnerId, a.Action });
            record.BelongsToPlayer(a => a.PlayerId);
            record.BelongsToPlayer(a => a.PartnerId);
        }
    }
}
