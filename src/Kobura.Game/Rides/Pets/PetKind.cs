using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Rides;

/// <summary>A pet to choose or to hatch, in one of its three coats.</summary>
/// <param name="Kind">Such as "BEE".</param>
/// <param name="Coat">From 0 to 2.</param>
/// <param name="Number">By which saved games and the server know it.</param>
/// <param name="Title">What players read.</param>
/// <param name="Call">The sound that it makes now and then.</param>
public sealed record PetKind(string Kind, int Coat, int Number, string Title, Color Main, Color Second, string Call)
{
    /// <summary>Number of the first pet, a number that is skipped, and coats of each kind.</summary>
    private const int First = 640, Unused = 778, Coats = 3;

    private static readonly Lazy<PetKind[]> Table = new(static () =>
    [
        .. TextTable.Read("pet-catalogue").Rows.SelectMany(static (row, i) => Enumerable.Range(0, Coats).Select(coat =>
        {
            string[] colors = row[2 + coat].Split(' ');
            int number = First + (i * Coats) + coat;
            return new PetKind(row[0], coat, number < Unused ? number : number + 1, row[1], Color.FromHex(colors[0]), Color.FromHex(colors[1]), "animal_" + row[2 + Coats]);
        })),
    ]);

    private static readonly Lazy<Dictionary<string, PetKind>> Keys = new(static () => Table.Value.ToDictionary(static p => p.Key));

    public static IReadOnlyList<PetKind> All => Table.Value;

    /// <summary>Such as "BEE_A".</summary>
    public string Key => $"{Kind}_{(char)('A' + Coat)}";

    public string Template => "pets/" + Key;

    /// <summary>The form in which saved games have it.</summary>
    public string Saved => $"{Key}†{Number}";

    public static PetKind? Of(string key) => Keys.Value.GetValueOrDefault(key);

    public static PetKind? Numbered(string number) => Table.Value.FirstOrDefault(p => $"{p.Number}" == number);

    /// <summary>What players read for the name of a pet. Until it gets its own it is called by its kind, in their language.</summary>
    public static string Called(string name) => All.Any(p => p.Title == name) ? TranslationManager.Instance.Say(name) : name;
}
