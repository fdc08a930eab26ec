/*
 * Keeps what players own as rows of player, kind and key, which Owning queries and adds. The
 * constants are values for Kind.
 */
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

public sealed class Possession
{
    /// <summary>
    /// These texts are stored in the rows: after changing one, searches no longer find what players
    /// already own of that kind.
    /// </summary>
    public const string Rune = "rune";

    public const string KxRune = "kx-rune";

    public const string Wheel = "wheel";
    public const string Skill = "skill";
    public const string Dragon = "dragon";
    public const string Exclusive = "exclusive";
    public const string Mission = "mission";
    public const string Outfit = "outfit";
    public const string Clothes = "clothes";

    public const string BagRows = "bag-rows";

    /// <summary>Clothes that a player got for free in edition QZ. They don't count in other editions.</summary>
    public const string FreeQzClothes = "qz-clothes";

    public long PlayerId { get; set; }

    public required string Kind { get; set; }

    public required string Key { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Possession>
    {
        public void Configure(EntityTypeBuilder<Possession> record)
        {
            // A player can have each key of a kind only once. PlayerId and Kind come first, so the
            // database can find all of one player's things of a kind by the start of this key.
            record.HasKey(p => new { p.PlayerId, p.Kind, p.Key });
            record.BelongsToPlayer(p => p.PlayerId);
        }
    }
}
