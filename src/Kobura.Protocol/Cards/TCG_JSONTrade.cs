namespace Kobura.Protocol.Cards;

/// <summary>For both players, "mine" means the side that opened the trade.</summary>
public sealed record TCG_JSONTrade
{
    public const string LetterKind = "card-trade";

    public string id { get; set; } = "";

    public string trade_name { get; set; } = "";

    /// <summary>"1" if the asking player has opened the trade, otherwise empty.</summary>
    public string is_this_my_trade { get; set; } = "";

    public string user_id_mine { get; set; } = "";

    /// <summary>Name of the player who opened the trade; empty after the account was deleted.</summary>
    public string user_name_mine { get; set; } = "";

    public string card_id_mine { get; set; } = "";

    public string card_name_mine { get; set; } = "";

    public string user_id_other_player { get; set; } = "";

    public string user_name_other_player { get; set; } = "";

    /// <summary>Identifies the partner's card, and changes if the partner offers another one; empty until the partner has chosen.</summary>
    public string card_id_other_player { get; set; } = "";

    public string card_name_other_player { get; set; } = "";

    public string trade_agreed_me { get; set; } = "";

    public string trade_agreed_other_player { get; set; } = "";

    public string trade_status { get; set; } = "";

    public int archived { get; set; }

    public string last_update { get; set; } = "";

    public string date { get; set; } = "";
}
