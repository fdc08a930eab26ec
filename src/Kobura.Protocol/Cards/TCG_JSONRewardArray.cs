namespace Kobura.Protocol.Cards;

/// <summary>The player's card experience of one rarity. At the limit it can be exchanged for a card.</summary>
public sealed record TCG_JSONRewardArray(RarityType rarityType, string rarityTypePretty, int card_exp, int card_exp_limit, int card_exp_gained);
