/*
 * Lets the player step through uniforms, hair styles, colours and ready-made ideas for a school
 * look. The page stores no look itself: Change reads the present one through _read, hands the
 * altered one to _write and calls Describe, which reads it again to show it. The constructor
 * settles which uniforms and ideas are on offer, while the hair styles follow the body of the
 * uniform worn at the moment.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Catalogues;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Customization.Dressing;

/// <summary>
/// Chooses somebody's look from what every student has: a school uniform, a hair style, and colours for hair and eyes.
/// </summary>
public sealed partial class DressPage : Column
{
    private static readonly Color[] HairColors =
        [.. "#8A5540 #FFFFFF #5B4038 #2E2C38 #C99A6A #F4C763 #DB6E3C #C9567A #8A63C9 #4C78B8 #4FA88A".Split(' ').Select(Color.FromHex)];

    private readonly SideMenu _owner;
    private readonly Func<SchoolLook> _read;
    private readonly Action<SchoolLook> _write;
    private readonly string[] _uniforms;
    private readonly List<SampleLook> _ideas;

    /// <summary>Makes the page for whoever wears what <paramref name="read"/> tells; each change is told to <paramref name="write"/>.</summary>
    public DressPage(SideMenu owner, Func<SchoolLook> read, Action<SchoolLook> write, bool onlyGirls = false)
    {
        (_owner, _read, _write) = (owner, read, write);
        _uniforms = [.. Uniforms.Where(k => !onlyGirls || KindOf(k) == BodyKind.Girl)];
        // Needs _uniforms from the line above: ideas with a uniform that isn't on offer are left
        // out.
        _ideas = [.. ResourceContainer.Instance.Rows<SampleLook>("JSONWeapon", "jsonQuessasLookSample_QZ").Where(i => _uniforms.Contains(i.uniform))];
        Build();
        Describe();
    }

    /// <summary>Told when the player is surprised.</summary>
    public Action? Surprised { get; init; }

    private IReadOnlyList<string> Styles => HairStyles.For(KindOf(_read().Shown.Outfit));

    /// <summary>
    /// For girls anything may follow the first word, but a boy's key must have exactly two:
    /// "BOY_SHIRT" is in, "BOY_SHIRT_2" is not.
    /// </summary>
    private static IEnumerable<string> Uniforms =>
        Wardrobe.Shared.Keys.Where(static k => k.Split('_') is ["SAILOR" or "BLAZER", ..] or ["BOY", "BLAZER" or "UNIFORM" or "SHIRT"]);

    private static BodyKind KindOf(string outfit) => Wardrobe.Shared.Find(outfit)!.Kind;

    private static string Next(IReadOnlyList<string> all, string now, int step)
    {
        // Wraps at both ends: with 5 entries, a step of -1 from index 0 gives (0 - 1 + 5) % 5 = 4.
        // An entry that isn't in the list counts as index 0, so a step of 1 then leads to the
        // second.
        int at = all.ToList().IndexOf(now);
        return all[(Math.Max(0, at) + step + all.Count) % all.Count];
    }

    /// <summary>Such as "Sailor summer" for "SAILOR_SUMMER_DEFAULT_CUTB"; its number tells the variants apart.</summary>
    private static string Title(string outfit)
    {
        // Except also drops repeated words. At least one word has to remain, as the first letter
        // is read below.
        var words = outfit.Split('_').Except(["BOY", "DEFAULT", "CUTB", "CUTC", "STYLE", "STYLE2X", "2"]);
        string title = string.Join(' ', words).ToLower(CultureInfo.InvariantCulture);
        return char.ToUpperInvariant(title[0]) + title[1..];
    }

    private void StepIdea(int step)
    {
        int at = _ideas.FindIndex(IsWorn);
        // If no idea is worn, stepping forwards begins with the first and stepping backwards with
        // the last.
        var next = _ideas[at < 0 ? (step > 0 ? 0 : _ideas.Count - 1) : (at + step + _ideas.Count) % _ideas.Count];
        Change(_ => next.Look);
    }

    /// <summary>An idea is about clothes and hair; everybody keeps their skin.</summary>
    private bool IsWorn(SampleLook idea) => idea.Look == _read() with { Skin = null };

    private void StepUniform(int step) => Change(worn => worn with { Uniform = Next(_uniforms, worn.Shown.Outfit, step) });

    /// <summary>
    /// Styles looks at the uniform worn now, so only hair for that body comes up.
    /// </summary>
    private void StepHair(int step) => Change(worn => worn with { Hair = Next(Styles, worn.Shown.Hair, step) });

    /// <summary>Another look for the same body.</summary>
    public static SchoolLook Another(SchoolLook worn, Random random)
    {
        T Any<T>(IReadOnlyList<T> of) => of[random.Next(of.Count)];
        var kind = KindOf(worn.Shown.Outfit);
        // Draws from all Uniforms and not from the page's own choice, since the method is static.
        // The test for the kind still keeps a girl in girls' clothes.
        return new SchoolLook(Any([.. Uniforms.Where(u => KindOf(u) == kind)]), Any(HairStyles.For(kind)), Any(HairColors), "LENSE_" + Any([.. Dresser.Lenses.Keys]));
    }

    private void Surprise()
    {
        Change(worn => Another(worn, _owner.World.Random));
        // Comes after Change, so whoever listens already finds the new look written.
        Surprised?.Invoke();
    }

    private void Change(Func<SchoolLook, SchoolLook> change)
    {
        AudioManagerArchive.Instance.playAudioClick();
        // Has to happen before Describe, which would show the old look otherwise.
        _write(change(_read()));
        Describe();
    }

    private static string Place(IReadOnlyList<string> all, string one)
    {
        int at = all.ToList().IndexOf(one);
        // Counts from 1 for the player: index 2 of 9 reads "3 of 9". What isn't in the list gets
        // no number.
        return at < 0 ? "" : $"{at + 1} of {all.Count}";
    }

    private static void Mark(List<Button> all, int chosen)
    {
        for (int i = 0; i < all.Count; i++)
        {
            // An index of -1 fits no button and so clears the whole row.
            all[i].Selected = i == chosen;
        }
    }

    /// <summary>Shows what is worn now.</summary>
    public void Describe()
    {
        var worn = _read();
        var look = worn.Shown;
        int idea = _ideas.FindIndex(IsWorn);
        _idea.Show(idea < 0 ? "Your own look" : _ideas[idea].name, idea < 0 ? $"{_ideas.Count} ideas" : $"{idea + 1} of {_ideas.Count}");
        _uniform.Show(Title(look.Outfit), Place(_uniforms, look.Outfit));
        _hair.Show("Hair style", Place(Styles, look.Hair));
        // A colour that isn't among the samples gives -1 and marks none; the same goes for a skin
        // that isn't chosen and for an unknown lens.
        Mark(_hairColors, Array.IndexOf(HairColors, worn.HairColor));
        Mark(_skins, worn.Skin ?? -1);
        Mark(_eyes, Dresser.Lenses.Keys.ToList().IndexOf(worn.Lens.Split('_')[^1]));
    }
}
