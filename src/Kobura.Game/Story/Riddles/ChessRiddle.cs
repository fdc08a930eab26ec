/*
 * Reads the chess riddles from a text table once, at first use, and gives each as an immutable
 * position with its one right move.
 */
using Kobura.Protocol.Texts;

namespace Kobura.Game.Story.Riddles;

public sealed record ChessRiddle(string FromSquare, string ToSquare, IReadOnlyList<(string Square, bool IsWhite, char Kind)> Pieces, string SolvedText)
{
    private static readonly Lazy<IReadOnlyList<ChessRiddle>> Table = new(static () => [.. TextTable.Read("chess", "quests").Rows.Select(Read)]);

    public static IReadOnlyList<ChessRiddle> All => Table.Value;

    /// <summary>
    /// The piece on the target square is removed before the mover gets that square; in the other
    /// order the mover would be removed too.
    /// </summary>
    public ChessRiddle AfterMove => this with
    {
        Pieces = [.. Pieces.Where(p => p.Square != ToSquare).Select(p => p.Square == FromSquare ? p with { Square = ToSquare } : p)],
    };

    private static ChessRiddle Read(TextLine row)
    {
        string[] move = row[0].Split(' ');
        return new(move[0], move[1], [.. Side(row[1], true), .. Side(row[2], false)], row[3]);
    }

    /// <summary>
    /// Splits a piece such as qH5 into the kind q and the square H5.
    /// </summary>
    private static IEnumerable<(string Square, bool IsWhite, char Kind)> Side(string pieces, bool isWhite) =>
        pieces.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(p => (p[1..], isWhite, p[0]));
}
