/*
 * Holds a player's state at the card table and its mapping to the database. A player has at most
 * one such record: its key is the player's own number, which the database doesn't generate, and at
 * the same time the foreign key to Player.
 */
using Kobura.Protocol.Cards;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.ChangeTracking;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Cards;

public sealed class CardAccount
{
    public long PlayerId { get; set; }

    /// <summary>The player's name at the table; empty for the usual name.</summary>
    public string StyledName { get; set; } = "";

    public string Theme { get; set; } = CardThemes.Usual;

    public int Level { get; set; } = 1;

    /// <summary>Experience since the last level.</summary>
    public int Experience { get; set; }

    /// <summary>Experience in the bar of each rarity, the commonest first.</summary>
    public int[] Bars { get; set; } = new int[Enum.GetValues<RarityType>().Length];

    public DateTime Created { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<CardAccount>
    {
        public void Configure(EntityTypeBuilder<CardAccount> record)
        {
            record.HasKey(a => a.PlayerId);
            record.Property(a => a.PlayerId).ValueGeneratedNever();
            // Stores the bars as one text, so 5, 0 and 12 become "5 0 12". The comparer goes by
            // content and keeps a copy; without it EF Core would compare references and miss a
            // change to a single bar. The split option is written out because expression trees
            // can't omit optional arguments.
            record.Property(a => a.Bars).HasConversion(
                static bars => string.Join(' ', bars),
                static text => text.Split(' ', StringSplitOptions.None).Select(int.Parse).ToArray(),
                new ValueComparer<int[]>(static (a, b) => a!.SequenceEqual(b!), static a => a.Aggregate(0, HashCode.Combine), static a => a.ToArray()));
            record.HasOne<Player>().WithOne().HasForeignKey<CardAccount>(a => a.PlayerId);
        }
    }
}
