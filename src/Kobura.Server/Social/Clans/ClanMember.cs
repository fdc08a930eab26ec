using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social.Clans;

/// <summary>A player's membership in a clan, or request to join one. Each player has one at most.</summary>
public sealed class ClanMember
{
    public long PlayerId { get; set; }

    public long ClanId { get; set; }

    public Clan Clan { get; set; } = null!;

    /// <summary>Number of a rank in <see cref="Protocol.Social.ClanRanks"/>. The lower the number, the higher the rank.</summary>
    public int Rank { get; set; }

    public bool IsApproved { get; set; }

    public DateTime Since { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<ClanMember>
    {
        public void Configure(EntityTypeBuilder<ClanMember> record)
        {
            record.ToTable("ClanMembers").HasKey(m => m.PlayerId);
            record.BelongsToPlayer(m => m.PlayerId);
        }
    }
}
