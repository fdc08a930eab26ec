using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

// What the players build together.
public sealed partial class Room
{
    /// <summary>Entries that one places by hand at once.</summary>
    private const int Few = 20;

    /// <summary>Kinds of things that a complaint names.</summary>
    private const int MostNamed = 20;

    /// <summary>So many of them can fill a document; who rules may do so alone, for they bring a whole ground along.</summary>
    private const int Guests = 4;

    /// <summary>Entries a second that somebody's hands can change where all build on the same, and what gathers while a connection is broken.</summary>
    private const int ByHand = 5, Gathered = 200;

    /// <summary>So many count each that they take from somebody here who has blocked them, whose game puts it there again: it has to be faster.</summary>
    private const int FromBlocker = 4;

    /// <summary>What <see cref="BuiltBy"/> says of who has built nothing.</summary>
    internal static string NothingBuilt { get; } = $"{DocumentKind.Cubes.Name} ×0";

    private readonly Dictionary<DocumentKind, SharedDocument> _documents = [];

    // Of all things that stand here, and of each maker's. To weigh thousands anew for each change would hold up all rooms.
    private int _weight;
    private readonly Dictionary<long, int> _weights = [];

    // Of accounts, for who comes back has no more hands.
    private readonly Dictionary<long, TokenBucket> _hands = [];

    // What who rules took away from others, and may bring back.
    private readonly Dictionary<(DocumentKind Document, long Number), DocumentEntry> _takenFrom = new(MadeUpNumbers.Comparer);

    // Of each maker, as long as anything of theirs stands here: what is left can look like something that they never built.
    private readonly Dictionary<long, int> _takenByOthers = [];

    /// <summary>Whether who opened the room has built something that stands here.</summary>
    private bool HasGround => _documents.Values.Any(d => d.CountOf(_creator) > 0);

    /// <summary>How much an account has built here, for who decides about complaints. Any picture can come with those.</summary>
    internal string BuiltBy(long account)
    {
        lock (_gate)
        {
            var things = KnownOf(DocumentKind.Things).Where(e => e.Maker == account).Select(BuildingLimits.ThingOf).OfType<CatalogueThing>();
            int unknown = _documents.Sum(d => d.Value.Count - KnownOf(d.Key).Count());
            return string.Join(", ", things.CountBy(static t => t.Name).OrderByDescending(static t => t.Value).Take(MostNamed).Select(static t => $"{t.Key} ×{t.Value}")
                .Prepend($"{DocumentKind.Cubes.Name} ×{KnownOf(DocumentKind.Cubes).Count(e => e.Maker == account)}")
                .Concat(_takenByOthers.TryGetValue(account, out int taken) ? [$"taken away by others ×{taken}"] : [])
                .Concat(unknown > 0 ? [$"of uncertain origin ×{unknown}"] : []));
        }
    }

    /// <summary>All of which the server knows who made it. Whose it is by the word of the room's creator alone, it isn't for who decides about complaints.</summary>
    private IEnumerable<DocumentEntry> KnownOf(DocumentKind kind) =>
        _documents.GetValueOrDefault(kind)?.All.Where(e => e.Maker != 0 && _saidToBeOf.GetValueOrDefault((kind, e.Number)) != e.Maker) ?? [];

    /// <summary>Builds and takes away what the asker may, and tells the others.</summary>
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

        if (IsFilling(who))
        {
            // Whoever takes the numbers of what is about to come back would have it.
            return RoomRefusal.NotYours;
        }

        if (_properties[RoomKeys.NoBuilding] is true && !MayRule(member))
        {
            return RoomRefusal.NotMaster;
        }

        var built = BuiltOf(kind);
        bool hadGround = HasGround;
        var guard = MayRule(member) && IsWholeGround(built, wanted) ? null : _guards.Of(kind.Name);
        var (refusal, done) = kind.IsOwned ? EditOwned(member, kind, built, wanted, guard) : EditShared(member, kind, built, wanted);
        _listingChanged |= HasGround != hadGround;
        if (done.Count > 0)
        {
            // Who asked hears it too: the answer can overtake older news, which would undo there what stands here.
            TellBuilt(kind, done);
        }

        return refusal;
    });

    /// <summary>All of it or nothing: half a house is worse than none.</summary>
    private (RoomRefusal Refusal, List<DocumentEntry> Done) EditOwned(Member member, DocumentKind kind, SharedDocument built, List<DocumentEntry> wanted, IDeedGuard? guard)
    {
        // Of several wishes for one thing the last one counts. Taken away and put there as something else in one go, it would seem to be its maker's own work.
        (DocumentEntry? Old, DocumentEntry New)[] changes = [.. Enumerable.Reverse(wanted).DistinctBy(static e => e.Number, MadeUpNumbers.Comparer).Reverse()
            .Select(e => (built[e.Number], e)).Where(static c => c.Item1 is not null || !c.e.IsGone)];
        int more = changes.Count(static c => c.Old is null);
        int heavier = changes.Sum(static c => BuildingLimits.WeightOf(c.New) - (c.Old is { } old ? BuildingLimits.WeightOf(old) : 0));
        var refusal = changes.Any(c => c.Old is { } old && old.Maker != member.Account && !MayTidy(member)) ? RoomRefusal.NotYours
            : (more > 0 && !HasRoom(member, kind, built, more)) || (heavier > 0 && !Bears(member, heavier)) ? RoomRefusal.TooMuch
            : guard?.Weigh(member, changes, _members.Count, Now) ?? RoomRefusal.None;
        if (refusal != RoomRefusal.None)
        {
            return (refusal, []);
        }

        List<DocumentEntry> done = [.. changes.Select(c => (c.Old ?? TakenFrom(member, kind, c.New)) is { } old
            ? c.New with { Maker = old.Maker, IsRemade = old.Maker != member.Account && (old.IsRemade || !old.Value.AsSpan().SequenceEqual(c.New.Value)) }
            : c.New with { Maker = member.Account, IsRemade = false })];
        foreach (var (entry, (_, told)) in done.Zip(changes))
        {
            Put(built, entry, member);

            // What somebody changes themselves is theirs without anybody's word.
            bool isOfOthers = IsOfOthers(member, told);
            if (entry.IsGone || (!isOfOthers && _saidToBeOf.GetValueOrDefault((kind, entry.Number)) == member.Account))
            {
                _saidToBeOf.Remove((kind, entry.Number));
            }
            else if (entry.Maker > 0 && (isOfOthers || entry.Maker != member.Account))
            {
                _saidToBeOf[(kind, entry.Number)] = entry.Maker;
            }
        }

        Remember(kind, changes.Where(c => c.New.IsGone && c.Old!.Value.Maker != member.Account).Select(static c => c.Old!.Value));
        return (refusal, done);
    }

    /// <summary>What now comes back as it was; null for what is new, and for what somebody else puts there in its maker's name.</summary>
    private DocumentEntry? TakenFrom(Member member, DocumentKind kind, DocumentEntry entry) =>
        _takenFrom.TryGetValue((kind, entry.Number), out var old) && old.Value.AsSpan().SequenceEqual(entry.Value)
            && (MayTidy(member) || old.Maker == member.Account) ? old : null;

    private void Remember(DocumentKind kind, IEnumerable<DocumentEntry> takenFromOthers)
    {
        foreach (var old in takenFromOthers)
        {
            if (_takenFrom.Count >= kind.Most)
            {
                _takenFrom.Clear();
            }

            _takenFrom[(kind, old.Number)] = old;
        }
    }

    /// <summary>Whatever of it can be done: of two who want one place the first has it. Nobody takes a whole land away at once but who opened the room.</summary>
    private (RoomRefusal Refusal, List<DocumentEntry> Done) EditShared(Member member, DocumentKind kind, SharedDocument built, List<DocumentEntry> wanted)
    {
        var (refusal, done) = (RoomRefusal.None, new List<DocumentEntry>());
        foreach (var entry in wanted)
        {
            var old = built[entry.Number];

            // Whoever doesn't see what stands there builds in its place.
            if (old is null ? entry.IsGone : !entry.IsGone && SeesWorkOf(member, old.Value.Maker))
            {
                refusal = RoomRefusal.NotYours;
            }
            else if (!entry.IsGone && !kind.CanBeSeen(entry))
            {
                refusal = RoomRefusal.Malformed;
            }
            else if (old is null && !HasRoom(member, kind, built, 1))
            {
                refusal = RoomRefusal.TooMuch;
            }
            else if (!MayTidy(member) && old?.Maker != member.Account && !HandsOf(member).Take(old is { } others && HasBlocked(others.Maker, member) ? FromBlocker : 1))
            {
                refusal = RoomRefusal.TooFast;
            }
            else
            {
                // Of what is gone it says who took it away.
                done.Add(entry with { Maker = member.Account, IsRemade = false });
                Put(built, done[^1], member);
                if (IsOfOthers(member, entry))
                {
                    _saidToBeOf[(kind, entry.Number)] = member.Account;
                }
                else
                {
                    _saidToBeOf.Remove((kind, entry.Number));
                }
            }
        }

        return (refusal, done);
    }

    /// <summary>
    /// Whether who opened the room brings along what somebody else had built in their land, perhaps on another day. It is theirs here, but they aren't
    /// to blame for it.
    /// </summary>
    private bool IsOfOthers(Member member, DocumentEntry told) => !told.IsGone && MayTidy(member) && told.Maker > 0 && told.Maker != member.Account;

    private bool HasBlocked(long maker, Member member) => _members.Values.Any(m => m.Account == maker && m.Visitor?.Blocked.Contains(member.Account) == true);

    private TokenBucket HandsOf(Member member) =>
        _hands.TryGetValue(member.Account, out var hands) ? hands : _hands[member.Account] = new TokenBucket(ByHand, Gathered, _time);

    /// <summary>Who rules may bring one, whatever it weighs: it has a lot in it, or takes the place of all that stands here.</summary>
    private static bool IsWholeGround(SharedDocument built, List<DocumentEntry> wanted) =>
        wanted.Count > Few || (wanted.Count > 1 && built.Count <= wanted.Count && built.All.All(b => wanted.Exists(w => w.Number == b.Number)));

    private bool HasRoom(Member member, DocumentKind kind, SharedDocument built, int more) =>
        built.Count + more <= kind.Most && (MayRule(member) || built.CountOf(member.Account) + more <= kind.Most / Guests)
        && LeavesSomeToHost(member, kind.Most, built.CountOf(_creator), built.Count + more);

    /// <summary>The same for what things weigh: a guest's lighthouses leave the others room for theirs.</summary>
    private bool Bears(Member member, int heavier) =>
        _weight + heavier <= BuildingLimits.Heaviest
        && (MayRule(member) || WeightOf(member.Account) + heavier <= BuildingLimits.Heaviest / Guests)
        && LeavesSomeToHost(member, BuildingLimits.Heaviest, WeightOf(_creator), _weight + heavier);

    /// <summary>However many others build, be it one after the other, who opened the room can always go on.</summary>
    private bool LeavesSomeToHost(Member member, int most, int hosts, int all) => MayTidy(member) || all - hosts <= (most - hosts) / Guests * (Guests - 1);

    private int WeightOf(long maker) => _weights.GetValueOrDefault(maker);

    /// <param name="by">Who wants it so; null for what comes back.</param>
    private void Put(SharedDocument built, DocumentEntry entry, Member? by = null)
    {
        var old = built[entry.Number];
        built.Put(entry);
        Weigh(entry, 1);
        if (old is not { } last)
        {
            return;
        }

        Weigh(last, -1);
        if (_documents.Values.All(d => d.CountOf(last.Maker) == 0))
        {
            _takenByOthers.Remove(last.Maker);
        }
        else if (entry.IsGone && by is not null && by.Account != last.Maker)
        {
            _takenByOthers[last.Maker] = _takenByOthers.GetValueOrDefault(last.Maker) + 1;
        }
    }

    private void Weigh(DocumentEntry entry, int times)
    {
        int weight = BuildingLimits.WeightOf(entry) * times;
        _weight += weight;
        _weights[entry.Maker] = WeightOf(entry.Maker) + weight;
    }

    private SharedDocument BuiltOf(DocumentKind kind) => _documents.TryGetValue(kind, out var built) ? built : _documents[kind] = new SharedDocument();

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
        if (Now < _fillsUntil)
        {
            return;
        }

        foreach (var member in _members.Values)
        {
            if (member.Visitor is { } visitor && member.Unread.TryDequeue(out var next))
            {
                byte[] piece = Seen(member, _documents[next.Document], next.Piece);
                visitor.Tell(c => c.PieceTold(next.Document.Name, next.Piece, piece), piece.Length);
            }
        }
    }
}
