/*
 * Stores one piece of gear that a player owns, with its place in the bag and seven rolled values
 * in columns of their own. Roll bundles those seven for other code, while the database knows only
 * the single columns.
 */
using Kobura.Protocol.Bag;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

public sealed class OwnedGear
{
    public long Id { get; set; }

    public long PlayerId { get; set; }

    public required string Kind { get; set; }

    public BagPlace Place { get; set; }

    /// <summary>The topmost of the bag's cells that it covers.</summary>
    public int Cell { get; set; }

    public int Damage { get; set; }

    public int Critical { get; set; }

    public int Chance { get; set; }

    public int Fire { get; set; }

    public int Electro { get; set; }

    public int Light { get; set; }

    public int Ice { get; set; }

    /// <summary>
    /// Both accessors go by position, so their order must stay that of GearRoll: swapping two of
    /// these ints still compiles but mixes up the values.
    /// </summary>
    public GearRoll Roll
    {
        get => new(Damage, Critical, Chance, Fire, Electro, Light, Ice);
        init => (Damage, Critical, Chance, Fire, Electro, Light, Ice) = value;
    }

    private sealed class Configuration : IEntityTypeConfiguration<OwnedGear>
    {
        public void Configure(EntityTypeBuilder<OwnedGear> record)
        {
            record.BelongsToPlayer(g => g.PlayerId);
            record.HasIndex(g => g.PlayerId);
            record.Ignore(g => g.Roll);
        }
    }
}
