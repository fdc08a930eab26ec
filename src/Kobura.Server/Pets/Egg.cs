using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Pets;

/// <summary>An egg in a player's nest, and how it was cared for.</summary>
public sealed class Egg
{
    public int Id { get; set; }

    public long PlayerId { get; set; }

    /// <summary>From 1 on; it decides what can be in it.</summary>
    public int Type { get; set; }

    public required string Name { get; set; }

    /// <summary>These three make it more likely that it hatches.</summary>
    public int Love { get; set; }

    public int Heat { get; set; }

    public int Luck { get; set; }

    /// <summary>The size of the pet that comes out of it.</summary>
    public int Nutrition { get; set; }

    /// <summary>A player's first egg always hatches.</summary>
    public bool IsFirst { get; set; }

    public DateTime Came { get; set; }

    /// <summary>From then on it can be cared for again.</summary>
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
