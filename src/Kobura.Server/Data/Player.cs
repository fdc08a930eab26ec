using Kobura.Server.Accounts;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

public sealed class Player
{
    /// <summary>
    /// <see cref="NameKey"/> of the account that owns ready-made content. Placeholders for deleted accounts have this key and a number.
    /// </summary>
    public const string NobodyKey = "†";

    public long Id { get; set; }

    public required string Name { get; set; }

    public required string NameKey
    {
        get;
        set
        {
            field = value;
            NameRead = Names.LookalikeKey(value);
        }
    }

    public string NameRead { get; private set; } = "";

    /// <summary>"female" or "male".</summary>
    public string Gender { get; set; } = "female";

    public string Email { get; set; } = "";

    public bool EmailConfirmed { get; set; }

    /// <summary>Replaces <see cref="Email"/> once the player confirms it; empty for none.</summary>
    public string NewEmail { get; set; } = "";

    /// <summary>Digest of the code in the confirmation link.</summary>
    public string? EmailCode { get; set; }

    public string? PasswordHash { get; set; }

    /// <summary>"Admin", "Moderator" or empty.</summary>
    public string Role { get; set; } = "";

    public bool IsAdmin => Role == "Admin";

    public bool IsModerator => IsAdmin || (Role == "Moderator" && !IsBanned);

    /// <summary>True after enough play or with a confirmed e-mail address, see <see cref="Verification"/>.</summary>
    public bool Verified { get; set; }

    public int Loyalty { get; set; }

    public int LoyaltyTotal { get; set; }

    /// <summary>Number of refused creations.</summary>
    public int Strikes { get; set; }

    public DateTime NextClaim { get; set; }

    /// <summary>Points for special unlocks.</summary>
    public int Points { get; set; }

    public int Spins { get; set; }

    public int Gold { get; set; }

    public int Gems { get; set; }

    /// <summary>The wheel's slot that the last spin won, until the game has confirmed it; 0 if there is none or the player had it already.</summary>
    public int DrawnSlot { get; set; }

    /// <summary>Message about the last prize, until the game has fetched it; empty for none.</summary>
    public string Untold { get; set; } = "";

    /// <summary>Number of a <see cref="Economy.Sign"/>; 0 for none.</summary>
    public int SelectedRune { get; set; }

    /// <summary>Colours of sign, clan and name, in the protocol's format; empty for the usual ones.</summary>
    public string NameColors { get; set; } = "";

    public string Status { get; set; } = "";

    /// <summary>Number of the pedestal under the avatar; 0 for none.</summary>
    public int Pedestal { get; set; }

    public string AboutMe { get; set; } = "";

    /// <summary>Version of the bag's arrangement, so that a game can't save an outdated one; 0 before the bag is first opened.</summary>
    public int BagVersion { get; set; }

    public bool HidesRoom { get; set; }

    /// <summary>Whether others see the player's statistics.</summary>
    public bool ShowsPlay { get; set; }

    public bool OnlyFriendsWrite { get; set; }

    public DateTime ChatBanEnds { get; set; }

    public DateTime BanEnds { get; set; }

    public bool IsBanned => BanEnds > DateTime.UtcNow;

    public bool MayChat => !IsBanned && ChatBanEnds <= DateTime.UtcNow;

    public bool BannedFromBuilding { get; set; }

    public DateTime Created { get; set; }

    /// <summary>Day on which the player last played, counted from 1970; 0 for none.</summary>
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
