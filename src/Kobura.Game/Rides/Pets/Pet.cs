using Kobura.Protocol.Pets;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Rides;

/// <param name="Kind">The pet's template without "pets/" at the start.</param>
/// <param name="Name">The name that the player has chosen; may be empty.</param>
/// <param name="Size">The pet's size: 5 is natural, and 10 is twice as large.</param>
public readonly record struct Pet(string Kind, string Name, int Size)
{
    private static readonly Lazy<Dictionary<string, string>> Bought = new(static () => TextTable.Read("pets").Rows.Skip(1).ToDictionary(static r => r[0], static r => r[1]));

    public string Template => "pets/" + Kind;

    public float Scale => Size / (float)PetRules.UsualSize;

    /// <summary>False for invalid data from other players.</summary>
    public bool IsReal => Size is >= PetRules.LeastSize and <= PetRules.MostSize
        && Name is { Length: <= PetRules.MostNameLetters } && (PetKind.Of(Kind) is not null || Bought.Value.ContainsKey(Kind));

    public static string NameOf(string bought) => Bought.Value.GetValueOrDefault(bought, "");
}
