using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

// What the players build together.
public sealed partial class Room
{
    /// <summary>Entries that one places by hand at once.</summary>
    private const int Few = 20;

    /// <summary>So many of them can fill a document; who rules may do so alone, for they bring a whole ground along.</summary>
    private const int Guests = 4;

    private readonly Dictionary<DocumentKind, SharedDocument> _documents = [];

    /// <summary>Builds and takes away whatever of it the asker may, and tells the others.</summary>
    public RoomRefusal Edit(Visitor who, string? document, byte[]? entries) => As(who, member =>
    {
        if (DocumentKind.Find(document) is not { } kind || DocumentEntry.Read(entries, kind) is not { } wanted)
        {
            return RoomRefusal.Malformed;
        }

        if (who.MayNotBuild)
        {
            return RoomRefusal.Banned;
        }

        if (_properties[RoomKeys.NoBuilding] is true && !MayRule(member))
        {
            return RoomRefusal.NotMaster;
        }

        if (!_documents.TryGetValue(kind, out var built))
        {
            _documents[kind] = built = new SharedDocument();
        }

        // Who rules may bring a whole ground at once.
        var guard = wanted.Count > Few && MayRule(member) ? null : _guards.Of(kind.Name);
        var done = new List<DocumentEntry>();
        var refusal = RoomRefusal.None;
        foreach (var entry in wanted)
        {
            var old = built[entry.Number];
            if (old is null && entry.IsGone && kind.IsOwned)
            {
                continue;
            }

            if (!(kind.IsOwned ? old is null || old.Value.Maker == member.Account || MayRule(member) : old is null != entry.IsGone))
            {
                refusal = RoomRefusal.NotYours;
            }
            else if (old is null && (built.Count >= kind.Most || (!MayRule(member) && built.CountOf(member.Account) >= kind.Most / Guests)))
            {
                refusal = RoomRefusal.TooMuch;
            }
            else if (!entry.IsGone && (guard?.Weigh(member, entry, old is null, _members.Count, Now) ?? RoomRefusal.None) is not RoomRefusal.None and var tooMuch)
            {
                refusal = tooMuch;
            }
            else
            {
                done.Add(entry with { Maker = old?.Maker ?? member.Account });
                built.Put(done[^1]);
            }
        }

        if (done.Count > 0)
        {
            byte[] news = DocumentEntry.Pack(done);

            // Where the first one wins, who asked has to hear who that was.
            TellAll(c => c.Edited(kind.Name, news), but: kind.IsOwned ? member : null);
        }

        return refusal;
    });

    private void TellFromStart(Member member)
    {
        member.Unread.Clear();
        foreach (var kind in _documents.Keys)
        {
            for (int piece = 0; piece < SharedDocument.Pieces; piece++)
            {
                member.Unread.Enqueue((kind, piece));
            }
        }
    }

    private void TellPieces()
    {
        foreach (var member in _members.Values)
        {
            if (member.Visitor is { } visitor && member.Unread.TryDequeue(out var next))
            {
                byte[] piece = _documents[next.Document].Pack(next.Piece);
                visitor.Tell(c => c.PieceTold(next.Document.Name, next.Piece, piece));
            }
        }
    }
}
