/*
 * Maps each clothing slot to the fields that hold it in three kinds of record: the player's
 * EquippedKobura, a girl's Outfit and the EquippedKoburaTransfer that is sent. The rows of one
 * text table are parsed when the type is first used, and each becomes an OutfitSlot that keeps the
 * reflected fields. Callers loop over All or look a slot up with Find, then read, set or copy
 * through it. EquippedKobura is the hub: each Copy goes from it or to it, so a girl's outfit
 * reaches a sent look only by way of ToWorn.
 */
using System.Reflection;
using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>
/// A slot for something to wear, named as in the catalogue and the menus. It knows the fields in which players' and girls'
/// records keep the worn thing and its colour.
/// </summary>
public sealed class OutfitSlot
{
    // Name, field of the player's record, field of a girl's record; then for what can be dyed: start of the player's colour fields, the girl's colour
    // field, and the colour that the thing has in the shop. Looks that are sent list their colours in the order of the rows.
    private const string Table = """
        TAIL             tail_KEY            keyTail            tail           colorTail           #FFFFFF
        GLASSES          glasses_KEY         keyGlasses         scouter        colorScouter        #ED16FD
        EAR              ear_KEY             keyEar             ear            colorEar            #A78D8D
        BELT             belt_KEY            belt_KEY           belt           colorBelt           #FFE000
        LOOSE_SOCKS_LEFT looseSocksLeft_KEY  looseSocksLeft_KEY lsl            colorLooseSocksL    #FFFFFF
        LOOSE_SOCKS_RIGHT looseSocksRight_KEY looseSocksRight_KEY lsr          colorLooseSocksR    #FFFFFF
        MASK             mask_KEY            keyMask            mask           colorMask           #0075B6
        EYEPATCH_RIGHT   eyePatch_KEY        keyEyePatch        eyePatch       colorEyePatchR      #FFFFFF
        EYEPATCH_LEFT    eyePatchLeft_KEY    keyEyePatchLeft    eyePatchLeft   colorEyePatchL      #FFFFFF
        WHISKERS         whiskers_KEY        keyWhiskers        whiskers       colorWhiskers       #000000
        SCARF            scarf_KEY           keyScarf           scarf          colorScarf          #FFFFFF
        HORN             horn_KEY            keyHorn            horn           colorHorn           #FFFFFF
        CROWN            crown_KEY           keyCrown           crown          colorCrown          #FFFFFF
        TAIL_SPECIAL     tailSpecial_KEY     keyTailSpecial     tailSpecial    colorTailSpecial    #FFFFFF
        HALO             halo_KEY            keyHalo            halo           colorHalo           #FFFFFF
        CAPE             cape_KEY            keyCape            cape           colorCape           #FFFFFF
        ARM_SCARF_LEFT   armscarfleft_KEY    keyArmscarfLeft    armscarfleft   colorArmScarfLeft   #FFFFFF
        ARM_SCARF_RIGHT  armscarfright_KEY   keyArmscarfRight   armscarfright  colorArmScarfRight  #FFFFFF
        BANGLE_LEFT      bangleleft_KEY      keyBangleLeft      bangleleft     colorBangleLeft     #FFFFFF
        BANGLE_RIGHT     bangleright_KEY     keyBangleRight     bangleright    colorBangleRight    #FFFFFF
        TIE_HAIR         tiehair_KEY         keyTieHair         tiehair        colorTieHair        #FFFFFF
        TIE_FRONT        tiefront_KEY        keyTieFront        tiefront       colorTieFront       #FFFFFF
        MERMAID          mermaid_KEY         -                  mermaid        colorMermaid        #FFFFFF
        HAIR             hair_KEY            keyHair            hair           colorHair           #8A5540
        WING             wing_KEY            keyWing            wing           colorWing           #FFFFFF
        UNIFORM          uniform_KEY         keyUniform
        LENSE            lense_KEY           keyLense
        HAT              hat_KEY             keyHat
        ACCESSORY_NECK   neck_KEY            keyNeck
        FLAG             flag_KEY            keyFlag
        BAG_RIGHT        schoolbag_KEY       keyBag
        BAG_LEFT         schoolbagLeft_KEY   keyBagLeft
        BAG_BACK         schoolbagBack_KEY   keyBagBack
        SHOULDER_RIGHT   shoulderRight_KEY   shoulderRight_KEY
        SHOULDER_LEFT    shoulderLeft_KEY    shoulderLeft_KEY
        ARMLET_RIGHT     armletRight_KEY     keyArmletRight
        ARMLET_LEFT      armletLeft_KEY      keyArmletLeft
        LOLLIPOP         lollipop_KEY        keyLollipop
        BOOTS_RIGHT      bootsRight_KEY      keyBootsRight
        BOOTS_LEFT       bootsLeft_KEY       keyBootsLeft
        UNIFORM_PLUS_PLUS uniformPlusPlus_KEY keyUniformPlusPlus
        LENSE_PLUS_PLUS  lensePlusPlus_KEY   keyLensePlusPlus
        HAIR_PLUS_PLUS   hairPlusPlus_KEY    keyHairPlusPlus
        """;

    /// <summary>
    /// Runs of spaces count as one separator, so the columns may be aligned freely. A blank line in
    /// the table would give a row without a name, and the constructor would throw on it.
    /// </summary>
    public static readonly IReadOnlyList<OutfitSlot> All =
    [
        .. Table.Split('\n', StringSplitOptions.TrimEntries).Select(static row => new OutfitSlot(row.Split(' ', StringSplitOptions.RemoveEmptyEntries))),
    ];

    /// <summary>
    /// Must stay below All, because static fields are initialised in the order of the text. Two
    /// rows with the same name would make ToDictionary throw at the first use of the type.
    /// </summary>
    private static readonly Dictionary<string, OutfitSlot> ByName = All.ToDictionary(static s => s.Name);

    /// <summary>
    /// The lookups of these two are not checked. A misspelt name in the table leaves null here and
    /// fails only when a key is read or set.
    /// </summary>
    private readonly FieldInfo _key, _sentKey;
    /// <summary>
    /// Null where a girl's record has no such field; both copies to and from an Outfit then skip
    /// that part.
    /// </summary>
    private readonly FieldInfo? _girlsKey, _girlsColor;
    /// <summary>
    /// Null for slots that can't be dyed, which is what HasColor reports.
    /// </summary>
    private readonly ColorFields? _color;

    /// <summary>
    /// A row has either three entries, such as "HAT hat_KEY keyHat", or six with the colour
    /// columns. Four or five would run past the end of the array.
    /// </summary>
    private OutfitSlot(string[] row)
    {
        Name = row[0];
        _key = typeof(EquippedKobura).GetField(row[1])!;
        // Two fields have another name in the sent look, and others may differ in upper and lower
        // case, as IgnoreCase allows. Public and Instance must be named as well, since passing
        // flags replaces the defaults of GetField.
        _sentKey = typeof(EquippedKoburaTransfer).GetField(
            row[1] switch { "uniform_KEY" => "uniformTexture_KEY", "tailSpecial_KEY" => "tail_special_KEY", var same => same },
            BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase)!;
        // The "-" in the row of MERMAID matches no field, so the result is null and the girl's key
        // is skipped.
        _girlsKey = typeof(JSONQuessa.Outfit).GetField(row[2]);
        if (row.Length > 3)
        {
            _color = new ColorFields(row[3]);
            _girlsColor = typeof(JSONQuessa.Outfit).GetField(row[4]);
            UsualColor = Color.FromHex(row[5]);
        }
    }

    public string Name { get; }

    public bool HasColor => _color is not null;

    /// <summary>
    /// Stays white for rows without colour columns.
    /// </summary>
    public Color UsualColor { get; } = Color.White;

    /// <summary>
    /// Gives null for an unknown name. Upper and lower case must match the table.
    /// </summary>
    public static OutfitSlot? Find(string name) => ByName.GetValueOrDefault(name);

    public string Key(EquippedKobura worn) => (string)_key.GetValue(worn)!;

    public void SetKey(EquippedKobura worn, string key) => _key.SetValue(worn, key);

    public string Key(EquippedKoburaTransfer look) => (string)_sentKey.GetValue(look)!;

    public void SetKey(EquippedKoburaTransfer look, string key) => _sentKey.SetValue(look, key);

    /// <summary>
    /// Slots without a colour read as white, and SetColor ignores them, so callers can loop over
    /// All without asking HasColor.
    /// </summary>
    public Color ColorOf(EquippedKobura worn) => _color?.Get(worn) ?? Color.White;

    public void SetColor(EquippedKobura worn, Color color) => _color?.Set(worn, color);

    public void Copy(EquippedKobura from, JSONQuessa.Outfit to)
    {
        string key = Key(from);
        // The player's record marks an empty slot with EquippedKobura.Nothing, a girl's with an
        // empty text. The translation is done here.
        _girlsKey?.SetValue(to, key == EquippedKobura.Nothing ? "" : key);
        // Each call makes a new RGBColor, so no two outfits share one.
        _girlsColor?.SetValue(to, new JSONQuessa.RGBColor(ColorOf(from)));
    }

    public void Copy(JSONQuessa.Outfit from, EquippedKobura to)
    {
        // An empty key leaves the slot of the target untouched rather than clearing it. The target
        // should therefore be a fresh EquippedKobura, as in ToWorn; otherwise its earlier clothes
        // would stay on.
        if (_girlsKey?.GetValue(from) is string { Length: > 0 } key)
        {
            SetKey(to, key);
        }

        // The colour is copied even if the key is empty, unlike the key itself.
        if (_girlsColor?.GetValue(from) is JSONQuessa.RGBColor color)
        {
            SetColor(to, color.ToColor());
        }
    }

    public void Copy(EquippedKobura from, EquippedKoburaTransfer to)
    {
        SetKey(to, Key(from));
        var color = ColorOf(from).ToVector();
        // Hair and wings have colour fields of their own in the sent look; other dyed slots are
        // appended to dynamicColors. Copying twice into the same look would list those colours
        // twice.
        switch (Name)
        {
            // HAIR and WING have colours too, so their cases must come before the general one, or
            // they would land in the list.
            case "HAIR": (to.hair_R, to.hair_G, to.hair_B) = (color.X, color.Y, color.Z); break;
            case "WING": (to.wing_R, to.wing_G, to.wing_B) = (color.X, color.Y, color.Z); break;
            case var name when HasColor: to.dynamicColors.Add(new() { APPLIED_KEY = name, _R = color.X, _G = color.Y, _B = color.Z }); break;
        }
    }

    public void Copy(EquippedKoburaTransfer from, EquippedKobura to)
    {
        // Reads by the slot's name, not through _sentKey. The colour has no effect on slots that
        // can't be dyed.
        SetKey(to, from[Name]);
        SetColor(to, from.GetColor(Name));
    }
}
