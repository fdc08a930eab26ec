namespace Kobura.Protocol.Cards;

/// <summary>The deal of a battle between players. Both get the hand and account of the battle's maker in the fields that end in "Mine".</summary>
public sealed record TCG_JSONFull
{
    public const string MineFirst = "MINE_PVP", TheirFirst = "THEIR_PVP";

    public TCG_JSONCards deckMine { get; set; } = new();

    public TCG_JSONCards deckTheir { get; set; } = new();

    public JSONAccountData accountDataMine { get; set; } = new();

    public JSONAccountData accountDataTheir { get; set; } = new();

    /// <summary>"MINE" if the asking player made the battle.</summary>
    public string i_am { get; set; } = "";

    /// <summary>"MINE_PVP" if the asking player moves first.</summary>
    public string first_turn { get; set; } = "";

    public string status { get; set; } = "";

    public string statusMsg { get; set; } = "";

    public string surprise_slot_1 { get; set; } = "nothing";

    public string surprise_slot_2 { get; set; } = "nothing";

    public string surprise_slot_3 { get; set; } = "nothing";

    public string surprise_slot_4 { get; set; } = "nothing";

    public string surprise_slot_5 { get; set; } = "nothing";

    public string surprise_slot_6 { get; set; } = "nothing";

    public string surprise_slot_7 { get; set; } = "nothing";

    public string surprise_slot_8 { get; set; } = "nothing";

    public string surprise_slot_9 { get; set; } = "nothing";

    public int covered_cards { get; set; }

    public SurpriseType[] Surprises() =>
    [
        .. new[] { surprise_slot_1, surprise_slot_2, surprise_slot_3, surprise_slot_4, surprise_slot_5, surprise_slot_6, surprise_slot_7, surprise_slot_8, surprise_slot_9 }
            .Select(static name => Enum.TryParse<SurpriseType>(name, ignoreCase: true, out var kind)
                && kind is > SurpriseType.surprise and < SurpriseType.resistant ? kind : SurpriseType.nothing),
    ];
}
