using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

// The buildings that the players of a room share.
public sealed partial class RoomsClient
{
    private readonly Dictionary<DocumentKind, SharedDocument> _documents = [];

    // One bit for each piece.
    private readonly Dictionary<DocumentKind, uint> _pieces = [];

    private readonly Dictionary<(DocumentKind Kind, long Number), Wish> _wishes = [];

    private readonly List<(DocumentKind Kind, Wish[] Wishes)> _unheard = [];

    public event Action<DocumentKind, IReadOnlyList<DocumentEntry>>? Edited;

    public event Action<DocumentKind, IReadOnlyList<DocumentEntry>, RoomRefusal>? EditRefused;

    public SharedDocument Document(DocumentKind kind) => _documents.TryGetValue(kind, out var document) ? document : _documents[kind] = new SharedDocument();

    public bool HasAll(DocumentKind kind) => _pieces.GetValueOrDefault(kind) == uint.MaxValue;

    /// <summary>The room's entries after all of the player's pending changes, including removed entries.</summary>
    public IReadOnlyDictionary<long, DocumentEntry> Expected(DocumentKind kind)
    {
        var all = Document(kind).All.ToDictionary(static e => e.Number);
        foreach (var ((_, number), wish) in _wishes.Where(w => w.Key.Kind == kind))
        {
            all[number] = wish.Now;
        }

        return all;
    }

    /// <summary>
    /// Entries of an owned kind count at once, all others when the server confirms them. Without a connection, they are sent when it is back.
    /// </summary>
    public void Edit(DocumentKind kind, IEnumerable<DocumentEntry> entries, Action<RoomRefusal>? done = null)
    {
        foreach (var some in InCalls(entries))
        {
            var wishes = Array.ConvertAll(some, entry => _wishes[(kind, entry.Number)] = new Wish(entry,
                _wishes.GetValueOrDefault((kind, entry.Number))?.Before ?? Document(kind)[entry.Number] ?? new DocumentEntry(entry.Number, 0, [])));
            if (kind.IsOwned)
            {
                Array.ForEach(wishes, w => Document(kind).Put(w.Now with { Maker = w.Before.IsGone ? Me?.Account ?? 0 : w.Before.Maker }));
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
            _unheard.Add((kind, wishes));
            return;
        }

        var undone = new List<DocumentEntry>();
        foreach (var wish in wishes)
        {
            var last = _wishes.GetValueOrDefault((kind, wish.Now.Number));
            if (last == wish)
            {
                _wishes.Remove((kind, wish.Now.Number));

                // Another player may have changed the entry after the server accepted it. That change is newer than this answer.
                if (answer != RoomRefusal.None || (wish.IsTold && !Stands(kind, wish.Before)))
                {
                    undone.Add(wish.Before);
                }
            }
            else if (answer == RoomRefusal.None && !kind.IsOwned)
            {
                last?.Before = wish.Now;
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

    private void EditAgain()
    {
        foreach (var (kind, entries) in TakeUnheard())
        {
            Edit(kind, entries, answer =>
            {
                if (answer is not (RoomRefusal.None or RoomRefusal.NotConnected))
                {
                    EditRefused?.Invoke(kind, entries, answer);
                }
            });
        }
    }

    public void Bring(LeftRoom left)
    {
        foreach (var (kind, entries) in left.TryAgain)
        {
            Edit(kind, entries);
        }
    }

    private (DocumentKind Kind, DocumentEntry[] Entries)[] TakeUnheard()
    {
        (DocumentKind Kind, DocumentEntry[] Entries)[] all =
        [
            .. _unheard.Select(u => (u.Kind, u.Wishes.Where(w => _wishes.GetValueOrDefault((u.Kind, w.Now.Number)) == w && IsWorthTelling(u.Kind, w))
                    .SelectMany(w => InPlace(u.Kind, w)).ToArray()))
                .Where(static u => u.Item2.Length > 0),
        ];
        _unheard.Clear();
        return all;
    }

    /// <summary>
    /// An owned entry must be sent even if it was built and removed again: the room may have received it just before the connection broke.
    /// </summary>
    private static bool IsWorthTelling(DocumentKind kind, Wish wish) => kind.IsOwned || !wish.Now.IsGone || !wish.Before.IsGone;

    /// <summary>Entries without owners can't be replaced, so the player's old entry is removed first.</summary>
    private DocumentEntry[] InPlace(DocumentKind kind, Wish wish) =>
        kind.IsOwned || wish.Now.IsGone || wish.Before.IsGone || wish.Before.Maker != Me?.Account ? [wish.Now] : [wish.Now with { Value = [] }, wish.Now];

    private void Refill()
    {
        foreach (var (kind, built) in _documents)
        {
            foreach (var some in InCalls(built.All))
            {
                Ask(null, nameof(IRoomsHub.Refill), kind.Name, DocumentEntry.Pack(some), false);
            }
        }

        Ask(null, nameof(IRoomsHub.Refill), DocumentKind.Things.Name, Array.Empty<byte>(), true);
    }

    private static IEnumerable<DocumentEntry[]> InCalls(IEnumerable<DocumentEntry> entries)
    {
        // Bytes that an entry needs besides its value, and most bytes of a whole entry.
        const int Overhead = 24, LargestEntry = 1024;
        DocumentEntry[] all = [.. entries];
        int total = all.Sum(static e => e.Value.Length + Overhead);
        int share = total / ((total / (RoomLimits.CallBytes - LargestEntry)) + 1);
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
            foreach (var entry in entries.Where(e => !IsWished(kind, e) && !Stands(kind, e)))
            {
                Document(kind).Put(entry);
                news.Add(entry);
            }

            return news;
        }));
        link.On<string, int, byte[]>(nameof(IRoomsClient.PieceTold), (name, piece, packed) => Hear(name, packed, (kind, entries) =>
        {
            var told = entries.ToDictionary(static e => e.Number);
            foreach (var ((_, number), wish) in _wishes.Where(w => w.Key.Kind == kind && SharedDocument.PieceOf(w.Key.Number) == piece))
            {
                if (IsWished(kind, told.GetValueOrDefault(number, wish.Now with { Value = [] })))
                {
                    told.Remove(number);
                    if (Document(kind)[number] is { } here)
                    {
                        told.Add(number, here);
                    }
                }
            }

            _pieces[kind] = _pieces.GetValueOrDefault(kind) | (1u << piece);
            return Document(kind).Take(piece, told.Values);
        }));
    }

    private bool Stands(DocumentKind kind, DocumentEntry told) => Document(kind)[told.Number] is { } here
        ? here.Maker == told.Maker && here.Value.AsSpan().SequenceEqual(told.Value)
        : told.IsGone;

    /// <summary>
    /// Notes the room's state of an entry. Returns whether the player's pending change stays visible instead, which prevents flicker.
    /// </summary>
    private bool IsWished(DocumentKind kind, DocumentEntry told)
    {
        if (!_wishes.TryGetValue((kind, told.Number), out var wish))
        {
            return false;
        }

        wish.Before = told;
        if (kind.IsOwned && told.Value.AsSpan().SequenceEqual(wish.Now.Value))
        {
            wish.IsTold = true;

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
        public DocumentEntry Now => now;

        public DocumentEntry Before { get; set; } = before;

        public bool IsTold { get; set; }
    }
}
