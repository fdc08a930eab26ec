using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

/// <summary>Short hints for players, one line each in the game's texts. A heading, which begins with "#", parts the first steps, those at school and the rest.</summary>
public static class Tips
{
    private static readonly Lazy<string[][]> Chapters = new(static () =>
        [.. (BuiltIn.ReadText("texts/tips.txt") ?? "").Split('#', StringSplitOptions.RemoveEmptyEntries)
            .Select(static c => c.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)[1..])]);

    /// <summary>Any of them; for who is new, one about the first steps. Only games about the school speak of its quests.</summary>
    public static string Next()
    {
        string[][] chapters = Chapters.Value;
        string[] first = AllStaticMemberVariable.BUILD_QEV || AllStaticMemberVariable.BUILD_VW_or_YH ? chapters[0] : [.. chapters[0], .. chapters[1]];
        return AllStaticMemberVariable.getRandomFloatFromArray(
            SaveGame.Instance.newJSON.jsonConfig.learned.knowsTheKeys ? [.. first, .. chapters.Skip(2).SelectMany(static c => c)] : first);
    }
}
