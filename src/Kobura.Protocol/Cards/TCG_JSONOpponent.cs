namespace Kobura.Protocol.Cards;

public sealed record TCG_JSONOpponent
{
    public string id { get; set; } = "";

    public string opponent_name { get; set; } = "";

    /// <summary>Always empty: the game has the pictures of all opponents.</summary>
    public string opponent_avatar { get; set; } = "";

    public string opponent_key { get; set; } = "";

    public int reward_exp_min { get; set; }

    public int reward_exp_max { get; set; }

    /// <summary>Battles of the challenge that are already used.</summary>
    public string trys_challenges { get; set; } = "";

    public string trys_challenges_total { get; set; } = "";

    public int card_exp_min { get; set; }

    public int card_exp_max { get; set; }

    public int card_covered { get; set; }

    public bool time_needed { get; set; }

    public string isReadyForFight { get; set; } = nameof(OPPONENT_READINESS.FIGHT);

    /// <summary>Time until the challenge that the player has asked for; empty for none.</summary>
    public string timeLeft { get; set; } = "";

    public string difficulty { get; set; } = "";

    public string g_text { get; set; } = "W/D/L:";

    public string g_wins { get; set; } = "0";

    public string g_draws { get; set; } = "0";

    public string g_loses { get; set; } = "0";

    public string map_surprises { get; set; } = SlotSurprises.Standard;

    public int requires_level { get; set; }
}
