using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>A player gave a room this name; moderators ask whose room it is.</summary>
public sealed class RoomName
{
    public required string Name { get; set; }

    public long PlayerId { get; set; }

    public DateTime Given { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<RoomName>
    {
        public void Configure(EntityTypeBuilder<RoomName> record)
        {
            record.HasKey(r => new { r.Name, r.PlayerId });
            record.BelongsToPlayer(r => r.PlayerId);
        }
    }
}
