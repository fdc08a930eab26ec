namespace Kobura.Protocol.Cards;

/// <summary>A trade. "Mine" is the side that opened it, for both players.</summary>
public sealed record TCG_JSONTrade
{
    /// <summary>Kind of the letter that tells the partner of it.</summary>
    public const string Letter = "card-trade";

    public string id { get; set; } = "";

    public string trade_name { get; set; } = "";

    /// <summary>"1" if the asker has opened it, else empty.</summary>
    public string is_this_my_trade { get; set; } = "";

    public string user_id_mine { get; set; } = "";

    /// <summary>Empty once that account is gone.</summary>
    public string user_name_mine { get; set; } = "";

    /// <summary>By this <c>loadCardById</c> knows the card; another card has another one.</summary>
    public string card_id_mine { get; set; } = "";

    public string card_name_mine { get; set; } = "";

    public string user_id_other_player { get; set; } = "";

    public string user_name_other_player { get; set; } = "";

    /// <summary>Empty until the partner has chosen a card.</summary>
    public string card_id_other_player { get; set; } = "";

    public string card_name_other_player { get; set; } = "";

    public string trade_agreed_me { get; set; } = "";

    public string trade_agreed_other_player { get; set; } = "";

    /// <summary>Name of a <see cref="TradeStatuse"/>.</summary>
    public string trade_status { get; set; } = "";

    /// <summary>1 when nothing can be done with it any more.</summary>
    public int archived { get; set; }

    public string last_update { get; set; } = "";

    public string date { get; set; } = "";
}
