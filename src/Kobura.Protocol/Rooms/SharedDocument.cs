/*
 * Spreads entries over 32 dictionaries by their number, so that one piece can be packed or
 * replaced without touching the others. All changes go through Put, also those of ReplacePiece,
 * because Put keeps Count, the counts by maker and the packed pieces in step with the entries.
 */
namespace Kobura.Protocol.Rooms;

/// <summary>
/// The buildings of a room, kept by the server and copied by each game. Latecomers get them piece by piece, so that other players needn't wait.
/// </summary>
public sealed class SharedDocument
{
    public const int PieceCount = 32;

    private readonly Dictionary<long, int> _countsByMaker = [];
    private readonly Dictionary<long, DocumentEntry>[] _pieces = [.. Enumerable.Range(0, PieceCount).Select(static _ => new Dictionary<long, DocumentEntry>())];

    /// <summary>
    /// Null means that the piece must be packed anew. Pack hands out the kept array itself, so
    /// callers mustn't write to it.
    /// </summary>
    private readonly byte[]?[] _packedPieces = new byte[]?[PieceCount];

    public int Count { get; private set; }

    public IEnumerable<DocumentEntry> All => _pieces.SelectMany(static p => p.Values);

    public DocumentEntry? this[long number] => _pieces[PieceOf(number)].TryGetValue(number, out var entry) ? entry : null;

    public IEnumerable<DocumentEntry> EntriesIn(int piece) => _pieces[piece].Values;

    public int CountOf(long maker) => _countsByMaker.GetValueOrDefault(maker);

    public void Put(DocumentEntry entry)
    {
        int number = PieceOf(entry.Number);
        var piece = _pieces[number];
        // Taking off the piece's old size here and adding its new size below covers adding,
        // replacing and removing alike.
        Count -= piece.Count;
        if (piece.TryGetValue(entry.Number, out var old))
        {
            // The new entry may have another maker, so the old one's count goes down first.
            _countsByMaker[old.Maker]--;
        }

        if (entry.IsGone)
        {
            piece.Remove(entry.Number);
        }
        else
        {
            piece[entry.Number] = entry;
            _countsByMaker[entry.Maker] = CountOf(entry.Maker) + 1;
        }

        Count += piece.Count;
        _packedPieces[number] = null;
    }

    public byte[] Pack(int piece) => _packedPieces[piece] ??= DocumentEntry.Pack(_pieces[piece].Values);

    public IReadOnlyList<DocumentEntry> ReplacePiece(int piece, IReadOnlyCollection<DocumentEntry> entries)
    {
        var numbers = entries.Select(static e => e.Number).ToHashSet();
        // Removals come first, then new or different entries. If the piece holds 1 and 33, and the
        // entries are an unchanged 33 and a new 65, the result is a removal of 1 and the entry 65.
        // A change of maker alone doesn't count. The array is complete before Put alters the
        // dictionary that the query reads.
        DocumentEntry[] news =
        [
            .. _pieces[piece].Keys.Where(n => !numbers.Contains(n)).Select(static n => new DocumentEntry(n, 0, [])),
            .. entries.Where(e => PieceOf(e.Number) == piece && !(this[e.Number] is { } old && old.Value.AsSpan().SequenceEqual(e.Value))),
        ];
        Array.ForEach(news, Put);
        return news;
    }

    /// <summary>
    /// The unsigned cast keeps negative numbers in range: -1 gives piece 31, not -1.
    /// </summary>
    public static int PieceOf(long number) => (int)((ulong)number % PieceCount);
}
