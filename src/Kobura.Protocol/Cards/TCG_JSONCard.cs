/*
 * Describes a card by its values, its badges and its state in a collection. CardDesign.ToCard
 * fills in the name, values and badges and leaves the rest at the defaults. Battle code asks hasX
 * for a badge by SurpriseType, so it needn't know the separate flags.
 */
namespace Kobura.Protocol.Cards;

/// <summary>Flags are 1 for yes.</summary>
public sealed record TCG_JSONCard
{
    /// <summary>Number of the card in the player's collection; empty for a card that is only shown.</summary>
    public string id { get; set; } = "";

    public string card_name { get; set; } = "";

    public string card_key { get; set; } = "";

    /// <summary>
    /// The sum of the four side values if the card comes from CardDesign.
    /// </summary>
    public int card_power { get; set; }

    /// <summary>
    /// The place of the rarity in RarityType, counted from 1.
    /// </summary>
    public int rarity_power { get; set; }

    public string card_image_base64 { get; set; } = "";

    /// <summary>
    /// The first word of the design's picture.
    /// </summary>
    public string card_type { get; set; } = "";

    public string card_rarity { get; set; } = "";

    public string card_info { get; set; } = "";

    public string card_price { get; set; } = "";

    public string date { get; set; } = "";

    public int card_count { get; set; }

    public int in_deck { get; set; }

    public int in_trade { get; set; }

    public int for_trade { get; set; }

    public int value_top { get; set; }

    public int value_right { get; set; }

    public int value_down { get; set; }

    public int value_left { get; set; }

    public int surprise_resistance { get; set; }

    public int surprise_bomb { get; set; }

    public int surprise_fire { get; set; }

    public int surprise_luck { get; set; }

    public int surprise_lightning { get; set; }

    public int card_used { get; set; }

    public string card_amount_and_used { get; set; } = "";

    /// <summary>
    /// Only exactly 1 counts as yes. For nothing and surprise the result is false, so a slot
    /// without a surprise doesn't match any card.
    /// </summary>
    public bool hasX(SurpriseType surpriseType) => surpriseType switch
    {
        SurpriseType.bomb => surprise_bomb == 1,
        SurpriseType.luck => surprise_luck == 1,
        SurpriseType.fire => surprise_fire == 1,
        SurpriseType.lightning => surprise_lightning == 1,
        SurpriseType.resistant => surprise_resistance == 1,
        _ => false,
    };
}
