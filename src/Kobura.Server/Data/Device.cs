using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>A device that plays. Its identifier works like a password, so only the digest is kept.</summary>
public sealed class Device
{
    public required string KeyHash { get; set; }

    public long PlayerId { get; set; }

    /// <summary>The account made for this device. The device returns to it after logging out of another account.</summary>
    public long? HomePlayerId { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Device>
    {
        public void Configure(EntityTypeBuilder<Device> record)
        {
            record.HasKey(d => d.KeyHash);
            record.BelongsToPlayer(d => d.PlayerId);
            record.HasOne<Player>().WithMany().HasForeignKey(d => d.HomePlayerId).OnDelete(DeleteBehavior.SetNull);
        }
    }
}
