using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.SmallAvatars;

/// <summary>
/// When something of a player's runs out: the wait for a gift, or a need that was filled. As a date it runs on while no server does.
/// </summary>
public sealed class Clock
{
    public long PlayerId { get; set; }

    public required string Name { get; set; }

    public DateTime Ends { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Clock>
    {
        public void Configure(EntityTypeBuilder<Clock> record)
        {
            record.HasKey(c => new { c.PlayerId, c.Name });
            record.BelongsToPlayer(c => c.PlayerId);
        }
    }
}
