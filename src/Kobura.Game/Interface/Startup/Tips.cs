using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>Short hints for players, one line each in the game's texts.</summary>
public static class Tips
{
    private static readonly Lazy<string[]> Lines = new(static () =>
        [.. (BuiltIn.ReadText("texts/tips.txt") ?? "").Split('\n').Select(static l => l.Trim()).Where(static l => l.Length > 0)]);

    /// <summary>Any of them; empty if there are none.</summary>
    public static string Next() => Lines.Value.Length == 0 ? "" : AllStaticMemberVariable.getRandomFloatFromArray(Lines.Value);
}
