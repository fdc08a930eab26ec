using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

// What the players of the room build together.
public sealed partial class RoomsClient
{
    private readonly Dictionary<DocumentKind, SharedDocument> _documents = [];

    /// <summary>Something was built or taken away.</summary>
    public event Action<DocumentKind, IReadOnlyList<DocumentEntry>>? Edited;

    /// <summary>All that is built, as far as this game has heard of it.</summary>
    public SharedDocument Document(DocumentKind kind) => _documents.TryGetValue(kind, out var document) ? document : _documents[kind] = new SharedDocument();

    /// <summary>
    /// Builds for the whole room, or takes away. What its maker owns shows at once, and <see cref="Edited"/> undoes it if the server
    /// refuses; what is only too much for others stays here, and so does what nobody hears of. All else shows when the server tells it.
    /// </summary>
    public void Edit(DocumentKind kind, IEnumerable<DocumentEntry> entries, Action<RoomRefusal>? done = null)
    {
        foreach (var some in InCalls(entries))
        {
            var before = Array.ConvertAll(some, e => Document(kind)[e.Number] ?? e with { Value = [] });
            if (kind.IsOwned)
            {
                Put(kind, some.Zip(before, (now, old) => now with { Maker = old.IsGone ? Me?.Account ?? 0 : old.Maker }));
            }

            Ask(answer =>
            {
                if (answer != RoomRefusal.None && kind.IsOwned && Room is not null)
                {
                    Put(kind, before);
                    if (answer is not (RoomRefusal.TooHeavy or RoomRefusal.NoWater or RoomRefusal.NotConnected))
                    {
                        Edited?.Invoke(kind, before);
                    }
                }

                done?.Invoke(answer);
            }, nameof(IRoomsHub.Edit), kind.Name, DocumentEntry.Pack(some));
        }
    }

    /// <summary>As many at once as one call holds.</summary>
    private static IEnumerable<DocumentEntry[]> InCalls(IEnumerable<DocumentEntry> entries)
    {
        const int Overhead = 24;
        var some = new List<DocumentEntry>();
        int bytes = 0;
        foreach (var entry in entries)
        {
            int more = entry.Value.Length + Overhead;
            if (bytes + more > RoomLimits.CallBytes)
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

    private void Put(DocumentKind kind, IEnumerable<DocumentEntry> entries)
    {
        foreach (var entry in entries)
        {
            Document(kind).Put(entry);
        }
    }

    private void ListenToDocuments(RoomsLink link)
    {
        link.On<string, byte[]>(nameof(IRoomsClient.Edited), (name, packed) => Hear(name, packed, (document, entries) =>
        {
            entries.ForEach(document.Put);
            return entries;
        }));
        link.On<string, int, byte[]>(nameof(IRoomsClient.PieceTold), (name, piece, packed) => Hear(name, packed, (document, entries) => document.Take(piece, entries)));
    }

    private void Hear(string name, byte[] packed, Func<SharedDocument, List<DocumentEntry>, IReadOnlyList<DocumentEntry>> take)
    {
        if (Room is not null && DocumentKind.Find(name) is { } kind && DocumentEntry.Read(packed, kind) is { } entries && take(Document(kind), entries) is { Count: > 0 } news)
        {
            Edited?.Invoke(kind, news);
        }
    }
}
