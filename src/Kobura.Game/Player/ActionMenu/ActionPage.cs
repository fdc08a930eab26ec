using System.Globalization;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>What the action menu shows at a time: a mode with its four buttons.</summary>
/// <param name="Key">Its entry in the table: the mode word, with a variant behind it where one mode has several pages.</param>
/// <param name="Word">The mode word that other parts of the game know.</param>
/// <param name="Title">What players read over the buttons.</param>
/// <param name="Icon">Its icon in the list of all pages.</param>
/// <param name="ClosesList">True if an open list closes when the page comes.</param>
/// <param name="Choices">The buttons V1 to V4.</param>
public sealed record ActionPage(string Key, string Word, string Title, string Icon, bool ClosesList, IReadOnlyList<ActionChoice> Choices)
{
    private static readonly Lazy<Dictionary<string, ActionPage>> Table = new(static () =>
        TextTable.Read("action-menu").Blocks.Select(Parse).ToDictionary(static p => p.Key));

    public static IEnumerable<ActionPage> All => Table.Value.Values;

    /// <summary>The names under which its buttons are answered, the most particular first.</summary>
    public IReadOnlyList<string> AnsweredAs { get; init; } = [Key, Word];

    /// <summary>Its place in the list of all pages; 0 if it isn't there.</summary>
    public int Listed { get; private init; }

    /// <summary>The editions that have it; empty for all.</summary>
    private string[] Editions { get; init; } = [];

    /// <summary>This edition has it.</summary>
    public bool IsHere => Editions.Length == 0 || Editions.Contains(AllStaticMemberVariable.GAME.ToString());

    /// <summary>One of its buttons.</summary>
    public ActionChoice this[string button] => Choices[button[1] - '1'];

    /// <summary>The page with that key, or null.</summary>
    public static ActionPage? Of(string key) => Table.Value.GetValueOrDefault(key);

    /// <summary>The same page for another mode word.</summary>
    public ActionPage For(string word) => this with { Word = word, AnsweredAs = [word, Key] };

    private static ActionPage Parse(TextBlock entry)
    {
        ActionChoice[] choices = [.. ActionMenu.Buttons.Select(b => ActionChoice.Parse(entry[b]))];
        string icon = entry["icon"] is { Length: > 0 } own ? own : choices.First(static c => c.Icon is not ("" or "next" or "back")).Icon;
        return new ActionPage(entry.Name, entry.Name.Split('/')[0], entry["title"], icon, entry["closes"] == "list", choices)
        {
            Listed = entry["listed"] is { Length: > 0 } place ? int.Parse(place, CultureInfo.InvariantCulture) : 0,
            Editions = entry["editions"].Split(' ', StringSplitOptions.RemoveEmptyEntries),
        };
    }
}
