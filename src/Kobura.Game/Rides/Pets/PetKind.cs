/*
 * Lists the kinds of pet, read once from the "pet-catalogue" text table on first use, with three
 * coats for each row. Keys indexes the same records by Key, and the lookups go through these two
 * tables. Key, Template and SaveKey are derived from the kind and coat.
 */
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Rides;

/// <param name="Number">The pet's number in saved games and on the server.</param>
public sealed record PetKind(string Kind, int Coat, int Number, string Title, Color Main, Color Second, string Call)
{
    private const int FirstNumber = 640, UnusedNumber = 778, CoatCount = 3;

    private static readonly Lazy<PetKind[]> Table = new(static () =>
    [
        .. TextTable.Read("pet-catalogue").Rows.SelectMany(static (row, i) => Enumerable.Range(0, CoatCount).Select(coat =>
        {
            string[] colors = row[2 + coat].Split(' ');
            // Numbers follow from row order, so a row put in between would renumber the later
            // ones, which saved games refer to. Row 2, coat 1 gives 640 + 6 + 1 = 647; row 46,
            // coat 0 would give the unused 778, so it and those after it move up by one.
            int number = FirstNumber + (i * CoatCount) + coat;
            return new PetKind(row[0], coat, number < UnusedNumber ? number : number + 1, row[1], Color.FromHex(colors[0]), Color.FromHex(colors[1]), "animal_" + row[2 + CoatCount]);
        })),
    ]);

    private static readonly Lazy<Dictionary<string, PetKind>> Keys = new(static () => Table.Value.ToDictionary(static p => p.Key));

    public static IReadOnlyList<PetKind> All => Table.Value;

    public string Key => $"{Kind}_{(char)('A' + Coat)}";

    public string Template => "pets/" + Key;

    public string SaveKey => $"{Key}†{Number}";

    public static PetKind? Of(string key) => Keys.Value.GetValueOrDefault(key);

    public static PetKind? Numbered(string number) => Table.Value.FirstOrDefault(p => $"{p.Number}" == number);

    public static string Called(string name) => All.Any(p => p.Title == name) ? TranslationManager.Instance.Translate(name) : name;
}
