using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Pets;

public sealed class Egg
{
    public int Id { get; set; }

    public long PlayerId { get; set; }

    /// <summary>Type of the egg, from 1. It decides which pets can hatch.</summary>
    public int Type { get; set; }

    public required string Name { get; set; }

    public int Love { get; set; }

    public int Heat { get; set; }

    public int Luck { get; set; }

    /// <summary>Size of the pet that hatches.</summary>
    public int Nutrition { get; set; }

    public bool IsFirst { get; set; }

    public DateTime Came { get; set; }

    /// <summary>When the player can care for the egg again.</summary>
    public DateTime Ready { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Egg>
    {
        public void Configure(EntityTypeBuilder<Egg> record)
        {
            record.HasKey(e => e.Id);
            record.BelongsToPlayer(e => e.PlayerId);
            record.HasIndex(e => e.PlayerId);
        }
    }
}
