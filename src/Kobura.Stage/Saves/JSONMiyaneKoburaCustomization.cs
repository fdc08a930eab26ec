using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Stage.Saves;

public sealed class JSONMiyaneKoburaCustomization : LastingRecord
{
    // These styles cost nothing in any edition: other players don't see unpaid ones.
    private static readonly string[] FirstHairStyles =
    [
        "HAIR_STYLE_1_X0", "HAIR_STYLE_3_X0", "HAIR_STYLE_4_X0", "HAIR_STYLE_5_X0", "HAIR_STYLE_6_X0", "HAIR_STYLE_7_X0", "HAIR_STYLE_8_X0", "HAIR_STYLE_9_X0",
        "HAIR_STYLE_10_X0", "HAIR_STYLE_11_X0",
    ];

    public EquippedKobura equippedKobura = new();

    public bool loadCustomUniformShadow, loadCustomFaceShadow, loadCustomHairShadow;

    /// <summary>The last look in a costume of the story, and the player's own look before it, both as JSON; empty for none.</summary>
    public string costume = "", ownClothes = "";

    /// <summary>The look that the player had put together before a ready-made one last replaced it, as JSON; empty for none.</summary>
    public string beforeChange = "";

    /// <summary>
    /// Digest of the last ready-made look that the player put on. While it fits the worn look, the player has changed nothing since.
    /// </summary>
    public string wholeLook = "";

    public bool HasFirstLook()
    {
        string worn = Records.ToJson(equippedKobura);
        return new[] { new EquippedKobura(), createDefaultOutfit().equippedKobura }.Any(first =>
        {
            // The first hair style was chosen at random.
            first.hair_KEY = FirstHairStyles.Contains(equippedKobura.hair_KEY) ? equippedKobura.hair_KEY : first.hair_KEY;
            first.uniform_KEY = equippedKobura.uniform_KEY == SaveGame.FirstHeroOutfit ? SaveGame.FirstHeroOutfit : first.uniform_KEY;
            return Records.ToJson(first) == worn;
        });
    }

    public bool IsInCostume() => costume.Length > 0 && Records.ToJson(equippedKobura) == costume;

    public bool getShadowUsage(string part) => part switch
    {
        "UNIFORM" => loadCustomUniformShadow,
        "FACE" => loadCustomFaceShadow,
        "HAIR" => loadCustomHairShadow,
        _ => false,
    };

    public void updateShadowUsage(string part, bool value)
    {
        switch (part)
        {
            case "UNIFORM": loadCustomUniformShadow = value; break;
            case "FACE": loadCustomFaceShadow = value; break;
            case "HAIR": loadCustomHairShadow = value; break;
        }
    }

    /// <summary>The shadow colours that are used, in the format of <see cref="EquippedKoburaTransfer.shades"/>.</summary>
    public string Shades()
    {
        string[] shades = [.. PaintedPart.All.Select(part => getShadowUsage(part.Slot) ? equippedKobura.GetShadow(part.Slot).ToHex() : "-")];
        return shades.All(static s => s == "-") ? "" : string.Join(' ', shades);
    }

    public static JSONMiyaneKoburaCustomization createDefaultOutfit() => new()
    {
        equippedKobura = new EquippedKobura
        {
            looseSocksRight_KEY = "LOOSE_SOCKS_WHITE_RIGHT",
            looseSocksLeft_KEY = "LOOSE_SOCKS_WHITE_LEFT",
            lense_KEY = "LENSE_BLACK",
            hair_KEY = AllStaticMemberVariable.getRandomFloatFromArray(FirstHairStyles),
            uniform_KEY = "SAILOR_SUMMER_TIGHTS",
            mask_R = 1f,
            mask_G = 22 / 255f,
            mask_B = 157 / 255f,
            ear_R = 0f,
            ear_G = 0f,
            ear_B = 0f,
        },
    };
}
