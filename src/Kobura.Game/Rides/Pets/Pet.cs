using Kobura.Protocol.Pets;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Rides;

/// <summary>A pet that goes along with a player.</summary>
/// <param name="Kind">Its template without "pets/" before it.</param>
/// <param name="Name">What its player calls it; may be empty.</param>
/// <param name="Size">5 is natural, 10 twice as large.</param>
public readonly record struct Pet(string Kind, string Name, int Size)
{
    private static readonly Lazy<Dictionary<string, string>> Bought = new(static () => TextTable.Read("pets").Rows.Skip(1).ToDictionary(static r => r[0], static r => r[1]));

    public string Template => "pets/" + Kind;

    /// <summary>How many times its natural size it has.</summary>
    public float Scale => Size / (float)PetRules.Natural;

    /// <summary>Whether kind, name and size are valid. Those of other players may not be.</summary>
    public bool IsReal => Size is >= PetRules.Smallest and <= PetRules.Largest
        && Name is { Length: <= PetRules.LongestName } && (PetKind.Of(Kind) is not null || Bought.Value.ContainsKey(Kind));

    /// <summary>The name of a pet that can be bought.</summary>
    public static string NameOf(string bought) => Bought.Value.GetValueOrDefault(bought, "");
}
