using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>A copy of a player's save game in one edition. The game has encrypted it.</summary>
public sealed class Backup
{
    public long PlayerId { get; set; }

    /// <summary>Code of the edition. For the older of the two copies, " before" follows the code.</summary>
    public required string Edition { get; set; }

    public required string Payload { get; set; }

    public DateTime Saved { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Backup>
    {
        public void Configure(EntityTypeBuilder<Backup> record)
        {
            record.HasKey(b => new { b.PlayerId, b.Edition });
            record.BelongsToPlayer(b => b.PlayerId);
        }
    }
}
