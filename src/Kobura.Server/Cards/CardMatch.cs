using Kobura.Protocol.Cards;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Cards;

/// <summary>A battle between two players. It waits until a second player accepts it.</summary>
public sealed class CardMatch
{
    public long Id { get; set; }

    public required string Key { get; set; }

    /// <summary>The maker of the battle; null after their account was deleted.</summary>
    public long? FirstId { get; set; }

    /// <summary>The player who accepted the battle; null before that, and after their account was deleted.</summary>
    public long? SecondId { get; set; }

    public WinReward Reward { get; set; }

    public int Experience { get; set; }

    public bool IsCovered { get; set; }

    public DateTime Created { get; set; }

    public DateTime? Begun { get; set; }

    public bool FirstBegins { get; set; }

    /// <summary>The maker's hand as keys of cards. The hands and the list of surprises have blanks between their entries.</summary>
    public string FirstHand { get; set; } = "";

    public string SecondHand { get; set; } = "";

    public string Surprises { get; set; } = "";

    /// <summary>All moves in the format of <see cref="MatchPlay"/>.</summary>
    public string Moves { get; set; } = "";

    /// <summary>End of the time for the present move.</summary>
    public DateTime Until { get; set; }

    public DateTime? Ended { get; set; }

    /// <summary>Whether the maker has won; null for a draw, and until the battle ends.</summary>
    public bool? FirstWon { get; set; }

    /// <summary>Text for the winner about the reward.</summary>
    public string Gift { get; set; } = "";

    /// <summary>Whether the maker has seen the result.</summary>
    public bool FirstKnows { get; set; }

    public bool SecondKnows { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<CardMatch>
    {
        public void Configure(EntityTypeBuilder<CardMatch> record)
        {
            record.HasIndex(m => m.Key).IsUnique();
            record.HasOne<Player>().WithMany().HasForeignKey(m => m.FirstId).OnDelete(DeleteBehavior.SetNull);
            record.HasOne<Player>().WithMany().HasForeignKey(m => m.SecondId).OnDelete(DeleteBehavior.SetNull);
        }
    }
}
