namespace Kobura.Protocol.Cards;

/// <summary>The bar of a rarity. A full bar becomes a card.</summary>
public sealed record TCG_JSONRewardArray(RarityType rarityType, string rarityTypePretty, int card_exp, int card_exp_limit, int card_exp_gained);
