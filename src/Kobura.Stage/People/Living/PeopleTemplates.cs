/*
 * Registers outfits and hair styles as templates of the catalogue, and translates between outfit
 * keys and template names where the two differ. AddOutfits goes from key to name, FindOutfitKey
 * the other way. Templates build their person or hair only when the catalogue calls them.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class PeopleTemplates
{
    /// <summary>
    /// Only outfits whose template has another name need an entry; the rest use their key as it is.
    /// </summary>
    private static readonly Dictionary<string, string> TemplateNames = new()
    {
        ["TEACHER1"] = "TEACHER_1",
        ["TEACHER2"] = "TEACHER_2",
        ["TEACHER3"] = "TEACHER_3",
        ["TEACHER4"] = "TEACHER_4",
        ["TEACHER5"] = "TEACHER_5",
        ["YUKATA_TAICHI"] = "BOY_YUKATA",
        ["SAILOR_SUMMER_DEFAULT_CUTC_STYLE2X"] = "SAILOR_SUMMER_DEFAULT_CUTC_STYLE2",
        ["NEEDED_FOR_AVATAR"] = "!_NEEDED_FOR_AVATAR",
    };

    /// <summary>
    /// Must stay below TemplateNames, since static fields are set in textual order. Two outfits
    /// with the same template name would make ToDictionary throw.
    /// </summary>
    private static readonly Dictionary<string, string> KeysOfTemplates = TemplateNames.ToDictionary(static f => f.Value, static f => f.Key);

    /// <param name="name">The outfit's key or the name of its template.</param>
    public static string? FindOutfitKey(string name) => Wardrobe.Shared.Has(name) ? name : KeysOfTemplates.GetValueOrDefault(name);

    [CatalogueFamily("uniforms")]
    public static void AddOutfits(Catalogue catalogue)
    {
        foreach (string key in Wardrobe.Shared.Keys)
        {
            // TEACHER1 becomes "uniforms/TEACHER_1", while a key without an entry, say X, becomes
            // "uniforms/X".
            catalogue.AddTemplate("uniforms/" + TemplateNames.GetValueOrDefault(key, key), it => PersonBuilder.Build(it, new Look { Outfit = key }));
        }
    }

    /// <summary>Hang the hair directly under a head's bone, neither moved nor turned.</summary>
    [CatalogueFamily("hairstyles")]
    public static void AddHair(Catalogue catalogue)
    {
        foreach (string key in HairStyles.Keys)
        {
            catalogue.AddTemplate("hairstyles/" + key, it => it.Add<HairPiece>(h => h.Style = key));
        }
    }
}
