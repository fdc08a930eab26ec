using Kobura.Protocol.Texts;

namespace Kobura.Server.Pets;

/// <summary>The pets that can hatch, from a table that game and server share.</summary>
internal static class PetCatalogue
{
    private const int First = 640, Unused = 778, Coats = 3;

    private const int InOneEgg = 5;

    private static readonly (string Key, string Title)[] Kinds = [.. TextTable.Read("pet-catalogue").Rows.Select(static r => (r[0], r[1]))];

    public static int EggTypes => (Kinds.Length + InOneEgg - 1) / InOneEgg;

    public static (string Key, string Title, int Number) Draw(int eggType, Func<int, int> dice)
    {
        int kind = Math.Min(((eggType - 1) * InOneEgg) + dice(InOneEgg), Kinds.Length - 1);
        int coat = dice(Coats);
        int number = First + (kind * Coats) + coat;
        return ($"{Kinds[kind].Key}_{(char)('A' + coat)}", Kinds[kind].Title, number < Unused ? number : number + 1);
    }

    public static string KindOf(int number) => Kinds[Math.Clamp(((number > Unused ? number - 1 : number) - First) / Coats, 0, Kinds.Length - 1)].Key;
}
