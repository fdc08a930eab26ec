/*
 * Picks a random tip that suits the player's input device, edition and experience.
 */
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

public static class Tips
{
    /// <summary>
    /// Chapters start at "#", and [1..] drops their heading: "# Pad", "Tip A", "Tip B" gives two
    /// tips.
    /// </summary>
    private static readonly Lazy<string[][]> Chapters = new(static () =>
        [.. (BuiltIn.ReadText("texts/tips.txt") ?? "").Split('#', StringSplitOptions.RemoveEmptyEntries)
            .Select(static c => c.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)[1..])]);

    public static string Next()
    {
        // The order of the chapters matters, as they are told apart by position. A missing text
        // gives none and ends here too.
        if (Chapters.Value is not [var start, var pad, var school, var rest, var keys])
        {
            throw new InvalidDataException("The tips need their five chapters");
        }

        bool usesPad = GameState.World.Input.UsesGamepad;
        string[] first = usesPad ? pad : start;
        bool isAboutSchool = EditionHas.SchoolTips;
        string[] known = isAboutSchool ? [.. first, .. school] : first;
        // Players who know the keys also get the rest, if school tips apply, and the key tips,
        // unless they use a gamepad.
        return AllStaticMemberVariable.getRandomFloatFromArray(
            SaveGame.Instance.newJSON.jsonConfig.learned.knowsTheKeys ? [.. known, .. isAboutSchool ? rest : [], .. usesPad ? [] : keys] : known);
    }
}
