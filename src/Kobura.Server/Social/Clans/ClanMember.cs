using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social.Clans;

/// <summary>A player's place in a clan; nobody has two.</summary>
public sealed class ClanMember
{
    public long PlayerId { get; set; }

    public long ClanId { get; set; }

    public Clan Clan { get; set; } = null!;

    /// <summary>A place in <see cref="Protocol.Social.ClanRanks"/>. The highest is the president's.</summary>
    public int Rank { get; set; }

    /// <summary>False as long as the president has not agreed.</summary>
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
