using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Lands;

/// <summary>A land of cubes that a player keeps.</summary>
public sealed class Land
{
    public const int LongestName = 60;

    public long Id { get; set; }

    public long PlayerId { get; set; }

    /// <summary>Empty for the one with which the player's rooms begin. It goes on changing while those kept under a name stay as they are.</summary>
    public required string Name { get; set; }

    public required string Content { get; set; }

    public int Cubes { get; set; }

    public DateTime Saved { get; set; }

    /// <summary>The player's rooms began with it when one was last chosen for that.</summary>
    public bool IsChosen { get; set; }

    /// <summary>The game has kept it by itself, before something of it got lost.</summary>
    public bool IsCopy { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Land>
    {
        public void Configure(EntityTypeBuilder<Land> record)
        {
            record.Property(static l => l.Name).HasMaxLength(LongestName);
            record.HasIndex(static l => new { l.PlayerId, l.Name }).IsUnique();
            record.BelongsToPlayer(static l => l.PlayerId);
        }
    }
}
