using Kobura.Server.Accounts;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>An account. Every device gets one at its first start. With a password other devices can use it too.</summary>
public sealed class Player
{
    /// <summary>
    /// The <see cref="NameKey"/> of the account that owns ready-made content. With a number after it: that of an account with the remains of a
    /// deleted one.
    /// </summary>
    public const string Nobody = "†";

    public long Id { get; set; }

    public required string Name { get; set; }

    /// <summary>The name in the form used for comparison, so that no two names differ in case only.</summary>
    public required string NameKey
    {
        get;
        set
        {
            field = value;
            NameRead = Names.Read(value);
        }
    }

    /// <summary>The name as players read it at a glance: "MiIa" equals "Mila". No new name may equal another one in this form.</summary>
    public string NameRead { get; private set; } = "";

    /// <summary>"female" or "male".</summary>
    public string Gender { get; set; } = "female";

    public string Email { get; set; } = "";

    public bool EmailConfirmed { get; set; }

    /// <summary>A new address that replaces <see cref="Email"/> once the player confirms it; empty for none.</summary>
    public string NewEmail { get; set; } = "";

    /// <summary>Digest of the code in the confirmation link.</summary>
    public string? EmailCode { get; set; }

    /// <summary>Salted, slow hash of the password; null while the player has chosen none.</summary>
    public string? PasswordHash { get; set; }

    /// <summary>"Admin", "Moderator" or empty.</summary>
    public string Role { get; set; } = "";

    public bool IsAdmin => Role == "Admin";

    /// <summary>Whether the player is an administrator, or a moderator who isn't banned.</summary>
    public bool IsModerator => IsAdmin || (Role == "Moderator" && !IsBanned);

    /// <summary>Whether the account is verified. Some rooms take only verified players, and only their reports of public creations count.</summary>
    public bool Verified { get; set; }

    public int Loyalty { get; set; }

    public int LoyaltyTotal { get; set; }

    /// <summary>Number of the player's refused creations.</summary>
    public int Strikes { get; set; }

    public DateTime NextClaim { get; set; }

    /// <summary>Points for special unlocks.</summary>
    public int Points { get; set; }

    public int Spins { get; set; }

    /// <summary>Money for small avatars.</summary>
    public int Gold { get; set; }

    public int Gems { get; set; }

    /// <summary>The new slot that the last spin has won, until the game has confirmed it; 0 for none.</summary>
    public int DrawnSlot { get; set; }

    /// <summary>The last prize, until the game has shown it; empty for none.</summary>
    public string Untold { get; set; } = "";

    /// <summary>Number of the sign beside the name; 0 for none.</summary>
    public int SelectedRune { get; set; }

    /// <summary>Colours of sign, clan and name, in the protocol's format; empty for the usual ones.</summary>
    public string NameColors { get; set; } = "";

    /// <summary>The text that others read beside the name.</summary>
    public string Status { get; set; } = "";

    /// <summary>Number of the pedestal under the avatar in rooms; 0 for none.</summary>
    public int Pedestal { get; set; }

    public string AboutMe { get; set; } = "";

    /// <summary>Version of the bag's arrangement, so that a game can't save an outdated one; 0 for no bag yet.</summary>
    public int BagVersion { get; set; }

    /// <summary>Whether others can't see in which room the player is.</summary>
    public bool HidesRoom { get; set; }

    /// <summary>Whether others see the player's statistics.</summary>
    public bool ShowsPlay { get; set; }

    public bool OnlyFriendsWrite { get; set; }

    /// <summary>End of the ban from writing to others. Quick lines stay allowed.</summary>
    public DateTime ChatBanEnds { get; set; }

    /// <summary>End of the ban from meeting others.</summary>
    public DateTime BanEnds { get; set; }

    public bool IsBanned => BanEnds > DateTime.UtcNow;

    public bool MayChat => !IsBanned && ChatBanEnds <= DateTime.UtcNow;

    public bool BannedFromBuilding { get; set; }

    public DateTime Created { get; set; }

    /// <summary>Number of the last day on which the player played, counted from 1970; 0 for none.</summary>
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
