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

    /// <summary>Builds for the whole room, or takes away. Who owns what they build hears only refusals; all else comes back by <see cref="Edited"/>.</summary>
    public void Edit(DocumentKind kind, IEnumerable<DocumentEntry> entries, Action<RoomRefusal>? done = null)
    {
        const int Overhead = 20;
        foreach (var some in entries.Chunk(RoomLimits.CallBytes / (kind.EntryBytes + Overhead)))
        {
            if (kind.IsOwned)
            {
                Array.ForEach(some, e => Document(kind).Put(e with { Maker = Document(kind)[e.Number]?.Maker ?? Me?.Account ?? 0 }));
            }

            Ask(done, nameof(IRoomsHub.Edit), kind.Name, DocumentEntry.Pack(some));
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
