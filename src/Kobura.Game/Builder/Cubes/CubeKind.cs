/*
 * Describes the kinds of cubes and how a kind and its turn share one byte: the lowest KindBits
 * bits hold the number, the bits above it the quarter turns. The kinds come from the table
 * "cubes", read once on first use into an array that Of indexes by number.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Building;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Builder;

/// <param name="Number">Number in saved lands.</param>
/// <param name="Front">The side that shows the cube's direction; null if all sides are alike.</param>
public sealed record CubeKind(byte Number, string Text, CubeFace Top, CubeFace Side, CubeFace? Front)
{
    private const int KindBits = BuildingLimits.CubeKindBits;

    private static readonly Lazy<CubeKind?[]> ByNumber = new(static () =>
    {
        // Numbers without a row stay null, which All skips. If two rows have the same number, the
        // later one wins.
        var all = new CubeKind?[1 << KindBits];
        foreach (var line in TextTable.Read("cubes").Rows)
        {
            var kind = Read(line);
            all[kind.Number] = kind;
        }

        return all;
    });

    public static IEnumerable<CubeKind> All => ByNumber.Value.OfType<CubeKind>();

    /// <summary>Null for 0 and for unknown kinds.</summary>
    public static CubeKind? Of(byte cube) => cube >> (KindBits + 2) == 0 ? ByNumber.Value[cube & ((1 << KindBits) - 1)] : null;

    public static int TurnOf(byte cube) => cube >> KindBits;

    /// <summary>
    /// Takes 0 to 3; more would run past the two turn bits. With five kind bits, kind 3 turned
    /// twice is 3 + 64 = 67. Kinds without a front ignore the turn, so equal cubes have equal
    /// bytes.
    /// </summary>
    public byte Turned(int quarters) => Front is null ? Number : (byte)(Number | (quarters << KindBits));

    private static CubeKind Read(TextLine line)
    {
        string[] parts = line.Value.Split(';', StringSplitOptions.TrimEntries);
        if (parts.Length is < 2 or > 4 || !byte.TryParse(line.Field, NumberStyles.None, CultureInfo.InvariantCulture, out byte number) || number is 0 or >= 1 << KindBits)
        {
            throw line.Fault("needs a number below 32, a text and one to three looks");
        }

        // A look is first sought among the patterns and otherwise read as a hex colour.
        CubeFace[] faces = [.. parts[1..].Select(static p => Pattern.Find(p) is { } pattern ? new CubeFace(Color.White, pattern) : new CubeFace(Color.FromHex(p), null))];
        // One look covers all sides, a second is for the sides, a third gives the front and
        // thereby makes the kind turnable.
        return new CubeKind(number, parts[0], faces[0], faces[Math.Min(1, faces.Length - 1)], faces.ElementAtOrDefault(2));
    }
}
