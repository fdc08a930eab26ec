namespace Kobura.Game.Player;

/// <summary>One of the four buttons of a page.</summary>
/// <param name="Caption">The word by which the game knows it; empty for a button that the page leaves out.</param>
/// <param name="Text">What players read.</param>
/// <param name="Icon">Its icon in the theme.</param>
/// <param name="Tip">What it does, as a tip.</param>
/// <param name="To">The page to which it leads if nothing else answers it; null for none.</param>
public sealed record ActionChoice(string Caption, string Text, string Icon, string Tip, string? To)
{
    public static ActionChoice Parse(string line)
    {
        string[] ways = line.Split("->", StringSplitOptions.TrimEntries);
        string[] parts = [.. ways[0].Split(';', StringSplitOptions.TrimEntries), "", "", ""];
        return new ActionChoice(parts[0], parts[1], parts[2], parts[3], ways.ElementAtOrDefault(1));
    }
}
