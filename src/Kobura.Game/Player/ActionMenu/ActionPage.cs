using System.Globalization;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <param name="Key">The page's entry in the table: the mode word, with a suffix if the mode has several pages.</param>
/// <param name="Word">The mode word without a suffix, or a more specific name from <see cref="For"/>.</param>
public sealed record ActionPage(string Key, string Word, string Title, string Icon, bool ClosesList, IReadOnlyList<ActionChoice> Choices)
{
    private static readonly Lazy<Dictionary<string, ActionPage>> Table = new(static () =>
        TextTable.Read("action-menu").Blocks.Select(Parse).ToDictionary(static p => p.Key));

    public static IEnumerable<ActionPage> All => Table.Value.Values;

    /// <summary>The names by which methods answer the page's buttons, the most specific first.</summary>
    public IReadOnlyList<string> AnsweredAs { get; init; } = [Key, Word];

    /// <summary>0 for a page outside the list of all pages.</summary>
    public int ListPosition { get; private init; }

    /// <summary>Empty for all editions.</summary>
    private string[] Editions { get; init; } = [];

    public bool IsInEdition => Editions.Length == 0 || Editions.Contains(AllStaticMemberVariable.GAME.ToString());

    public ActionChoice this[string button] => Choices[button[1] - '1'];

    public static ActionPage? Of(string key) => Table.Value.GetValueOrDefault(key);

    public ActionPage For(string word) => this with { Word = word, AnsweredAs = [word, Key] };

    private static ActionPage Parse(TextBlock entry)
    {
        ActionChoice[] choices = [.. ActionMenu.PageButtons.Select(b => ActionChoice.Parse(entry[b]))];
        string icon = entry["icon"] is { Length: > 0 } own ? own : choices.First(static c => c.Icon is not ("" or "next" or "back")).Icon;
        return new ActionPage(entry.Name, entry.Name.Split('/')[0], entry["title"], icon, entry["closes"] == "list", choices)
        {
            ListPosition = entry["listed"] is { Length: > 0 } place ? int.Parse(place, CultureInfo.InvariantCulture) : 0,
            Editions = entry["editions"].Split(' ', StringSplitOptions.RemoveEmptyEntries),
        };
    }
}
