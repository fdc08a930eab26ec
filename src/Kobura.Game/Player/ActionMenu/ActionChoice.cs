namespace Kobura.Game.Player;

/// <param name="Caption">Empty for a button that the page leaves out.</param>
/// <param name="To">The page to which the button leads if no method answers it; null for none.</param>
public sealed record ActionChoice(string Caption, string Text, string Icon, string Tip, string? To)
{
    public static ActionChoice Parse(string line)
    {
        string[] ways = line.Split("->", StringSplitOptions.TrimEntries);
        string[] parts = [.. ways[0].Split(';', StringSplitOptions.TrimEntries), "", "", ""];
        return new ActionChoice(parts[0], parts[1], parts[2], parts[3], ways.ElementAtOrDefault(1));
    }
}
