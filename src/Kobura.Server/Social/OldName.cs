using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social;

/// <summary>An earlier name of a player. Another player may have the name by now.</summary>
public sealed class OldName
{
    public long Id { get; set; }

    public long PlayerId { get; set; }

    /// <summary>Empty for a forbidden name, which is never shown.</summary>
    public required string Name { get; set; }

    /// <summary>The form of the name that is the same for all names that look alike.</summary>
    public required string Read { get; set; }

    /// <summary>When the player gave up the name. For a forbidden name it is a time in the future, until which nobody can take the name.</summary>
    public DateTime Until { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<OldName>
    {
        public void Configure(EntityTypeBuilder<OldName> record)
        {
            record.ToTable("OldNames");
            record.BelongsToPlayer(n => n.PlayerId);
            record.HasIndex(static n => n.Read);
        }
    }
}
