/*
 * Reads and changes the worn outfit and the small avatar inside the loaded document. The methods
 * for the worn outfit change memory only, so their callers must call autoSaveReturn to store the
 * change. ResetSmallAvatar saves by itself, while addDefaultOutfitCustomization leaves that to its
 * caller.
 */
using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class SaveGame
{
    /// <summary>
    /// Looked up anew on each use, because loading or restoring a save game puts another document
    /// into newJSON. A reference kept from before would change the old one.
    /// </summary>
    private JSONMiyaneKoburaCustomization Looks => newJSON.jsonMiyaneKoburaCustomization;

    /// <summary>The worn outfit itself: change it in place, then save.</summary>
    public EquippedKobura getKoburasEquipment() => Looks.equippedKobura;

    /// <summary>
    /// Stores the record itself, so later changes to it also change the document.
    /// </summary>
    public void setKoburasEquipment(EquippedKobura record) => Looks.equippedKobura = record;

    public string getOutfitKey() => Looks.equippedKobura.uniform_KEY;

    /// <summary>
    /// Puts an item on. Returns false, and changes nothing, if the same pair of asset and
    /// combination is already worn; the same asset in another combination counts as another item.
    /// </summary>
    public bool saveNewAsset20(Asset20 item, bool singleHair)
    {
        var worn = Looks.equippedKobura.ASSET_EQUIPS_2_0;
        if (doesAsset20Exists(item.asset_id, item.combination_name))
        {
            return false;
        }

        // Runs after the check above, so that a refused item doesn't cost the player the hair
        // already worn. Only the first item of the category goes.
        if (singleHair && item.category == "Hair" && worn.Find(static a => a.category == "Hair") is { } before)
        {
            worn.Remove(before);
        }

        worn.Add(item);
        return true;
    }

    public bool doesAsset20Exists(string assetId, string combinationName) => Find(assetId, combinationName) is not null;

    /// <summary>
    /// Does nothing if the pair isn't worn.
    /// </summary>
    public void removeNewAsset20(string assetId, string combinationName)
    {
        if (Find(assetId, combinationName) is { } item)
        {
            Looks.equippedKobura.ASSET_EQUIPS_2_0.Remove(item);
        }
    }

    public void ResetSmallAvatar()
    {
        if (AllStaticMemberVariable.BUILD_VW)
        {
            // Replaces the whole list, so parts of other types that were worn before are gone too.
            newJSON.jsonMimzu.smartCustomizationList = [Part("UNIFORM", "MIMZU_UTC_COSTUME_1_DEFAULT"), Part("HAIR", "HAIR_STYLE_3_X0")];
        }
        else
        {
            addDefaultOutfitCustomization();
        }

        autoSaveReturn();

        static JSONMimzu.SmartCustomization Part(string type, string key) => new() { TYPE = type, KEY = key, smartColor = [new(0, Color.White)] };
    }

    /// <summary>
    /// Fills the small avatar with hair, costume, eyes and face in place of its present parts.
    /// createNewSaveGame calls this before its own save, which is why there is none here.
    /// </summary>
    public void addDefaultOutfitCustomization()
    {
        const string Head = "_root/center/Character1_Hips/Character1_Spine/Character1_Spine1/Character1_Spine2/Character1_Neck/Character1_Head";
        newJSON.jsonMimzu.smartCustomizationList =
        [
            new()
            {
                KEY = "HAIR_STYLE_168_X0", TYPE = "HAIR", NODE = Head, TEXTURE_LINK = "hairstyles/HAIR_STYLE_168",
                scale = new() { x = 7f, y = 7f, z = 5.5f }, rot = new() { x = 270f, y = 90f }, pos = new() { x = -0.0255f, y = -0.0135f, z = -0.0048f },
                smartColor = [new() { r = 0.0899449f, g = 0.3813248f, b = 0.6807512f }],
            },
            White("MIMZU_UTC_COSTUME_3_SAILOR_JACKET", "UNIFORM", "VW_COSTUME/Set_Radidi_Costume_03", "VW_COSTUME_TEXTURE/Costume_02_02"),
            White("EYES_T_5", "EYES_T", "VW_EYE_TEXTURE/Eye_Set00_05"),
            White("EYES_1", "EYES", "VW_EYE/Eye_00"),
            White("FACE_1", "FACE", "VW_FACE/Face_01"),
        ];

        static JSONMimzu.SmartCustomization White(string key, string type, string link, string selected = "") => new()
        {
            KEY = key,
            TYPE = type,
            TEXTURE_LINK = link,
            TEXTURE_SELECTED = selected,
            smartColor = [new() { r = 1f, g = 1f, b = 1f }],
        };
    }

    private Asset20? Find(string assetId, string combinationName) =>
        Looks.equippedKobura.ASSET_EQUIPS_2_0.Find(a => a.asset_id == assetId && a.combination_name == combinationName);
}
