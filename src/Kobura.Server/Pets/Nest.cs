using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Pets;

/// <summary>The record is made when the player first looks into the nest.</summary>
public sealed class Nest
{
    public long PlayerId { get; set; }

    public DateTime NextEgg { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Nest>
    {
        public void Configure(EntityTypeBuilder<Nest> record)
        {
            record.HasKey(n => n.PlayerId);
            record.BelongsToPlayer(n => n.PlayerId);
        }
    }
}
