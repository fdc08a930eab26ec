/*
 * Turns a stored outfit record into the look of a figure in the scene. Dress is the way in: it
 * builds the Person from LookOf on first use, then has Attire show the record on that Person.
 * LookOf resolves the keys of the record to models, colours and measures, and what can't be
 * resolved falls back to a default or to null. The questions about a uniform go through OutfitOf
 * first, so they take the same keys as the record does.
 */
using Kobura.Engine;
using Kobura.Game.Customization.Dyeing;
using Kobura.Game.Downloads;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

public static class Dresser
{
    private const string AccessoryPrefix = "accessories/";

    internal static readonly IReadOnlyDictionary<string, string> EyeColors = new Dictionary<string, string>
    {
        ["GREEN"] = "#4FA86A",
        ["BLUE"] = "#4C93D9",
        ["BLACK"] = "#5A4A52",
        ["BROWN"] = "#8A5A3A",
        ["RED"] = "#C9567A",
        ["PURPLE"] = "#8A63C9",
        ["PINK"] = "#D9679B",
        ["YELLOW"] = "#C99A2E",
        ["ORANGE"] = "#D0793A",
        ["GREY"] = "#7C8496",
    };

    public static Person Dress(this SceneObject anybody, EquippedKoburaTransfer record)
    {
        if (anybody.Get<Person>() is not { } person)
        {
            // Only the first call builds; later calls keep the Person and leave the change of look
            // to Attire.
            person = PersonBuilder.Build(anybody, LookOf(record));
        }

        anybody.GetOrAdd<Attire>().Show(person, record);
        return person;
    }

    /// <summary>
    /// Numbers from the record are clamped before use. A scale of 0 counts as 100 percent, which
    /// gives a height factor of 1. The traits come last, on top of the finished look.
    /// </summary>
    public static Look LookOf(EquippedKoburaTransfer record) => new Look
    {
        Outfit = ClothDyes.DyedOutfit(OutfitOf(record.uniformTexture_KEY), record.uniformTexture_KEY, record.dyes),
        Hair = StyleOf(record.hair_KEY),
        Skin = Skins.All[Math.Clamp(record.skin, 0, Skins.All.Count - 1)],
        HairColor = record.GetColor("HAIR"),
        Eyes = EyesOf(record.lense_KEY),
        HeightFactor = Math.Clamp(record.playerScale_KEY == 0 ? 100 : record.playerScale_KEY, LookRecord.LeastSizePercent, LookRecord.MostSizePercent) / 100f,
        ClothShade = ShadeOf(record, 0),
        SkinShade = ShadeOf(record, 1),
        HairShade = ShadeOf(record, 2),
        HairSheen = record.cubeMap,
        Accessories = [.. OutfitSlot.All.Select(slot => ThingIn(slot, record)).OfType<WornThing>(), .. Trimmings.Of(record)],
    }.With(record.traits);

    internal static string ModelOf(string slot, string key) => slot == "HAIR" ? StyleOf(key) : OutfitOf(key);

    /// <summary>
    /// Looks at the first word of the resolved outfit: "SAILOR_SUMMER_DEFAULT_CUTB" counts, an
    /// outfit that begins with "BOY" does not.
    /// </summary>
    internal static bool IsSchoolUniform(string uniform) => OutfitOf(uniform).Split('_')[0] is "BLAZER" or "SAILOR";

    /// <summary>
    /// Relies on OutfitOf to give a key that the wardrobe has.
    /// </summary>
    internal static BodyKind KindOf(string uniform) => Wardrobe.Shared.Find(OutfitOf(uniform))!.Kind;

    internal static bool HasTrousers(string uniform) => Wardrobe.Shared.Find(OutfitOf(uniform))!.Find("legs")?.Has("loose") == true;

    private static WornThing? ThingIn(OutfitSlot slot, EquippedKoburaTransfer record)
    {
        // The slot stays empty unless its key is known, belongs to this very slot and links to an
        // accessory model. LookOf drops the nulls.
        if (Wearables.Find(slot.Key(record)) is not { } entry || entry.type != slot.Name || !entry.textureLink.StartsWith(AccessoryPrefix, StringComparison.Ordinal))
        {
            return null;
        }

        // The player's colour counts where the slot has one; otherwise the entry's own colour, or
        // null if it names none.
        Color? color = slot.HasColor ? record.GetColor(slot.Name) : entry.color.Length > 0 ? Color.FromHex(entry.color) : null;
        if (slot.Name == "MERMAID" && color is { } tail)
        {
            // In a skin tone the tail would look like bare legs.
            color = OpaqueCloth.Of(tail, tail);
        }

        return new WornThing(entry.textureLink[AccessoryPrefix.Length..], color)
        {
            Place = slot.Name,
            Picture = slot.Name == "FLAG" && ClanFlags.doesFileExists(record.flag_directoryIDKEY) ? record.flag_directoryIDKEY : "",
        };
    }

    /// <summary>
    /// The shades are words parted by spaces, for cloth, skin and hair in that order. A missing
    /// word, or one that is no "#" with six digits, gives null, so "#112233 - #445566" leaves the
    /// skin without a shade.
    /// </summary>
    private static Color? ShadeOf(EquippedKoburaTransfer record, int part) =>
        record.shades.Split(' ').ElementAtOrDefault(part) is { Length: 7 } hex && Color.TryFromHex(hex, out var color) ? color : null;

    /// <summary>
    /// The last word of the key names the colour: "LENSE_GREEN" finds "GREEN".
    /// </summary>
    private static Color EyesOf(string key) =>
        EyeColors.TryGetValue(key.Split('_')[^1], out string? color) ? Color.FromHex(color) : DefaultFor("eye colour", key, new Look().Eyes);

    private static string OutfitOf(string key)
    {
        // Hero outfits have a lookup of their own and skip the wearables.
        if (OutfitKeys.HeroIdOf(key) is not null)
        {
            return QevAssetManager.CurrentKey(key) ?? Look.DefaultOutfit;
        }

        string model = OutfitKeys.KnownOrSimilar(Wearables.Find(key)?.textureLink ?? key);
        return PeopleTemplates.FindOutfitKey(model.Split('/')[^1]) ?? DefaultFor("outfit", key, Look.DefaultOutfit);
    }

    /// <param name="key">Can end with a variant of pony tails, as in "HAIR_STYLE_3_X4".</param>
    private static string StyleOf(string key)
    {
        string model = Wearables.Find(key)?.textureLink.Split('/')[^1] ?? key;
        int end = key.LastIndexOf("_X", StringComparison.Ordinal);
        // For "HAIR_STYLE_3_X4" the end is 12 and the length 15, so the tails are "_X4". Only the
        // digits 1 to 7 count.
        string tails = end > 0 && key.Length == end + 3 && key[^1] is > '0' and < '8' ? key[end..] : "";
        // The model's own ending is cut off, so that the tails from the key aren't added to it a
        // second time.
        string style = model.LastIndexOf("_X", StringComparison.Ordinal) is > 0 and var at ? model[..at] : model;
        if (HairStyles.Keys.Contains(style))
        {
            return style + tails;
        }

        // Styles without a model of their own borrow one, chosen by the number in their key.
        var styles = HairStyles.KeysFor(BodyKind.Girl);
        // The cast to uint keeps the remainder from being negative. With 20 styles, number 43
        // borrows the one at index 3.
        return int.TryParse(style.Split('_')[^1], out int number) ? styles[(int)((uint)number % styles.Count)] + tails : DefaultFor("hair style", key, Look.DefaultHair);
    }

    private static T DefaultFor<T>(string what, string key, T usual)
    {
        // An empty key or Nothing is an ordinary choice and needs no warning.
        if (GameState.IsRunning && key.Length > 0 && key != EquippedKobura.Nothing)
        {
            GameState.World.Log.WarnOnce($"There is no {what} \"{key}\"");
        }

        return usual;
    }
}
