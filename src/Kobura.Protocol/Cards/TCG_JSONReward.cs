/*
 * Holds the player's own experience and three numbers of card experience for each RarityType. Set
 * writes the numbers of one rarity and Rows reads them all back as a list, so callers can work by
 * rarity instead of by property. A new rarity needs its three properties, a row in Rows and a case
 * in Set. Nothing here checks the numbers or adds them up.
 */
namespace Kobura.Protocol.Cards;

/// <summary>Each kind of experience has its amount before the battle, the amount that fills its bar, and the gain.</summary>
public sealed record TCG_JSONReward
{
    /// <summary>The player's level; after a battle the new one.</summary>
    public int currentLevel { get; set; }

    /// <summary>
    /// With 40 here, a limit of 100 and a gain of 15, the bar goes from 40 to 55.
    /// </summary>
    public int experiences { get; set; }

    public int experiences_limit { get; set; }

    public int experiences_gained { get; set; }

    /// <summary>
    /// Card experience is counted for each rarity by itself, apart from the player's own experience
    /// above.
    /// </summary>
    public int card_exp_common { get; set; }

    public int card_exp_common_limit { get; set; }

    public int card_exp_common_gained { get; set; }

    public int card_exp_uncommon { get; set; }

    public int card_exp_uncommon_limit { get; set; }

    public int card_exp_uncommon_gained { get; set; }

    public int card_exp_rare { get; set; }

    public int card_exp_rare_limit { get; set; }

    public int card_exp_rare_gained { get; set; }

    public int card_exp_super_rare { get; set; }

    public int card_exp_super_rare_limit { get; set; }

    public int card_exp_super_rare_gained { get; set; }

    public int card_exp_legendary { get; set; }

    public int card_exp_legendary_limit { get; set; }

    public int card_exp_legendary_gained { get; set; }

    public int card_exp_super_legendary { get; set; }

    public int card_exp_super_legendary_limit { get; set; }

    public int card_exp_super_legendary_gained { get; set; }

    /// <summary>
    /// Makes new rows on each call, in the order of RarityType, so a row's index equals the
    /// rarity's number and RARE is at 2. The rows are copies: a later Set doesn't change them.
    /// </summary>
    public IReadOnlyList<TCG_JSONRewardArray> Rows() =>
    [
        new(RarityType.COMMON, "Common", card_exp_common, card_exp_common_limit, card_exp_common_gained),
        new(RarityType.UNCOMMON, "Uncommon", card_exp_uncommon, card_exp_uncommon_limit, card_exp_uncommon_gained),
        new(RarityType.RARE, "Rare", card_exp_rare, card_exp_rare_limit, card_exp_rare_gained),
        new(RarityType.SUPER_RARE, "Super Rare", card_exp_super_rare, card_exp_super_rare_limit, card_exp_super_rare_gained),
        new(RarityType.LEGENDARY, "Legendary", card_exp_legendary, card_exp_legendary_limit, card_exp_legendary_gained),
        new(RarityType.SUPER_LEGENDARY, "Super Legendary", card_exp_super_legendary, card_exp_super_legendary_limit, card_exp_super_legendary_gained),
    ];

    /// <summary>
    /// Replaces the three numbers of one rarity and leaves the level and the player's own
    /// experience alone. Set(RarityType.RARE, 40, 100, 15) fills the three card_exp_rare
    /// properties; a second call overwrites them and doesn't add.
    /// </summary>
    public void Set(RarityType rarity, int exp, int limit, int gained)
    {
        switch (rarity)
        {
            case RarityType.COMMON:
                (card_exp_common, card_exp_common_limit, card_exp_common_gained) = (exp, limit, gained);
                break;
            case RarityType.UNCOMMON:
                (card_exp_uncommon, card_exp_uncommon_limit, card_exp_uncommon_gained) = (exp, limit, gained);
                break;
            case RarityType.RARE:
                (card_exp_rare, card_exp_rare_limit, card_exp_rare_gained) = (exp, limit, gained);
                break;
            case RarityType.SUPER_RARE:
                (card_exp_super_rare, card_exp_super_rare_limit, card_exp_super_rare_gained) = (exp, limit, gained);
                break;
            case RarityType.LEGENDARY:
                (card_exp_legendary, card_exp_legendary_limit, card_exp_legendary_gained) = (exp, limit, gained);
                break;
            // SUPER_LEGENDARY has no case of its own and ends here, as would a value that the enum
            // doesn't define.
            default:
                (card_exp_super_legendary, card_exp_super_legendary_limit, card_exp_super_legendary_gained) = (exp, limit, gained);
                break;
        }
    }
}
