using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

/// <summary>
/// Short hints for players, one line each in the game's texts. A heading, which begins with "#", parts the first steps, those with a gamepad, what there is at school,
/// the rest, and what only keys do.
/// </summary>
public static class Tips
{
    private static readonly Lazy<string[][]> Chapters = new(static () =>
        [.. (BuiltIn.ReadText("texts/tips.txt") ?? "").Split('#', StringSplitOptions.RemoveEmptyEntries)
            .Select(static c => c.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)[1..])]);

    /// <summary>
    /// Any of them; for new players one about the first steps. Only games about the school speak of what is there, and only keys that the player uses are
    /// named.
    /// </summary>
    public static string Next()
    {
        if (Chapters.Value is not [var start, var pad, var school, var rest, var keys])
        {
            throw new InvalidDataException("The tips need their five chapters");
        }

        bool usesPad = GameState.World.Input.UsesGamepad;
        string[] first = usesPad ? pad : start;
        bool isAboutSchool = EditionHas.SchoolTips;
        string[] known = isAboutSchool ? [.. first, .. school] : first;
        return AllStaticMemberVariable.getRandomFloatFromArray(
            SaveGame.Instance.newJSON.jsonConfig.learned.knowsTheKeys ? [.. known, .. isAboutSchool ? rest : [], .. usesPad ? [] : keys] : known);
    }
}
