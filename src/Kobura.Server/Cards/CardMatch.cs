using Kobura.Protocol.Cards;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Cards;

/// <summary>
/// A battle between two players: who made it waits until somebody accepts it. Times are kept as dates, since a server at home is
/// mostly off.
/// </summary>
public sealed class CardMatch
{
    public long Id { get; set; }

    /// <summary>By this others find it.</summary>
    public required string Key { get; set; }

    /// <summary>Its maker; null once that account is gone.</summary>
    public long? FirstId { get; set; }

    /// <summary>The player who accepted it; null before that, and once that account is gone.</summary>
    public long? SecondId { get; set; }

    public WinReward Reward { get; set; }

    public int Experience { get; set; }

    public bool IsCovered { get; set; }

    public DateTime Created { get; set; }

    /// <summary>When it was accepted.</summary>
    public DateTime? Begun { get; set; }

    /// <summary>The first one makes the first move.</summary>
    public bool FirstBegins { get; set; }

    /// <summary>Hands as keys of cards, and the names of the surprises from the first slot on, each with blanks between.</summary>
    public string FirstHand { get; set; } = "";

    public string SecondHand { get; set; } = "";

    public string Surprises { get; set; } = "";

    /// <summary>All moves, as <see cref="MatchPlay"/> reads them.</summary>
    public string Moves { get; set; } = "";

    /// <summary>When the time of whose turn it is runs out.</summary>
    public DateTime Until { get; set; }

    public DateTime? Ended { get; set; }

    /// <summary>The winner; null for a draw.</summary>
    public bool? FirstWon { get; set; }

    /// <summary>What the winner got, for their eyes.</summary>
    public string Gift { get; set; } = "";

    /// <summary>Each player is asked to look at the end once.</summary>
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
