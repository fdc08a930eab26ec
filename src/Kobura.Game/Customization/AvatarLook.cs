using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Downloads;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Customization;

/// <summary>Turns what the save game keeps of an outfit into a person's look.</summary>
public static class AvatarLook
{
    private static readonly EquippedKobura Fresh = new();
    private static readonly Color Untouched = Fresh.GetColor("HAIR");

    /// <summary>Colours of eyes by the last word of their key.</summary>
    internal static readonly IReadOnlyDictionary<string, string> Lenses = new Dictionary<string, string>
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

    public static Look Of(EquippedKobura worn) => Of(SchoolLook.Of(worn));

    public static Look Of(SchoolLook worn) => new()
    {
        Outfit = OutfitOf(worn.Uniform),
        Hair = StyleOf(worn.Hair),
        Skin = Skins.All[Math.Clamp(worn.Skin ?? Skins.Usual, 0, Skins.All.Count - 1)],
        HairColor = Natural(worn.HairColor),
        Eyes = EyesOf(worn.Lens),
    };

    private static Color EyesOf(string key) =>
        Lenses.TryGetValue(key.Split('_')[^1], out string? color) ? Color.FromHex(color) : Missing("eye colour", key, new Look().Eyes);

    /// <summary>Several entries of the catalogue share a model: the one whose name has the most in common with theirs.</summary>
    private static string OutfitOf(string key)
    {
        if (QevAssetManager.IdOf(key) is not null)
        {
            return QevAssetManager.Restore(key) ?? Look.DefaultOutfit;
        }

        if (PeopleTemplates.OutfitNamed(key.Split('/')[^1]) is { } own)
        {
            return own;
        }

        for (string stem = key; stem.Contains('_'); stem = stem[..stem.LastIndexOf('_')])
        {
            if (Wardrobe.Shared.Keys.FirstOrDefault(k => k.StartsWith(stem, StringComparison.Ordinal)) is { } found)
            {
                return found;
            }
        }

        return Missing("outfit", key, Look.DefaultOutfit);
    }

    /// <summary>
    /// The catalogue names a style with the variant of its pony tail behind it, as in "HAIR_STYLE_40_X0". It counts more
    /// styles than there are models; each number always shows the same one.
    /// </summary>
    private static string StyleOf(string key)
    {
        int variant = key.LastIndexOf("_X", StringComparison.Ordinal);
        string style = variant > 0 ? key[..variant] : key;
        if (HairStyles.Keys.Contains(style))
        {
            return style;
        }

        var styles = HairStyles.For(BodyKind.Girl);
        return int.TryParse(style.Split('_')[^1], out int number) ? styles[(int)((uint)number % styles.Count)] : Missing("hair style", key, Look.DefaultHair);
    }

    /// <summary>What shows for a key that nobody knows. Records in which nothing is chosen yet are no reason to complain.</summary>
    private static T Missing<T>(string what, string key, T usual)
    {
        if (GameState.IsRunning && key.Length > 0 && key != EquippedKobura.Nothing && key != Fresh.hair_KEY)
        {
            GameState.World.Log.WarnOnce($"There is no {what} \"{key}\"");
        }

        return usual;
    }

    /// <summary>White stands for "as the style is made", and so does the colour of records that nobody has touched: a warm brown.</summary>
    internal static Color Natural(Color color) => color == Color.White || color == Untouched ? Color.FromHex("#8A5540") : color;
}
