using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social;

/// <summary>What a player was called before. Others may have the name by now.</summary>
public sealed class OldName
{
    public long Id { get; set; }

    public long PlayerId { get; set; }

    /// <summary>Empty for a name that stays hidden.</summary>
    public required string Name { get; set; }

    /// <summary>The name as players read it, by which it is found.</summary>
    public required string Read { get; set; }

    /// <summary>For moderators.</summary>
    public string Shown => Name.Length > 0 ? Name : Read;

    /// <summary>When the player gave it up. For a name that broke the rules it is in the future, and nobody can take the name before.</summary>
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
