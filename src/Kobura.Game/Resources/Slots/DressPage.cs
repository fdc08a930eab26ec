/*
 * Lets the player step through uniforms and hair styles, pick colours, or have a look drawn at
 * random. Every choice goes through Change, which alters the equipment in the save game, saves it,
 * shows the avatar anew and calls Describe. The page keeps no copy of the choice: Describe reads
 * the worn look again and sets the labels and the marked buttons from it.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.People;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Resources.Slots;

/// <summary>
/// Chooses the avatar's look from what every student has: a school uniform, a hair style, and colours for hair and eyes.
/// </summary>
public sealed partial class DressPage : Column
{
    /// <summary>
    /// The first pattern takes any key that begins with SAILOR or BLAZER; the second takes keys of
    /// exactly two parts, such as BOY_SHIRT.
    /// </summary>
    private static readonly string[] Uniforms =
        [.. Wardrobe.Shared.Keys.Where(static k => k.Split('_') is ["SAILOR" or "BLAZER", ..] or ["BOY", "BLAZER" or "UNIFORM" or "SHIRT"])];

    private static readonly Color[] HairColors =
        [.. "#FFFFFF #5B4038 #2E2C38 #C99A6A #F4C763 #DB6E3C #C9567A #8A63C9 #4C78B8 #4FA88A".Split(' ').Select(Color.FromHex)];

    private readonly SideMenu _owner;

    public DressPage(SideMenu owner)
    {
        _owner = owner;
        // Has to come before Describe, which marks the buttons that Build puts into the lists.
        Build();
        Describe();
    }

    private static EquippedKobura Worn => SaveGame.Instance.getKoburasEquipment();

    /// <summary>
    /// Worked out at each use, so it follows the body of the outfit worn at that moment.
    /// </summary>
    private static IReadOnlyList<string> Styles => HairStyles.For(KindOf(AvatarLook.Of(Worn).Outfit));

    /// <summary>
    /// The outfit must be in the shared wardrobe; an unknown one throws here.
    /// </summary>
    private static BodyKind KindOf(string outfit) => Wardrobe.Shared.Find(outfit)!.Kind;

    /// <summary>
    /// Wraps at both ends: with ten entries, step -1 from 0 gives (0 + 9) % 10 = 9. An unknown
    /// entry counts as the first. The list mustn't be empty.
    /// </summary>
    private static string Next(IReadOnlyList<string> all, string now, int step)
    {
        int at = all.ToList().IndexOf(now);
        return all[(Math.Max(0, at) + step + all.Count) % all.Count];
    }

    /// <summary>Such as "Sailor summer" for "SAILOR_SUMMER_DEFAULT_CUTB"; its number tells the variants apart.</summary>
    private static string Title(string outfit)
    {
        // Except also drops repeated words. At least one word has to remain, since the first
        // letter is read below.
        var words = outfit.Split('_').Except(["BOY", "DEFAULT", "CUTB", "CUTC", "STYLE", "STYLE2X", "2"]);
        string title = string.Join(' ', words).ToLower(CultureInfo.InvariantCulture);
        return char.ToUpperInvariant(title[0]) + title[1..];
    }

    private void StepUniform(int step) => Change(worn => worn.uniform_KEY = Next(Uniforms, AvatarLook.Of(worn).Outfit, step));

    private void StepHair(int step) => Change(worn => worn.hair_KEY = Next(Styles, AvatarLook.Of(worn).Hair, step));

    /// <summary>Another look for the same body.</summary>
    private void Surprise()
    {
        Change(worn =>
        {
            var random = _owner.World.Random;
            // Read before the uniform changes, so that the draw stays with the present body;
            // Styles below then already sees the new uniform.
            var kind = KindOf(AvatarLook.Of(worn).Outfit);
            string[] uniforms = [.. Uniforms.Where(u => KindOf(u) == kind)];
            worn.uniform_KEY = uniforms[random.Next(uniforms.Length)];
            worn.hair_KEY = Styles[random.Next(Styles.Count)];
            worn.SetColor("HAIR", HairColors[random.Next(HairColors.Length)]);
            worn.lense_KEY = "LENSE_" + AvatarLook.Lenses.Keys.ElementAt(random.Next(AvatarLook.Lenses.Count));
        });
        MenuAvatar.Play(_owner.World, "cheer");
    }

    private void Change(Action<EquippedKobura> change)
    {
        AudioManagerArchive.Instance.playAudioClick();
        change(Worn);
        SaveGame.Instance.autoSaveReturn();
        MenuAvatar.Show(_owner.World);
        Describe();
    }

    /// <summary>
    /// An index of -1, for a colour that isn't offered, leaves every button unmarked.
    /// </summary>
    private static void Mark(List<Button> all, int chosen)
    {
        for (int i = 0; i < all.Count; i++)
        {
            all[i].Selected = i == chosen;
        }
    }

    private void Describe()
    {
        var look = AvatarLook.Of(Worn);
        int uniform = Array.IndexOf(Uniforms, look.Outfit);
        _uniform.Text = Title(look.Outfit);
        _uniformNumber.Text = uniform < 0 ? "" : $"{uniform + 1} of {Uniforms.Length}";
        int hair = Styles.ToList().IndexOf(look.Hair);
        _hair.Text = "Hair style";
        _hairNumber.Text = hair < 0 ? "" : $"{hair + 1} of {Styles.Count}";
        Mark(_hairColors, Array.IndexOf(HairColors, Worn.GetColor("HAIR")));
        // Keys are stored as "LENSE_" and a lens name, so the part after the last underscore is
        // what the lens list knows.
        Mark(_eyes, AvatarLook.Lenses.Keys.ToList().IndexOf(Worn.lense_KEY.Split('_')[^1]));
    }
}
