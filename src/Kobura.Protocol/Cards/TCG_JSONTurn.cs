namespace Kobura.Protocol.Cards;

/// <summary>A card that was put on the board in a battle between players.</summary>
public sealed record TCG_JSONTurn
{
    public const string Mine = "MINE", Their = "THEIR";

    /// <summary>From 1, in the order of play.</summary>
    public int id { get; set; }

    public int pvp_id { get; set; }

    /// <summary>The card's place in its owner's hand, from 0.</summary>
    public int card_pos { get; set; }

    /// <summary>From 1.</summary>
    public int slot_pos { get; set; }

    /// <summary>Left for whose turn it is; negative when their time is up.</summary>
    public int dateDiffinSeconds { get; set; }

    public string user_id { get; set; } = "";

    /// <summary>"MINE" if the asker played it.</summary>
    public string i_am { get; set; } = "";

    public string date { get; set; } = "";

    /// <summary>"OK" for a move that was taken.</summary>
    /// <summary>What was played, if the other player's hand lies face down; else null.</summary>
    public TCG_JSONCard? card { get; set; }

    public string status { get; set; } = "";

    public string statusMsg { get; set; } = "";
}
