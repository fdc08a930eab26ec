using System.Buffers.Text;
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Protocol.Looks;
using Kobura.Stage.People;

namespace Kobura.Stage.Saves;

/// <summary>
/// The whole look of a person in one record, as it travels to the server and to other players. Names and order of the fields are part of the format.
/// </summary>
public sealed class EquippedKoburaTransfer
{
    public string
        hat_KEY = EquippedKobura.Nothing, scarf_KEY = EquippedKobura.Nothing, glasses_KEY = EquippedKobura.Nothing, neck_KEY = EquippedKobura.Nothing,
        cape_KEY = EquippedKobura.Nothing, mermaid_KEY = EquippedKobura.Nothing, flag_KEY = EquippedKobura.Nothing, flag_directoryIDKEY = EquippedKobura.Nothing,
        schoolbag_KEY = EquippedKobura.Nothing, schoolbagLeft_KEY = EquippedKobura.Nothing, schoolbagBack_KEY = EquippedKobura.Nothing,
        uniformTexture_KEY = "BLAZER_SUMMER_DEFAULT_BLUE", lense_KEY = "LENSE_GREEN", hair_KEY = "HAIR_UNIVERSAL";

    public float hair_R, hair_G, hair_B;

    public string
        wing_KEY = EquippedKobura.Nothing, ear_KEY = EquippedKobura.Nothing, bootsLeft_KEY = EquippedKobura.Nothing, bootsRight_KEY = EquippedKobura.Nothing,
        tail_KEY = EquippedKobura.Nothing, tail_special_KEY = EquippedKobura.Nothing, crown_KEY = EquippedKobura.Nothing,
        armscarfLeft_KEY = EquippedKobura.Nothing, armscarfRight_KEY = EquippedKobura.Nothing, bangleLeft_KEY = EquippedKobura.Nothing,
        bangleRight_KEY = EquippedKobura.Nothing, tiefront_KEY = EquippedKobura.Nothing, tiehair_KEY = EquippedKobura.Nothing;

    /// <summary>Number of the hair's sheen, see <see cref="Sheens"/>; 0 for none.</summary>
    public int cubeMap;

    public string
        armletLeft_KEY = EquippedKobura.Nothing, armletRight_KEY = EquippedKobura.Nothing, lollipop_KEY = EquippedKobura.Nothing, whiskers_KEY = EquippedKobura.Nothing,
        horn_KEY = EquippedKobura.Nothing, halo_KEY = EquippedKobura.Nothing, looseSocksRight_KEY = EquippedKobura.Nothing, looseSocksLeft_KEY = EquippedKobura.Nothing,
        belt_KEY = EquippedKobura.Nothing, shoulderRight_KEY = EquippedKobura.Nothing, shoulderLeft_KEY = EquippedKobura.Nothing,
        uniformPlusPlus_KEY = EquippedKobura.Nothing, lensePlusPlus_KEY = EquippedKobura.Nothing, hairPlusPlus_KEY = EquippedKobura.Nothing;

    public float wing_R, wing_G, wing_B;
    public List<DynamicColor> dynamicColors = [];
    public string clanNameFull_KEY = EquippedKobura.Nothing;

    /// <summary>Per cent of the usual size; 0 means the usual one too.</summary>
    public int playerScale_KEY = 100;

    public string rune_KEY = EquippedKobura.Nothing;
    public int stars_KEY;
    public string mask_KEY = EquippedKobura.Nothing, eyePatch_KEY = EquippedKobura.Nothing, eyePatchLeft_KEY = EquippedKobura.Nothing;
    public Rings RINGS = new();
    public Nails NAILS = new();
    public LimbItems SPIKES = new(), ARMORS = new();

    /// <summary>Numbers of the scepters and ribbons in both hands. With these values the hands are empty.</summary>
    public int SCEPTER_L = 48, SCEPTER_R = 49, STROKE_L = 10, STROKE_R = 11;

    /// <summary>Items of an older kind. The list is always empty; it only keeps its place in the order of the fields.</summary>
    public List<Asset20> ASSET_EQUIPS = [];

    public List<Asset20> ASSET_2_0_EQUIPS = [];
    public StreamingTextureAsset STREAMING_TEXTURE_ASSET = new();

    /// <summary>
    /// Colours and names of the label above the avatar. They are part of the format, but nobody reads them: games get the label from the server.
    /// </summary>
    public string RUNE_COLOR_HEX = "#1EFF00", CLAN_COLOR_HEX = "#1EFF00", USER_COLOR_HEX = "#FFFFFF", USER_NAME = "", CLAN_NAME = "", CLAN_ABBREVIATION = "";

    /// <summary>An index of <see cref="Skins.All"/>.</summary>
    public int skin = Skins.Usual;

    /// <summary>Traits of face and body, in the words of <see cref="Look.With"/>; empty for the usual ones.</summary>
    public string traits = "";

    /// <summary>Chosen colours of the shaded side of clothes, face and hair, such as "#4F82D8 - -"; empty without any.</summary>
    public string shades = "";

    /// <summary>Colours that the player gave to parts of the outfit, as Customization.Dyeing.ClothDyes writes them.</summary>
    public string dyes = "";

    public string this[string slot] => OutfitSlot.Find(slot)?.Key(this) is { Length: > 0 } key ? key : EquippedKobura.Nothing;

    public static EquippedKoburaTransfer Mine()
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        var mine = Of(SaveGame.Instance.getKoburasEquipment());
        mine.flag_directoryIDKEY = AllStaticMemberVariable.MP_CLASS.MP_CLAN_FLAG_DIRECOTRY_NAME is { Length: > 0 } flag
            ? flag
            : SaveGame.Instance.getKoburasEquipment().flag_directoryKEY;
        (mine.rune_KEY, mine.stars_KEY) = (Runes.SelectedSign.ToString(CultureInfo.InvariantCulture), Runes.Total);
        (mine.RUNE_COLOR_HEX, mine.CLAN_COLOR_HEX, mine.USER_COLOR_HEX) = (config.RUNE_COLOR_HEX, config.CLAN_COLOR_HEX, config.USER_COLOR_HEX);
        mine.shades = SaveGame.Instance.newJSON.jsonMiyaneKoburaCustomization.Shades();
        return mine;
    }

    /// <summary>Rings and other sets are shared with the outfit, not copied.</summary>
    public static EquippedKoburaTransfer Of(EquippedKobura worn)
    {
        var record = new EquippedKoburaTransfer
        {
            cubeMap = worn.cubeMap,
            skin = worn.skin,
            dyes = worn.dyes,
            RINGS = worn.RINGS,
            NAILS = worn.NAILS,
            SPIKES = worn.SPIKES,
            ARMORS = worn.ARMORS,
            SCEPTER_L = worn.SCEPTER_L,
            SCEPTER_R = worn.SCEPTER_R,
            STROKE_L = worn.STROKE_L,
            STROKE_R = worn.STROKE_R,
            ASSET_2_0_EQUIPS = worn.ASSET_EQUIPS_2_0,
            STREAMING_TEXTURE_ASSET = worn.STREAMING_TEXTURE_ASSET,
        };
        foreach (var slot in OutfitSlot.All)
        {
            slot.Copy(worn, record);
        }

        return record;
    }

    public static EquippedKoburaTransfer Of(JSONQuessa.Outfit worn) => Of(worn.ToWorn());

    /// <summary>The look in a received text, or null if the text holds none. Impossible values are left out.</summary>
    public static EquippedKoburaTransfer? Read(string? json) => Records.TryFromJson<EquippedKoburaTransfer>(LookRecord.Clean(json));

    public static EquippedKoburaTransfer? ReadBase64(string text) =>
        text.Length > 0 && Base64.IsValid(text) ? Read(Encoding.UTF8.GetString(Convert.FromBase64String(text))) : null;

    public EquippedKobura ToWorn()
    {
        var copy = Records.FromJson<EquippedKoburaTransfer>(Records.ToJson(this));
        var worn = new EquippedKobura
        {
            cubeMap = cubeMap,
            skin = skin,
            traits = traits,
            dyes = dyes,
            RINGS = copy.RINGS,
            NAILS = copy.NAILS,
            SPIKES = copy.SPIKES,
            ARMORS = copy.ARMORS,
            SCEPTER_L = SCEPTER_L,
            SCEPTER_R = SCEPTER_R,
            STROKE_L = STROKE_L,
            STROKE_R = STROKE_R,
            ASSET_EQUIPS_2_0 = copy.ASSET_2_0_EQUIPS,
            STREAMING_TEXTURE_ASSET = copy.STREAMING_TEXTURE_ASSET,
        };
        foreach (var slot in OutfitSlot.All)
        {
            slot.Copy(this, worn);
        }

        return worn;
    }

    public Color GetColor(string slot) => slot switch
    {
        "HAIR" => Color.FromParts(hair_R, hair_G, hair_B),
        "WING" => Color.FromParts(wing_R, wing_G, wing_B),
        _ => getDynamicColorByKey(slot)?.ToColor() ?? Color.White,
    };

    public DynamicColor? getDynamicColorByKey(string slot) => dynamicColors.Find(c => c.APPLIED_KEY == slot);

    /// <summary>The colour of one slot, in parts from 0 to 1.</summary>
    public sealed class DynamicColor
    {
        public string APPLIED_KEY = "";
        public float _R, _G, _B;

        public Color ToColor() => Color.FromParts(_R, _G, _B);
    }
}
