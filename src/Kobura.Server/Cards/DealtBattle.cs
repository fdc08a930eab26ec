using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Cards;

/// <summary>The last battle against the computer that a player began.</summary>
public sealed class DealtBattle
{
    public long PlayerId { get; set; }

    public required string Opponent { get; set; }

    /// <summary>The hands and the seed, as the game got them.</summary>
    public required string Deal { get; set; }

    public DateTime Dealt { get; set; }

    /// <summary>Names this battle among all.</summary>
    public required string Secret { get; set; }

    /// <summary>What was paid for it, to be told again if the answer was lost; empty while it runs.</summary>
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
