using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

public sealed class Possession
{
    public const string Rune = "rune";

    /// <summary>A rune of edition KX, which has its own set of runes.</summary>
    public const string OwnRune = "kx-rune";

    public const string Wheel = "wheel";
    public const string Skill = "skill";
    public const string Dragon = "dragon";
    public const string Exclusive = "exclusive";
    public const string Mission = "mission";
    public const string Outfit = "outfit";
    public const string Clothes = "clothes";

    /// <summary>More rows of the bag, bought by the player.</summary>
    public const string BagRows = "bag-rows";

    /// <summary>Clothes that edition QZ gave for free. They don't count in editions where clothes cost points.</summary>
    public const string FreeClothes = "qz-clothes";

    public long PlayerId { get; set; }

    public required string Kind { get; set; }

    public required string Key { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Possession>
    {
        public void Configure(EntityTypeBuilder<Possession> record)
        {
            record.HasKey(p => new { p.PlayerId, p.Kind, p.Key });
            record.BelongsToPlayer(p => p.PlayerId);
        }
    }
}
