namespace Kobura.Protocol.Rooms;

/// <summary>
/// What the players of a room have built, as the server keeps it and each game copies it. Latecomers get it piece by piece, so that others needn't wait.
/// </summary>
public sealed class SharedDocument
{
    /// <summary>Parts into which a document is split for latecomers.</summary>
    public const int Pieces = 32;

    private readonly Dictionary<long, int> _ofMaker = [];
    private readonly Dictionary<long, DocumentEntry>[] _pieces = [.. Enumerable.Range(0, Pieces).Select(static _ => new Dictionary<long, DocumentEntry>())];

    // Cached, as many latecomers may need the same piece.
    private readonly byte[]?[] _packed = new byte[]?[Pieces];

    public int Count { get; private set; }

    public IEnumerable<DocumentEntry> All => _pieces.SelectMany(static p => p.Values);

    public DocumentEntry? this[long number] => _pieces[PieceOf(number)].TryGetValue(number, out var entry) ? entry : null;

    public IEnumerable<DocumentEntry> In(int piece) => _pieces[piece].Values;

    /// <summary>How many entries somebody has made.</summary>
    public int CountOf(long maker) => _ofMaker.GetValueOrDefault(maker);

    /// <summary>Puts an entry in the place of the one with its number, or takes that one away.</summary>
    public void Put(DocumentEntry entry)
    {
        int number = PieceOf(entry.Number);
        var piece = _pieces[number];
        Count -= piece.Count;
        if (piece.TryGetValue(entry.Number, out var old))
        {
            _ofMaker[old.Maker]--;
        }

        if (entry.IsGone)
        {
            piece.Remove(entry.Number);
        }
        else
        {
            piece[entry.Number] = entry;
            _ofMaker[entry.Maker] = CountOf(entry.Maker) + 1;
        }

        Count += piece.Count;
        _packed[number] = null;
    }

    public byte[] Pack(int piece) => _packed[piece] ??= DocumentEntry.Pack(_pieces[piece].Values);

    /// <summary>Takes over a whole piece, and tells what is new in it, what is gone included.</summary>
    public IReadOnlyList<DocumentEntry> Take(int piece, IReadOnlyCollection<DocumentEntry> entries)
    {
        var numbers = entries.Select(static e => e.Number).ToHashSet();
        DocumentEntry[] news =
        [
            .. _pieces[piece].Keys.Where(n => !numbers.Contains(n)).Select(static n => new DocumentEntry(n, 0, [])),
            .. entries.Where(e => PieceOf(e.Number) == piece && !(this[e.Number] is { } old && old.Value.AsSpan().SequenceEqual(e.Value))),
        ];
        Array.ForEach(news, Put);
        return news;
    }

    /// <summary>The piece in which that number stands.</summary>
    public static int PieceOf(long number) => (int)((ulong)number % Pieces);
}
