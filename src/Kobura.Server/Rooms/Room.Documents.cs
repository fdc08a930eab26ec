/*
 * Applies building edits to one shared document per kind and sends the documents to players. Edit
 * checks the sender, then passes the entries to EditOwned, which applies all or none, or to
 * EditShared, which takes them one by one. Both store through Put, which keeps _buildingWeight in
 * step with the documents, and Edit tells players what was stored. Whole documents go out
 * separately: QueueAllPieces fills a member's queue and SendPieces empties it step by step, but
 * not while a restore is awaited.
 */
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

// Cubes and catalogue things that players build together.
public sealed partial class Room
{
    private const int MostEntriesPerManualEdit = 20;

    private const int GuestLimitDivisor = 4;

    private readonly Dictionary<DocumentKind, SharedDocument> _documents = DocumentKind.All.ToDictionary(static k => k, static _ => new SharedDocument());

    private int _buildingWeight;

    private bool HasHostBuildings => _documents.Values.Any(d => d.CountOf(_creator) > 0);

    public RoomRefusal Edit(Visitor who, string? document, byte[]? entries) => RunAsMember(who, member =>
    {
        if (DocumentKind.Find(document) is not { } kind || DocumentEntry.Read(entries, kind) is not { } wanted)
        {
            return RoomRefusal.Malformed;
        }

        if (who.MayNotBuild)
        {
            return RoomRefusal.Banned;
        }

        // Refill leaves numbers alone that are already taken, so a guest's early edit would keep
        // out a building that the host is about to restore.
        if (MustAwaitRestore(who))
        {
            return RoomRefusal.NotYours;
        }

        if (_properties[RoomKeys.NoBuilding] is true && !HasHostRights(member))
        {
            return RoomRefusal.NotMaster;
        }

        var built = _documents[kind];
        bool hadGround = HasHostBuildings;
        // Without a guard, EditOwned skips the weighing and only its own checks apply.
        var guard = HasHostRights(member) && IsWholeLand(member, built, wanted) ? null : _guards.Of(kind.Name);
        var (refusal, done) = kind.IsOwned ? EditOwned(member, kind, built, wanted, guard) : EditShared(member, kind, built, wanted);
        _listingChanged |= HasHostBuildings != hadGround;
        if (done.Count > 0)
        {
            // The sender is told, too. Older changes that arrive after the direct answer would undo the edit in the sender's game.
            TellBuilt(kind, done);
        }

        return refusal;
    });

    /// <summary>Applies all edits or none, since half a house is worse than none.</summary>
    private (RoomRefusal Refusal, List<DocumentEntry> Done) EditOwned(Member member, DocumentKind kind, SharedDocument built, List<DocumentEntry> wanted, IDeedGuard? guard)
    {
        // Of several edits of one entry, the last counts.
        (DocumentEntry? Old, DocumentEntry New)[] changes = [.. Enumerable.Reverse(wanted).DistinctBy(static e => e.Number).Reverse()
            .Select(e => (built[e.Number], e)).Where(static c => c.Item1 is not null || !c.e.IsGone)];
        // Edits of 5, 7 and 5 have become 7 and the last 5 here, so no number counts twice.
        int more = changes.Count(static c => c.Old is null);
        // Replacing a weight of 3 by one of 5 adds 2. Edits that add nothing in sum pass even in a
        // room at its limit.
        int heavier = changes.Sum(static c => BuildingLimits.WeightOf(c.New) - (c.Old is { } old ? BuildingLimits.WeightOf(old) : 0));
        // Only the host can change buildings of others. Removals by a moderator would also change the host's saved land.
        var refusal = changes.Any(c => c.Old is { } old && old.Maker != member.Account && !IsHost(member)) ? RoomRefusal.NotYours
            : (more > 0 && !HasSpace(member, kind, built, more)) || (heavier > 0 && _buildingWeight + heavier > BuildingLimits.MostRoomWeight) ? RoomRefusal.TooMuch
            : guard?.Weigh(member, changes, _members.Count, Now) ?? RoomRefusal.None;
        if (refusal != RoomRefusal.None)
        {
            return (refusal, []);
        }

        // An existing entry keeps its maker, also when the host changes it.
        List<DocumentEntry> done = [.. changes.Select(c => c.New with { Maker = c.Old?.Maker ?? MakerOf(member, c.New) })];
        done.ForEach(entry => Put(built, entry));
        return (refusal, done);
    }

    /// <summary>Applies the edits that are possible.</summary>
    private (RoomRefusal Refusal, List<DocumentEntry> Done) EditShared(Member member, DocumentKind kind, SharedDocument built, List<DocumentEntry> wanted)
    {
        var (refusal, done) = (RoomRefusal.None, new List<DocumentEntry>());
        foreach (var entry in wanted)
        {
            // Read anew for each entry, since an earlier one in the same request may have filled
            // this number.
            var old = built[entry.Number];

            // Players may replace entries that are hidden from them.
            if (old is null ? entry.IsGone : !entry.IsGone && SeesWorkOf(member, old.Value.Maker))
            {
                // Reached by removing what isn't there or by building over an entry that the
                // player can see. The loop goes on, so of three edits two may be stored while the
                // answer is a refusal.
                refusal = RoomRefusal.NotYours;
            }
            else if (!entry.IsGone && !kind.CanBeSeen(entry))
            {
                refusal = RoomRefusal.Malformed;
            }
            else if (old is null && !HasSpace(member, kind, built, 1))
            {
                refusal = RoomRefusal.TooMuch;
            }
            else
            {
                done.Add(entry with { Maker = MakerOf(member, entry) });
                Put(built, done[^1]);
            }
        }

        return (refusal, done);
    }

    /// <summary>The host's game names the original makers when it restores buildings.</summary>
    private long MakerOf(Member member, DocumentEntry told) => IsHost(member) && told.Maker > 0 ? told.Maker : member.Account;

    /// <summary>
    /// With entries 1 to 3 built, an edit of 1 to 4 replaces them all and counts as a whole land.
    /// An edit of 1 and 2 counts only if the sender has built nothing of this kind yet, and a
    /// single entry never does.
    /// </summary>
    private static bool IsWholeLand(Member member, SharedDocument built, List<DocumentEntry> wanted) => wanted.Count > MostEntriesPerManualEdit
        || (wanted.Count > 1 && (built.CountOf(member.Account) == 0 || (built.Count <= wanted.Count && built.All.All(b => wanted.Exists(w => w.Number == b.Number)))));

    /// <summary>
    /// If a kind allows 1000 entries and the document has room, a guest with 249 can add one more
    /// but not two.
    /// </summary>
    private bool HasSpace(Member member, DocumentKind kind, SharedDocument built, int more) =>
        built.Count + more <= kind.MostEntries && (HasHostRights(member) || built.CountOf(member.Account) + more <= kind.MostEntries / GuestLimitDivisor);

    private void Put(SharedDocument built, DocumentEntry entry)
    {
        // Must come before built.Put, or the old entry would already be the new one and the
        // difference 0.
        _buildingWeight += BuildingLimits.WeightOf(entry) - (built[entry.Number] is { } old ? BuildingLimits.WeightOf(old) : 0);
        built.Put(entry);
    }

    private void QueueAllPieces(Member member)
    {
        member.UnsentPieces.Clear();
        foreach (var kind in _documents.Keys)
        {
            for (int piece = 0; piece < SharedDocument.PieceCount; piece++)
            {
                member.UnsentPieces.Enqueue((kind, piece));
            }
        }
    }

    /// <summary>Sends each player the next piece that isn't empty, and all empty ones before it. Games wait until they have every piece.</summary>
    private void SendPieces()
    {
        // The pieces stay queued meanwhile. Refill ends the wait early with the host's last part.
        if (Now < _restoresUntil)
        {
            return;
        }

        foreach (var member in _members.Values)
        {
            byte[] piece = [];
            while (piece.Length == 0 && member.Visitor is { } visitor && member.UnsentPieces.TryDequeue(out var next))
            {
                // Each message needs its own variable, since piece changes in the next round,
                // which may come before the message is written.
                byte[] told = piece = PackFor(member, _documents[next.Document], next.Piece);
                visitor.Tell(c => c.PieceTold(next.Document.Name, next.Piece, told), told.Length);
            }
        }
    }
}
