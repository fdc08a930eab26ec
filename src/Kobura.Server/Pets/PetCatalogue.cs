/*
 * Draws pets for eggs and turns kind and coat into one number and back. The number follows from
 * the row in the table and is stored with each pet, so new kinds may only be added at the end.
 */
using Kobura.Protocol.Texts;

namespace Kobura.Server.Pets;

/// <summary>The pets that can hatch, from a table that game and server share.</summary>
internal static class PetCatalogue
{
    private const int FirstNumber = 640, UnusedNumber = 778, CoatsPerKind = 3;

    private const int KindsPerEggType = 5;

    private static readonly (string Key, string Title)[] Kinds = [.. TextTable.Read("pet-catalogue").Rows.Select(static r => (r[0], r[1]))];

    /// <summary>
    /// Rounds up, so that 12 kinds make 3 types, the last with only 2 kinds.
    /// </summary>
    public static int EggTypes => (Kinds.Length + KindsPerEggType - 1) / KindsPerEggType;

    public static (string Key, string Title, int Number) Draw(int eggType, Func<int, int> dice)
    {
        // Where the last type has fewer kinds, draws past the end give the last kind, which so
        // comes more often.
        int kind = Math.Min(((eggType - 1) * KindsPerEggType) + dice(KindsPerEggType), Kinds.Length - 1);
        int coat = dice(CoatsPerKind);
        int number = FirstNumber + (kind * CoatsPerKind) + coat;
        // Kind 46 with coat 0 would be 640 + 138 = 778, so it and all after it move up by one.
        // KindKeyOf takes that back.
        return ($"{Kinds[kind].Key}_{(char)('A' + coat)}", Kinds[kind].Title, number < UnusedNumber ? number : number + 1);
    }

    /// <summary>
    /// A number outside the table gives the first or last kind instead of an exception.
    /// </summary>
    public static string KindKeyOf(int number) => Kinds[Math.Clamp(((number > UnusedNumber ? number - 1 : number) - FirstNumber) / CoatsPerKind, 0, Kinds.Length - 1)].Key;
}
