using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

// The buildings that the players of a room share.
public sealed partial class RoomsClient
{
    private readonly Dictionary<DocumentKind, SharedDocument> _documents = [];

    private readonly Dictionary<DocumentKind, uint> _receivedPieces = [];

    private readonly Dictionary<(DocumentKind Kind, long Number), Wish> _pendingWishes = [];

    private readonly List<(DocumentKind Kind, Wish[] Wishes)> _wishesToRepeat = [];

    public event Action<DocumentKind, IReadOnlyList<DocumentEntry>>? Edited;

    public event Action<DocumentKind, IReadOnlyList<DocumentEntry>, RoomRefusal>? RepeatedEditRefused;

    public SharedDocument Document(DocumentKind kind) => _documents.TryGetValue(kind, out var document) ? document : _documents[kind] = new SharedDocument();

    public bool HasAllPieces(DocumentKind kind) => _receivedPieces.GetValueOrDefault(kind) == uint.MaxValue;

    /// <summary>The room's entries after all of the player's pending changes, including removed entries.</summary>
    public IReadOnlyDictionary<long, DocumentEntry> ExpectedEntries(DocumentKind kind)
    {
        var all = Document(kind).All.ToDictionary(static e => e.Number);
        foreach (var ((_, number), wish) in _pendingWishes.Where(w => w.Key.Kind == kind))
        {
            all[number] = wish.WishedEntry;
        }

        return all;
    }

    /// <summary>
    /// Entries of an owned kind change the document at once, all others when the server confirms them. Without a connection, the entries are sent
    /// when it is back.
    /// </summary>
    public void Edit(DocumentKind kind, IEnumerable<DocumentEntry> entries, Action<RoomRefusal>? done = null)
    {
        foreach (var some in SplitIntoCalls(entries))
        {
            var wishes = Array.ConvertAll(some, entry => _pendingWishes[(kind, entry.Number)] = new Wish(entry,
                _pendingWishes.GetValueOrDefault((kind, entry.Number))?.RoomEntry ?? Document(kind)[entry.Number] ?? new DocumentEntry(entry.Number, 0, [])));
            if (kind.IsOwned)
            {
                Array.ForEach(wishes, w => Document(kind).Put(w.WishedEntry with { Maker = w.RoomEntry.IsGone ? Me?.Account ?? 0 : w.RoomEntry.Maker }));
            }

            Ask(answer =>
            {
                Hear(kind, wishes, answer);
                done?.Invoke(answer);
            }, nameof(IRoomsHub.Edit), kind.Name, DocumentEntry.Pack(some));
        }
    }

    private void Hear(DocumentKind kind, Wish[] wishes, RoomRefusal answer)
    {
        if (Room is null)
        {
            return;
        }

        if (answer == RoomRefusal.NotConnected)
        {
            _wishesToRepeat.Add((kind, wishes));
            return;
        }

        var undone = new List<DocumentEntry>();
        foreach (var wish in wishes)
        {
            var last = _pendingWishes.GetValueOrDefault((kind, wish.WishedEntry.Number));
            if (last == wish)
            {
                _pendingWishes.Remove((kind, wish.WishedEntry.Number));

                // Another player may have changed the entry after the server accepted this player's change. The newer entry counts.
                if (answer != RoomRefusal.None || (wish.IsConfirmed && !HasSameEntry(kind, wish.RoomEntry)))
                {
                    undone.Add(wish.RoomEntry);
                }
            }
            else if (answer == RoomRefusal.None && !kind.IsOwned)
            {
                last?.RoomEntry = wish.WishedEntry;
            }
        }

        if (undone.Count > 0)
        {
            if (kind.IsOwned)
            {
                undone.ForEach(Document(kind).Put);
            }

            if (answer is not (RoomRefusal.TooHeavy or RoomRefusal.NoWater))
            {
                Edited?.Invoke(kind, undone);
            }
        }
    }

    private void RepeatEdits()
    {
        foreach (var (kind, entries) in TakeChangesToRepeat())
        {
            Edit(kind, entries, answer =>
            {
                if (answer is not (RoomRefusal.None or RoomRefusal.NotConnected))
                {
                    RepeatedEditRefused?.Invoke(kind, entries, answer);
                }
            });
        }
    }

    public void RepeatChanges(LeftRoom left)
    {
        foreach (var (kind, entries) in left.ChangesToRepeat)
        {
            Edit(kind, entries);
        }
    }

    private (DocumentKind Kind, DocumentEntry[] Entries)[] TakeChangesToRepeat()
    {
        (DocumentKind Kind, DocumentEntry[] Entries)[] all =
        [
            .. _wishesToRepeat.Select(u => (u.Kind, u.Wishes.Where(w => _pendingWishes.GetValueOrDefault((u.Kind, w.WishedEntry.Number)) == w && MustBeSent(u.Kind, w))
                    .SelectMany(w => EntriesToSend(u.Kind, w)).ToArray()))
                .Where(static u => u.Item2.Length > 0),
        ];
        _wishesToRepeat.Clear();
        return all;
    }

    /// <summary>
    /// An owned entry must be sent even if it was built and removed again: the room may have received it just before the connection broke.
    /// </summary>
    private static bool MustBeSent(DocumentKind kind, Wish wish) => kind.IsOwned || !wish.WishedEntry.IsGone || !wish.RoomEntry.IsGone;

    /// <summary>Entries without owners can't be replaced, so the player's old entry is removed first.</summary>
    private DocumentEntry[] EntriesToSend(DocumentKind kind, Wish wish) =>
        kind.IsOwned || wish.WishedEntry.IsGone || wish.RoomEntry.IsGone || wish.RoomEntry.Maker != Me?.Account ? [wish.WishedEntry] : [wish.WishedEntry with { Value = [] }, wish.WishedEntry];

    private void RefillRoom()
    {
        foreach (var (kind, built) in _documents)
        {
            foreach (var some in SplitIntoCalls(built.All))
            {
                Ask(null, nameof(IRoomsHub.Refill), kind.Name, DocumentEntry.Pack(some), false);
            }
        }

        Ask(null, nameof(IRoomsHub.Refill), DocumentKind.Things.Name, Array.Empty<byte>(), true);
    }

    private static IEnumerable<DocumentEntry[]> SplitIntoCalls(IEnumerable<DocumentEntry> entries)
    {
        // Bytes that an entry needs besides its value, and most bytes of a whole entry.
        const int Overhead = 24, LargestEntry = 1024;
        DocumentEntry[] all = [.. entries];
        int total = all.Sum(static e => e.Value.Length + Overhead);
        int share = total / ((total / (RoomLimits.MostPayloadBytes - LargestEntry)) + 1);
        var some = new List<DocumentEntry>();
        int bytes = 0;
        foreach (var entry in all)
        {
            int more = entry.Value.Length + Overhead;
            if (bytes > share)
            {
                yield return [.. some];
                some.Clear();
                bytes = 0;
            }

            some.Add(entry);
            bytes += more;
        }

        if (some.Count > 0)
        {
            yield return [.. some];
        }
    }

    private void ListenToDocuments(RoomsLink link)
    {
        link.On<string, byte[]>(nameof(IRoomsClient.Edited), (name, packed) => Hear(name, packed, (kind, entries) =>
        {
            // The order matters, since an entry can be removed and built again in one message.
            var news = new List<DocumentEntry>();
            foreach (var entry in entries.Where(e => !IsWished(kind, e) && !HasSameEntry(kind, e)))
            {
                Document(kind).Put(entry);
                news.Add(entry);
            }

            return news;
        }));
        link.On<string, int, byte[]>(nameof(IRoomsClient.PieceTold), (name, piece, packed) => Hear(name, packed, (kind, entries) =>
        {
            var told = entries.ToDictionary(static e => e.Number);
            foreach (var ((_, number), wish) in _pendingWishes.Where(w => w.Key.Kind == kind && SharedDocument.PieceOf(w.Key.Number) == piece))
            {
                if (IsWished(kind, told.GetValueOrDefault(number, wish.WishedEntry with { Value = [] })))
                {
                    told.Remove(number);
                    if (Document(kind)[number] is { } here)
                    {
                        told.Add(number, here);
                    }
                }
            }

            _receivedPieces[kind] = _receivedPieces.GetValueOrDefault(kind) | (1u << piece);
            return Document(kind).ReplacePiece(piece, told.Values);
        }));
    }

    private bool HasSameEntry(DocumentKind kind, DocumentEntry told) => Document(kind)[told.Number] is { } here
        ? here.Maker == told.Maker && here.Value.AsSpan().SequenceEqual(told.Value)
        : told.IsGone;

    /// <summary>
    /// Notes the room's state of an entry. Returns whether the player's pending change stays visible instead, which prevents flicker.
    /// </summary>
    private bool IsWished(DocumentKind kind, DocumentEntry told)
    {
        if (!_pendingWishes.TryGetValue((kind, told.Number), out var wish))
        {
            return false;
        }

        wish.RoomEntry = told;
        if (kind.IsOwned && told.Value.AsSpan().SequenceEqual(wish.WishedEntry.Value))
        {
            wish.IsConfirmed = true;

            // The entry looks as wished, but it may belong to another player.
            Document(kind).Put(told);
        }

        return kind.IsOwned;
    }

    private void Hear(string name, byte[] packed, Func<DocumentKind, List<DocumentEntry>, IReadOnlyList<DocumentEntry>> take)
    {
        if (Room is not null && DocumentKind.Find(name) is { } kind && DocumentEntry.Read(packed, kind) is { } entries && take(kind, entries) is { Count: > 0 } news)
        {
            Edited?.Invoke(kind, news);
        }
    }

    /// <summary>A player's change that the room hasn't answered yet.</summary>
    private sealed class Wish(DocumentEntry now, DocumentEntry before)
    {
        public DocumentEntry WishedEntry => now;

        public DocumentEntry RoomEntry { get; set; } = before;

        public bool IsConfirmed { get; set; }
    }
}
