/*
 * Applies the saved drawing style and outline width to the materials of the avatar's body, hair
 * and clothes. The settings rows only write the configuration; OnFrame compares it and the present
 * materials with what was applied last, and sets the materials only after a change. Each style is
 * worked out from the recorded original values, so switching back and forth loses nothing.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>Other players don't see the chosen style.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class DrawingStyle : Component
{
    private const float LeastGlossShare = 0.45f;

    private const float CheckSeconds = 0.25f;

    /// <summary>Numbers of the styles in saved games.</summary>
    private const int Toon = 5, Shiny = 1, Unlit = 7;

    /// <summary>
    /// The settings page works with the position in this array, saved games with the number. The
    /// order may change, the numbers may not.
    /// </summary>
    private static readonly (string Title, int Number)[] Styles =
        [("With outline", JSONConfig.ToonWithOutline), ("Without outline", Toon), ("Shiny", Shiny), ("Flat, the fastest", Unlit)];

    [Listed(Order = 90)]
    private static readonly SettingsRows Rows = new("Picture", static page =>
    {
        page.AddHeading("Your avatar");
        page.AddChoice("Drawing style", Titles, Chosen, Choose);
        page.AddSlider(
            "Width of the outline", (2f, 30f, 1f), Config.OUTLINE_VALUE, static v => $"{v:0}", v => page.Keeper.Change(c => c.OUTLINE_VALUE = (int)v));
    });

    private Dictionary<Material, (float Outline, float Gloss, Shading Shading)> _originals = [];
    private (int Style, int Width) _applied = (-1, 0);
    /// <summary>
    /// Starts full, so the first frame already checks.
    /// </summary>
    private float _secondsSinceCheck = CheckSeconds;

    public static IReadOnlyList<string> Titles => [.. Styles.Select(static s => s.Title)];

    /// <summary>
    /// A number that isn't in the table gives -1 from FindIndex, which becomes 0, the first style.
    /// </summary>
    public static int Chosen => Math.Max(0, Array.FindIndex(Styles, static s => s.Number == Config.SHADER));

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    public static void Choose(int style)
    {
        Config.SHADER = Styles[style].Number;
        SaveGame.Instance.autoSaveReturn();
    }

    protected override void OnFrame(float seconds)
    {
        _secondsSinceCheck += seconds;
        // Without a Person the time isn't reset, so the check is tried again in each frame until
        // there is one.
        if (_secondsSinceCheck < CheckSeconds || Object.Get<Person>() is not { } person)
        {
            return;
        }

        _secondsSinceCheck = 0f;
        var worn = Object.AllBelow<WornPiece>().SelectMany(static p => p.Object.AllBelow<MeshRenderer>()).Where(static r => r.Mesh is not null);
        var hair = Object.AllBelow<HairPiece>().Select(static h => h.Material);
        Material[] materials = [.. person.Body.Materials.Concat(hair).Concat(worn.SelectMany(static r => r.Materials)).Distinct()];
        int style = Styles[Chosen].Number;
        var wanted = (style, Config.OUTLINE_VALUE);
        // The materials are distinct, so an equal count with each one known means the same set.
        if (_applied == wanted && materials.Length == _originals.Count && materials.All(_originals.ContainsKey))
        {
            return;
        }

        _applied = wanted;
        // Known materials keep their recorded values; reading them again would take styled values
        // for originals. Materials no longer worn drop out.
        _originals = materials.ToDictionary(static m => m, m => _originals.TryGetValue(m, out var usual) ? usual : (m.Outline, m.Gloss, m.Shading));
        foreach (var (material, usual) in _originals)
        {
            material.Outline = style == JSONConfig.ToonWithOutline ? usual.Outline * Config.OUTLINE_VALUE / JSONConfig.UsualOutline : 0f;
            // Raises gloss but doesn't lower it: 0.2 becomes 0.45, while 0.6 stays. Skin, face and
            // mouth keep their own.
            material.Gloss = style == Shiny && material.Name is not ("SKIN" or "FACE" or "MOUTH") ? Math.Max(LeastGlossShare, usual.Gloss) : usual.Gloss;
            material.Shading = style == Unlit ? Shading.Unlit : usual.Shading;
        }
    }
}
