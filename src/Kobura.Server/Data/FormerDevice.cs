using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>A device that has played with an account and left it. Nobody who guesses the password keeps it from coming back.</summary>
public sealed class FormerDevice
{
    public required string KeyHash { get; set; }

    public long PlayerId { get; set; }

    /// <summary>The account was made for it, as <see cref="Device.HomePlayerId"/> says until it leaves.</summary>
    public bool IsHome { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<FormerDevice>
    {
        public void Configure(EntityTypeBuilder<FormerDevice> record)
        {
            record.HasKey(d => new { d.KeyHash, d.PlayerId });
            record.BelongsToPlayer(d => d.PlayerId);
        }
    }
}
