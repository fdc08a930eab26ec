using Kobura.Protocol.Social;

namespace Kobura.Protocol.Cards;

/// <summary>"Mine" means the asking player.</summary>
public sealed record TCG_JSONPvP
{
    public const string Waiting = "WAITING", Playing = "PLAYING";

    public string win_reward { get; set; } = "";

    public string exp_amount { get; set; } = "";

    /// <summary>"WAITING" or "PLAYING"; empty if the battle no longer exists.</summary>
    public string battle_status { get; set; } = "";

    public string creation_date { get; set; } = "";

    public string date { get; set; } = "";

    public string archived { get; set; } = "0";

    public string user_name_mine { get; set; } = "";

    public string level_mine { get; set; } = "";

    public string avatar_mine { get; set; } = "";

    public string experiences_mine { get; set; } = "";

    public string user_name_their { get; set; } = "";

    public string level_their { get; set; } = "";

    public string avatar_their { get; set; } = "";

    public string experiences_their { get; set; } = "";

    /// <summary>Whether the asking player has made the battle.</summary>
    public bool isMine { get; set; }

    public ListedPlayer? player_mine { get; set; }

    public ListedPlayer? player_their { get; set; }
}
