using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>Short hints for players, one line each in the game's texts. A heading, which begins with "#", parts the first steps from the rest.</summary>
public static class Tips
{
    private static readonly Lazy<string[][]> Chapters = new(static () =>
        [.. (BuiltIn.ReadText("texts/tips.txt") ?? "").Split('#', StringSplitOptions.RemoveEmptyEntries)
            .Select(static c => c.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)[1..])]);

    /// <summary>Any of them; for who is new, one about walking and talking.</summary>
    public static string Next()
    {
        string[][] chapters = Chapters.Value;
        return AllStaticMemberVariable.getRandomFloatFromArray(
            SaveGame.Instance.newJSON.jsonConfig.knowsTheKeys ? [.. chapters.SelectMany(static c => c)] : chapters[0]);
    }
}
