using Kobura.Server.Accounts;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>An account. Every device gets one at its first start; a password lets other devices use it too.</summary>
public sealed class Player
{
    /// <summary>
    /// Name of accounts without a player: the owner of what comes with the game. With a number behind it: what a deleted account has left to others.
    /// </summary>
    public const string Nobody = "†";

    public long Id { get; set; }

    public required string Name { get; set; }

    /// <summary>The name as it is compared, so that no two differ in case only.</summary>
    public required string NameKey
    {
        get;
        set
        {
            field = value;
            NameRead = Names.Read(value);
        }
    }

    /// <summary>What players see at a glance. No two players have the same, but for some from before this rule.</summary>
    public string NameRead { get; private set; } = "";

    /// <summary>"female" or "male".</summary>
    public string Gender { get; set; } = "female";

    public string Email { get; set; } = "";

    public bool EmailConfirmed { get; set; }

    /// <summary>Takes the place of <see cref="Email"/> once its owner has opened the link that was sent there; empty if none waits.</summary>
    public string NewEmail { get; set; } = "";

    /// <summary>Digest of the code in that link.</summary>
    public string? EmailCode { get; set; }

    /// <summary>Salted and slow; none as long as the player has chosen no password.</summary>
    public string? PasswordHash { get; set; }

    /// <summary>"Admin", "Moderator" or empty.</summary>
    public string Role { get; set; } = "";

    public bool IsAdmin => Role == "Admin";

    /// <summary>Administrators are moderators too. Banned ones are neither.</summary>
    public bool IsModerator => IsAdmin || (Role == "Moderator" && !IsBanned);

    /// <summary>The player's word counts for what all others see.</summary>
    public bool Verified { get; set; }

    public int Loyalty { get; set; }

    public int LoyaltyTotal { get; set; }

    /// <summary>How many of the player's creations were refused.</summary>
    public int Strikes { get; set; }

    /// <summary>From when on the player can claim loyalty points again.</summary>
    public DateTime NextClaim { get; set; }

    /// <summary>Points for special unlocks.</summary>
    public int Points { get; set; }

    /// <summary>Turns of the wheel of fortune that are left.</summary>
    public int Spins { get; set; }

    /// <summary>Money of small avatars.</summary>
    public int Gold { get; set; }

    public int Gems { get; set; }

    /// <summary>The wheel's slot that was drawn but not yet taken; 0 for none.</summary>
    public int DrawnSlot { get; set; }

    /// <summary>A prize that the game hasn't shown yet, because it ended too early; empty for none.</summary>
    public string Untold { get; set; } = "";

    /// <summary>The sign beside the name; 0 for none.</summary>
    public int SelectedRune { get; set; }

    /// <summary>The colours of sign, clan and name, as the protocol writes them; empty for the usual ones.</summary>
    public string NameColors { get; set; } = "";

    /// <summary>What others read beside the name.</summary>
    public string Status { get; set; } = "";

    /// <summary>What the player stands on in rooms; 0 for the ground.</summary>
    public int Pedestal { get; set; }

    /// <summary>What the player's page says about them.</summary>
    public string AboutMe { get; set; } = "";

    /// <summary>Version of the bag's arrangement. It stops a game from saving an outdated one; 0 for no bag yet.</summary>
    public int BagVersion { get; set; }

    /// <summary>Friends don't see in which room the player is.</summary>
    public bool HidesRoom { get; set; }

    /// <summary>Others see how much and how the player plays.</summary>
    public bool ShowsPlay { get; set; }

    /// <summary>Strangers can't send messages to the player.</summary>
    public bool OnlyFriendsWrite { get; set; }

    /// <summary>Until then the player writes nothing to others; quick lines are allowed.</summary>
    public DateTime ChatBanEnds { get; set; }

    /// <summary>Until then the player doesn't meet others at all.</summary>
    public DateTime BanEnds { get; set; }

    public bool IsBanned => BanEnds > DateTime.UtcNow;

    public bool MayChat => !IsBanned && ChatBanEnds <= DateTime.UtcNow;

    public bool BannedFromBuilding { get; set; }

    public DateTime Created { get; set; }

    /// <summary>The last day of play, as a number of days, and what counts from it.</summary>
    public int LastDay { get; set; }

    public int DaysPlayed { get; set; }

    public int PlayStreak { get; set; }

    public int PlayStreakRecord { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Player>
    {
        public void Configure(EntityTypeBuilder<Player> record)
        {
            record.HasIndex(p => p.NameKey).IsUnique();
            record.HasIndex(p => p.NameRead);
        }
    }
}
