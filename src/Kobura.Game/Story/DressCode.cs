/*
 * Dresses the player's character in one of the story's costumes and tests whether the current
 * equipment matches one. Both entry points take a number that counts from 1 and read the same
 * table, so reordering it changes what conversations ask for. PutOn changes the equipment it is
 * given; Fits only reads it.
 */
using Kobura.Game.Customization;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

/// <param name="Worn">Keys of the clothes. "A or B" allows either.</param>
internal sealed record DressCode(IReadOnlyList<string> Worn, params IReadOnlyList<string> EmptySlots)
{
    private static readonly string[] UnusedSlots = ["FLAG", "WING", "TAIL", "ARMLET_LEFT", "BOOTS_LEFT", "BOOTS_RIGHT", "BAG_RIGHT", "BAG_LEFT", "BAG_BACK"];

    /// <summary>In the order of their numbers in conversations, from 1: detective, fox, bunny, kitten.</summary>
    private static readonly DressCode[] Costumes =
    [
        new(["LENSE_BLACK", "SAILOR_SUMMER_DEFAULT_MID_NIGHT_BLACK or SAILOR_SUMMER_DEFAULT_MID_NIGHT_BLACK_WHITE", "HAT_17"]),
        new(["FOX_EARS"]),
        new(["BUNNY_EAR_2", "GLASSES_3_1_LEFT", "ARMLET_RIGHT_GHOT", "BLAZER_SUMMER_DEFAULT_SEREGANT", "LENSE_BLUE", "HAIR_STYLE_2X77"], UnusedSlots),
        new(
        [
            "CAT_EARS_SMALL", "GLASSES_3_1_LEFT", "ARMLET_RIGHT_GHOT", "BLAZER_SUMMER_DEFAULT_SEREGANT", "LENSE_BLUE", "HAIR_STYLE_2X77",
            "LOOSE_SOCKS_WHITE_RIGHT", "LOOSE_SOCKS_WHITE_LEFT",
        ], [.. UnusedSlots, "HAT", "LOLLIPOP"]),
    ];

    /// <summary>
    /// The step must be from 1 to the number of costumes, or the index throws; unlike Fits, this
    /// has no range check.
    /// </summary>
    public static void PutOn(int step, EquippedKobura worn)
    {
        var code = Costumes[step - 1];
        // Slots are emptied before the clothes go on, so a costume piece that belongs in such a
        // slot isn't taken off again.
        foreach (string slot in code.EmptySlots)
        {
            worn[slot] = slot == "WING" ? EquippedKobura.InvisibleWings : EquippedKobura.Nothing;
        }

        // For "A or B" the first key, A, is put on.
        foreach (string key in code.Worn.Select(static w => w.Split(" or ")[0]))
        {
            Wearables.PutOn(worn, Wearables.Find(key)!);
        }
    }

    public static bool Fits(int step, EquippedKobura worn) => step > 0 && step <= Costumes.Length && Costumes[step - 1].Fits(worn);

    private bool Fits(EquippedKobura worn)
    {
        var keys = OutfitSlot.All.Select(s => s.Key(worn)).ToHashSet();
        // One worn alternative is enough for each entry, and invisible wings count as an empty
        // slot.
        return Worn.All(w => w.Split(" or ").Any(keys.Contains)) && EmptySlots.All(e => worn[e] is "" or EquippedKobura.Nothing or EquippedKobura.InvisibleWings);
    }
}
