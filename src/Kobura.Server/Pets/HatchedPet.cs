using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Pets;

public sealed class HatchedPet
{
    public int Id { get; set; }

    public long PlayerId { get; set; }

    /// <summary>Number of the pet's kind and coat in the <see cref="PetCatalogue"/>.</summary>
    public int Number { get; set; }

    public required string Name { get; set; }

    public int Size { get; set; }

    /// <summary>1 or 2 for a pet that follows the player; 0 for a pet at home.</summary>
    public int Slot { get; set; }

    public DateTime Hatched { get; set; }

    public DateTime? LetGo { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<HatchedPet>
    {
        public void Configure(EntityTypeBuilder<HatchedPet> record)
        {
            record.HasKey(p => p.Id);
            record.BelongsToPlayer(p => p.PlayerId);
            record.HasIndex(p => p.PlayerId);
        }
    }
}
