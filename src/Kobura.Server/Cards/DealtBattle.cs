using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Cards;

public sealed class DealtBattle
{
    public long PlayerId { get; set; }

    public required string Opponent { get; set; }

    /// <summary>The <see cref="Protocol.Cards.TCG_JSONDeal"/> as JSON.</summary>
    public required string Deal { get; set; }

    public DateTime Dealt { get; set; }

    public required string Secret { get; set; }

    /// <summary>The answer with the reward, for repeated requests; empty until the reward was paid.</summary>
    public string Reward { get; set; } = "";

    private sealed class Configuration : IEntityTypeConfiguration<DealtBattle>
    {
        public void Configure(EntityTypeBuilder<DealtBattle> record)
        {
            record.HasKey(b => b.PlayerId);
            record.Property(b => b.PlayerId).ValueGeneratedNever();
            record.HasOne<Player>().WithOne().HasForeignKey<DealtBattle>(b => b.PlayerId);
        }
    }
}
