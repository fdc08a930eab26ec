/*
 * Reads the plan of a ruin and works out where its pieces stand. Each line has a number, the open
 * sides and, after the first line, a side and the number of a piece already placed. Read adds
 * NeighbourOffset to that piece's place, so the order of lines matters.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Builder;

/// <param name="Place">Middle of the piece, relative to that of the first piece.</param>
public sealed record RuinPiece(ThingKind Kind, Vector3 Place, int Number)
{
    public const float SideMetres = 7f;

    /// <summary>
    /// The index is the side number of NeighbourOffset and of the flags in RuinModel.Draw, so the
    /// orders must agree.
    /// </summary>
    private static readonly string[] Sides = ["top", "right", "bottom", "left"];

    public static IReadOnlyList<RuinPiece> Read(TextBlock plan, Action<string>? fault = null)
    {
        var placed = new Dictionary<string, RuinPiece>();
        foreach (var line in plan.Lines)
        {
            string[] parts = line.Value.Split(';', StringSplitOptions.TrimEntries);
            var kind = ThingKind.Find("VW_MAP_DUNGEON_" + parts[0].Replace(' ', '_')) ?? throw line.Fault("no such piece is in the catalogue");
            int number = int.Parse(line.Field, CultureInfo.InvariantCulture);
            if (placed.Count == 0)
            {
                placed[line.Field] = new RuinPiece(kind, Vector3.Zero, number);
            }
            else if (parts.Length == 3 && placed.TryGetValue(parts[2], out var beside))
            {
                // "top" of a piece at (7, 0, 0) gives (7, 0, 7). An unknown side has index -1, for
                // which NeighbourOffset throws.
                placed[line.Field] = new RuinPiece(kind, beside.Place + NeighbourOffset(Array.IndexOf(Sides, parts[1])), number);
            }
            else
            {
                // The piece is left out and reading goes on, so pieces that lean on it are left
                // out as well.
                fault?.Invoke($"item.appliedToId not found: {parts[^1]}");
            }
        }

        return [.. placed.Values];
    }

    public static Vector3 NeighbourOffset(int side) =>
        side switch
        {
            0 => Vector3.UnitZ,
            1 => Vector3.UnitX,
            2 => -Vector3.UnitZ,
            3 => -Vector3.UnitX,
            _ => throw new ArgumentOutOfRangeException(nameof(side)),
        } * SideMetres;
}
