/*
 * Describes a clan and maps it to its table, with the members tied to it by ClanId.
 */
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social.Clans;

/// <summary>A clan is deleted with its last member.</summary>
public sealed class Clan
{
    public long Id { get; set; }

    public required string Name { get; set; }

    /// <summary>
    /// The database refuses a second clan with the same key; Name itself has no such rule.
    /// </summary>
    public required string NameKey { get; set; }

    public required string ShortName { get; set; }

    /// <summary>Number of a flag, from 1.</summary>
    public int Flag { get; set; }

    public DateTime Founded { get; set; }

    /// <summary>
    /// Holds only members that were loaded or added, so an empty list doesn't prove that the clan
    /// has none.
    /// </summary>
    public List<ClanMember> Members { get; } = [];

    private sealed class Configuration : IEntityTypeConfiguration<Clan>
    {
        public void Configure(EntityTypeBuilder<Clan> record)
        {
            record.ToTable("Clans").HasIndex(c => c.NameKey).IsUnique();
            record.HasIndex(c => c.ShortName).IsUnique();
            record.HasMany(c => c.Members).WithOne(m => m.Clan).HasForeignKey(m => m.ClanId);
        }
    }
}
