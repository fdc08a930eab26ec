using System.Diagnostics;
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Social;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Builder;

/// <summary>A round piece of a map where players may place things. Its object is the middle.</summary>
public sealed class BuildingGround : SharedGround
{
    private const float Highest = 15f;

    /// <summary>Metres over the foot of a ruin's piece.</summary>
    private const float NumberHeight = 2.8f;

    /// <summary>Pieces of others that have their numbers: thousands would take hundreds of megabytes, all in the frame in which the builder opens.</summary>
    private const int MostNumbered = 300;

    private const int MostWelcome = 100;

    /// <summary>So many of the player's things in the room that aren't at home any more are no single chairs.</summary>
    private const int Much = 10;

    private const float ClearEvery = 1f;

    /// <summary>Metres from somebody's hips to what is beside them.</summary>
    private const float Beside = 1f;

    // A large document comes into view little by little. Without a graphics card the memory that its pictures need grows with it, which
    // would hold up a frame that shows hundreds of new things.
    private const int MostAtOnce = 40;

    /// <summary>What weighs so much takes as long as another thing: there is more of it that is solid.</summary>
    private const int Weighty = 5;

    /// <summary>As many other things take as long as a mesh that the graphics card gets with the next picture.</summary>
    private const int ForNew = 2;

    private static readonly Vector3 Hips = new(0f, 0.8f, 0f);

    private static readonly TimeSpan AFrame = TimeSpan.FromMilliseconds(8);

    private readonly Dictionary<string, SceneObject> _shown = [];
    private readonly Queue<string> _waiting = [];
    private readonly HashSet<string> _isWaiting = [];

    // What others have changed since the last look.
    private readonly HashSet<string> _told = [];

    // Looks at what they change beside somebody: else a post could go to and fro at anybody's hips.
    private readonly Ration _beside = new(pause: 1, atOnce: 3);

    // Over pieces of ruins; only who builds needs them.
    private readonly List<SceneObject> _numbers = [];

    // As it was when the player had it under a name last.
    private int _named = -1;

    // The same for what waits in the player's file meanwhile.
    private bool _isUnnamedAtHome;

    // What has come since somebody was last freed who stood there.
    private readonly HashSet<string> _come = [];

    // What others have placed that nobody sees: it would leave nobody any room to build.
    private readonly HashSet<long> _unreadable = new(MadeUpNumbers.Comparer);

    // What the room hasn't taken, with all that was placed together with it.
    private readonly Dictionary<string, string[]> _onlyHere = [];

    // What stands at home and not in the own room, since somebody was there first or it is too much for others.
    private readonly Dictionary<string, PlacedThing> _atHome = [];

    // What the player has changed here themselves, as they left it; null for what they took away. In somebody else's room it has all that is theirs, in their
    // own also what others have changed of what those had placed.
    private readonly Dictionary<string, PlacedThing?> _made = [];

    // What of that they have placed or changed since they came. All else is as others may have left it.
    private readonly HashSet<string> _madeNow = [];

    // Who has built what the player has brought along from other days. The room isn't told: whoever looks in would learn who the player's friends are.
    private readonly Dictionary<string, long> _builders = [];

    // What the player has taken away of what others have placed in the room, as everybody there has seen.
    private readonly HashSet<string> _takenFromOthers = [];

    // All that stood there when the player came back to their room.
    private PlacedThing[] _home = [];

    // See PlacedThings.Later. They stay in the player's file, wherever the player is meanwhile.
    private IReadOnlyList<string> _later = [];

    private ThingLook _look = ThingLook.Usual;
    private bool _isLoose;
    private float _untilCleared;

    // Who builds with others learns once why they don't see the same, and of each of them that there is something to see.
    private readonly HashSet<long> _othersTold = [];
    private bool _hasToldGuest;
    private Circle? _circle;

    public float Radius { get; set; } = 20f;

    /// <summary>Everybody sees what anybody places. Elsewhere it is what friends place, who opened the room, and whom the player has allowed.</summary>
    public bool IsOpenToAll { get; set; }

    /// <summary>There is nothing else to do here: who comes to it while it is empty reads at once how to build.</summary>
    public bool IsAllThereIs { get; set; }

    /// <summary>What others take away stays here for this player.</summary>
    public bool KeepsThings { get; set; }

    /// <summary>Whether the player doesn't want to see what the creator of the room has built or loaded here.</summary>
    public bool HidesCreator
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                LookAgain(Client?.Room?.Creator ?? 0);
            }
        }
    }

    public PlacedThings Things { get; private set; } = new();

    protected override DocumentKind Kind => DocumentKind.Things;

    protected override IEnumerable<DocumentEntry> Entries => Things.Select(EntryOf);

    protected override bool HasMoreAtHome => _atHome.Values.Any(IsMine);

    /// <summary>To whom belongs what the player places: the account in a room, else 0.</summary>
    public long Builder => Client?.Me?.Account ?? 0;

    /// <summary>Who has placed a thing, with the host who has made something else of it; empty if one of them isn't in the room.</summary>
    public string MakerOf(PlacedThing thing)
    {
        string?[] names = IsRemade(thing) ? [NameOf(thing.Maker), NameOf(Client!.Room!.Creator)] : [NameOf(thing.Maker)];
        return names.Contains(null) ? "" : string.Join(", ", names);

        string? NameOf(long account) => Client?.Players.FirstOrDefault(p => p.Account == account)?.Name;
    }

    /// <summary>The scene object of a thing; null while it waits to be shown.</summary>
    public SceneObject? Shown(string id) => _shown.GetValueOrDefault(id);

    /// <summary>All that shows here and is of others than that account in this room.</summary>
    internal IEnumerable<SceneObject> ShownOfOthers(long maker) => _shown.Where(s => Client?.Document(Kind)[NumberOf(s.Key)]?.Maker != maker).Select(static s => s.Value);

    /// <summary>Who placed a thing may change it, and who opened the room.</summary>
    public bool MayChange(PlacedThing thing) => Client is not { } client || client.IsCreator || thing.Maker == client.Me!.Account;

    /// <summary>Whether the player has placed it, here or alone.</summary>
    public bool IsMine(PlacedThing thing) => IsAlone || thing.Maker == Builder || (thing.Maker is 0 or DocumentEntry.SomebodyElse && IsCreators);

    /// <summary>All that a guest has placed here, as they left it, whatever the host has made of it since.</summary>
    internal IEnumerable<PlacedThing> Made => _made.Values.OfType<PlacedThing>();

    /// <summary>Whether it is gone because the player wanted that.</summary>
    internal bool HasTakenAway(string id) => _made.TryGetValue(id, out var made) && made is null;

    /// <summary>Whether that holds for anything.</summary>
    internal bool HasClearedUp => _made.ContainsValue(null);

    /// <summary>Whether the player has placed it or changed it since they came.</summary>
    internal bool HasMadeNow(string id) => _madeNow.Contains(id);

    /// <summary>Whether a stranger has placed it, who may have gone for good.</summary>
    public bool IsStrangers(PlacedThing thing) => IsStranger(thing.Maker);

    /// <summary>The nearest place on it.</summary>
    public Vector3 Inside(Vector3 local)
    {
        var flat = new Vector2(local.X, local.Z);
        flat = flat.Length() > Radius ? Vector2.Normalize(flat) * Radius : flat;
        foreach (var free in World.All<KeptFree>())
        {
            var middle = free.Transform.Position - Transform.Position;
            var away = flat - new Vector2(middle.X, middle.Z);
            flat += away.Length() is > 0f and var far && far < free.Radius ? away * ((free.Radius / far) - 1f) : Vector2.Zero;
        }

        return new Vector3(flat.X, Math.Clamp(local.Y, -1f, Highest), flat.Y);
    }

    /// <summary>Places a new thing for everybody; null if there is no room for one more.</summary>
    public PlacedThing? Place(ThingKind kind, Vector3 at, Quaternion turn, Pattern? pattern = null) =>
        Place(new PlacedThing(PlacedThing.NewId(), kind, new Form(at - Transform.Position, turn, Vector3.One), 0) { Pattern = pattern });

    /// <summary>The same for a thing that is already as it shall be, such as a copy.</summary>
    public PlacedThing? Place(PlacedThing thing)
    {
        thing = thing with { Form = thing.Form with { Place = Inside(thing.Form.Place) }, Maker = Builder };
        if (!Put(thing))
        {
            return null;
        }

        QuessaStatistics.Instance.postStat(DoStats.BUILD_OBJECT);
        if (Client is not null)
        {
            if (!_hasToldGuest && !IsForAll && Client.Players.Count > 1 && Builder != Client.Room?.Creator)
            {
                _hasToldGuest = true;
                World.Interface.Notice("Your friends see what you place. Others can choose to");
            }

            QuessaStatistics.Instance.postTrackSpammer(thing.Form.Size, AllStaticMemberVariable.MP_PLAYERS_USER_NAME, thing.Kind.Name, "");
        }

        return thing;
    }

    /// <summary>Has a thing be so for everybody, whether it stood here before or not.</summary>
    public bool Put(PlacedThing thing)
    {
        if (!Things.Put(thing))
        {
            return false;
        }

        ForgetAtHome(thing);
        _made[thing.Id] = thing;
        _madeNow.Add(thing.Id);
        Change(thing.Id);
        Tell([thing]);
        return true;
    }

    public void TakeAway(params IEnumerable<string> ids)
    {
        string[] gone = [.. ids.Where(Things.Take)];
        _takenFromOthers.UnionWith(gone.Where(id => Client?.Document(Kind)[NumberOf(id)]?.Maker is > 0 and var maker && maker != Builder));
        Array.ForEach(gone, id => _made[id] = null);
        Array.ForEach(gone, id => Change(id));
        Tell(gone.Select(static id => new DocumentEntry(NumberOf(id), 0, [])));
    }

    /// <summary>Puts things back that were taken away.</summary>
    /// <param name="things">Has them under the numbers that they have from now on.</param>
    public void Bring(PlacedThing[] things)
    {
        for (int i = 0; i < things.Length; i++)
        {
            things[i] = UnderOwnNumber(things[i]);
        }

        PlacedThing[] back = [.. things.Where(Things.Put)];
        _come.UnionWith(back.Select(static t => t.Id));
        Array.ForEach(back, t => _made[t.Id] = t);
        _madeNow.UnionWith(back.Select(static t => t.Id));
        Array.ForEach(back, t => Change(t.Id));
        Array.ForEach(back, ForgetAtHome);
        Tell(back);
    }

    /// <summary>What the player does here is newer.</summary>
    private void ForgetAtHome(PlacedThing changed)
    {
        if (IsMine(changed))
        {
            _atHome.Remove(changed.Id);
        }
    }

    /// <summary>The same under a new number if somebody else has placed something under its own, while it was away.</summary>
    internal PlacedThing UnderOwnNumber(PlacedThing thing) =>
        Client?.Document(Kind)[NumberOf(thing.Id)] is { Maker: var maker } && maker != thing.Maker && maker != Builder ? thing with { Id = PlacedThing.NewId() } : thing;

    /// <summary>What was only too much for others is told as a whole when any of it changes: nobody gets half a house.</summary>
    private void Tell(PlacedThing[] changed)
    {
        if (Client is not { } client)
        {
            return;
        }

        var (known, others) = (new List<PlacedThing>(), new HashSet<string>());
        foreach (var thing in changed)
        {
            if (client.Document(Kind)[NumberOf(thing.Id)] is not null)
            {
                known.Add(thing);
            }
            else
            {
                others.UnionWith(_onlyHere.GetValueOrDefault(thing.Id, []).Append(thing.Id));
            }
        }

        if (known.Count > 0)
        {
            Tell(known.Select(EntryOf));
        }

        if (others.Count > 0)
        {
            string[] together = [.. others];
            Tell(together.Select(id => Things[id]).OfType<PlacedThing>().Select(EntryOf), answer =>
            {
                foreach (string id in together)
                {
                    _onlyHere.Remove(id);
                    if (answer is RoomRefusal.TooHeavy or RoomRefusal.NoWater)
                    {
                        _onlyHere[id] = together;
                    }
                    else if (answer is not (RoomRefusal.None or RoomRefusal.NotConnected))
                    {
                        _made.Remove(id);
                    }
                }
            });
        }
    }

    /// <summary>Has a world stand here that the player can load again by its name. Else it does the same as with a text, and faster.</summary>
    public bool Load(PlacedThings things, bool keeps)
    {
        bool isUnnamed = !keeps && (IsHome ? IsUnnamed : _isUnnamedAtHome);
        if (!Load(() => Begin(things), keeps))
        {
            return false;
        }

        _isUnnamedAtHome = isUnnamed;
        NoteNamed();
        return true;
    }

    /// <summary>The player has what stands here under a name now.</summary>
    public void NoteNamed() => _named = Version;

    /// <summary>Whether another world would take away for good what the player has built here, as it has no name.</summary>
    /// <param name="keeps">As in <see cref="Load(PlacedThings, bool)"/>.</param>
    public bool WouldLose(bool keeps) => MayLoad && ((IsUnnamed && (keeps || !IsHome)) || (keeps && _isUnnamedAtHome));

    private bool IsUnnamed => Things.Count > 0 && Version != _named;

    private bool IsForAll => IsOpenToAll || AllStaticMemberVariable.BUILD_VW_or_YH_or_QVR_or_QEV;

    /// <summary>Whether who opened the room sees what the player places, and so has it in their file.</summary>
    internal bool IsSeenByHost => IsForAll || Acquaintances.Instance.Friends.Any(f => f.Id == Client?.Room?.Creator);

    /// <summary>Whether the player sees what that account places.</summary>
    public bool Shows(long maker) =>
        !IsOfBlocked(maker) && !(HidesCreator && maker != Client?.Me?.Account && maker == Client?.Room?.Creator)
        && (IsShownAnyway(maker) || IsWelcome(maker));

    /// <summary>Whether it is for the player to choose.</summary>
    public bool HasChoice(long maker) => !Acquaintances.Instance.IsBlocked(maker) && !IsShownAnyway(maker);

    private bool IsShownAnyway(long maker) =>
        IsForAll || maker == Client?.Me?.Account || maker == Client?.Room?.Creator || Acquaintances.Instance.Friends.Any(f => f.Id == maker);

    /// <summary>Whether the player lets in what that account places, besides friends.</summary>
    public static bool IsWelcome(long maker) => SaveGame.Instance.newJSON.jsonConfig.building.buildersShown.Contains(maker);

    /// <summary>Shows what that account places from now on, or hides it; here and wherever the two meet.</summary>
    public static void Welcome(World world, long maker, bool isWelcome)
    {
        var all = SaveGame.Instance.newJSON.jsonConfig.building.buildersShown;
        all.Remove(maker);
        if (isWelcome)
        {
            // The oldest make room.
            all.RemoveRange(0, Math.Max(0, all.Count + 1 - MostWelcome));
            all.Add(maker);
        }

        SaveGame.Instance.autoSaveReturn();
        world.First<BuildingGround>()?.LookAgain(maker);
    }

    /// <summary>Brings a thing's object to what it is now, after a change that others don't see.</summary>
    internal void Refresh(string id) => Show(id);

    /// <summary>Shows how a thing would be, here only.</summary>
    internal void Try(PlacedThing thing)
    {
        Things.Put(thing);
        Show(thing.Id);
    }

    /// <summary>In a room things look as its creator has chosen, else as the player likes.</summary>
    protected override void OnWake()
    {
        var own = GameState.IsRunning ? SaveGame.Instance.newJSON.jsonConfig : new JSONConfig();
        var plan = Client?.Room is { } room ? RoomPlan.Of(room.Properties) : new RoomPlan { Look = own.mapShader, KnocksLoose = own.destroyable };
        (_look, _isLoose) = (ThingLook.All.ElementAtOrDefault(plan.Look) ?? ThingLook.Usual, plan.KnocksLoose);
    }

    /// <summary>Of what others have built only so much as there is room for beside all of the player's own. The room may be gone already.</summary>
    protected override string Write()
    {
        long? me = Client?.Me?.Account ?? AllStaticMemberVariable.basicUser?.accountNumber;
        var all = _atHome.Values.Concat(Things.Where(t => !_atHome.ContainsKey(t.Id))).ToLookup(t => me is null || t.Maker == 0 || t.Maker == me);
        int free = PlacedThings.Most - all[true].Count() - _later.Count;
        return PlacedThings.ToText(all[true].Concat(all[false].Take(free))) + string.Concat(_later.Select(static l => l + '\n'));
    }

    protected override bool Begin(string? text)
    {
        if ((text is null ? new PlacedThings() : PlacedThings.Read(text)) is not { } things)
        {
            return false;
        }

        _home = IsComingHome ? [.. Things] : [];
        var later = text is null ? _later : things.Later;
        Begin(things);
        _later = later;
        Array.ForEach(_home, t => _atHome[t.Id] = t);
        return true;
    }

    protected override void ForgetTaken()
    {
        foreach (string gone in _atHome.Keys.Where(id => Client!.Document(Kind)[NumberOf(id)] is null).ToArray())
        {
            _atHome.Remove(gone);
        }
    }

    protected override void BringAlong()
    {
        // What somebody else has under the same number would be theirs.
        var there = Client!.Document(Kind);
        PlacedThing[] left = [.. _atHome.Values.Select(t => there[NumberOf(t.Id)] is null ? t : t with { Id = PlacedThing.NewId() })];
        _atHome.Clear();
        Bring(left);
        foreach (var thing in left.Where(t => Things[t.Id] is null))
        {
            _atHome[thing.Id] = thing;
        }
    }

    /// <summary>
    /// Nobody else changes the player's things in the room, so those at home are the newer ones. If another world stands at home, the two would be mixed.
    /// </summary>
    protected override bool KeepChanges(string? left)
    {
        var home = _home.Select(static t => t.Id).ToHashSet();
        string[] other = [.. Client!.Document(Kind).All.Where(e => e.Maker == Builder).Select(static e => IdOf(e.Number)).Where(id => !home.Contains(id))];
        var before = PlacedThings.Read(left ?? "");
        string[] taken = Array.FindAll(other, id => before?[id] is not null);
        bool isAnother = IsAnother(other.Length, taken.Length, Client.Document(Kind).CountOf(Builder), Much);
        if (!isAnother)
        {
            // Whoever has moved one since they came wants it after all.
            TakeAway(taken.Where(id => !HasMadeNow(id)));
        }
        else if (home.Count > 0)
        {
            GuestsWork.Keep(World, _home, static name => $"Another land stood here. It is kept as \"{name}\"");
        }

        _home = [];
        PlacedThing[] changed = [.. _atHome.Values.Where(t => Client!.Document(Kind)[NumberOf(t.Id)]?.Maker == Builder && Things.Put(t))];
        foreach (var thing in changed)
        {
            _atHome.Remove(thing.Id);
            Change(thing.Id);
        }

        Tell(changed);
        return isAnother;
    }

    protected override void KeepLost(string before)
    {
        var now = _atHome.Values.Concat(Things).Select(Look).ToHashSet();
        var all = PlacedThings.Read(before);
        int lost = all?.Count(t => !now.Contains(Look(t)) && !IsOfBlocked(t.Maker) && !IsStranger(t.Maker)
            && (Things[t.Id] is null ? !HasTakenAway(t.Id) : !_made.ContainsKey(t.Id))) ?? 0;
        if (lost >= Much)
        {
            GuestsWork.Keep(World, all!, static name => $"Another land stood here. It is kept as \"{name}\"");
        }

        static string Look(PlacedThing thing) => (thing with { Id = "0", Maker = 0 }).ToText();
    }

    internal static bool IsSame(PlacedThing a, PlacedThing b) => (a with { Maker = 0 }).ToText() == (b with { Maker = 0 }).ToText();

    private bool Begin(PlacedThings things)
    {
        _come.UnionWith(things.Select(static t => t.Id));
        (Things, _later) = (things, []);
        _atHome.Clear();
        _made.Clear();
        _madeNow.Clear();

        // It may be older than what the player has decided about others.
        _circle = null;
        Version++;
        _waiting.Clear();
        _isWaiting.Clear();
        long start = Stopwatch.GetTimestamp();
        foreach (string old in _shown.Keys.ToArray())
        {
            if (Stopwatch.GetElapsedTime(start) < AFrame)
            {
                Show(old);
            }
            else
            {
                ShowLater(old);
            }
        }

        foreach (var thing in things)
        {
            _builders[thing.Id] = thing.Maker;
            ShowLater(thing.Id);
        }

        return true;
    }

    /// <summary>Other games may tell anything; what blocked players place isn't seen.</summary>
    protected override void Hear(IReadOnlyList<DocumentEntry> news)
    {
        foreach (var entry in news)
        {
            var (number, maker, value) = entry;
            var own = IsCreators && maker != Builder ? Things[IdOf(number)] : null;
            if (own is not null && (IsMine(own) || (maker == 0 ? value.Length == 0 : maker != own.Maker)))
            {
                // Nobody can have taken it away: the room has no place for it, or somebody had its number a moment before it came. Then it stays, but not as that
                // of who had built it, or it would seem that they took it away.
                if (IsMine(own) || _atHome.GetValueOrDefault(own.Id) is not { } left || left.Maker == own.Maker)
                {
                    // What somebody else had here under its number never takes its place at home.
                    _atHome[own.Id] = maker == 0 ? own : own with { Maker = own.Maker == 0 || own.Maker == Builder ? 0 : DocumentEntry.SomebodyElse };
                }
            }
            else if (own is not null)
            {
                _made[own.Id] = value.Length == 0 ? null : own;
            }

            if (value.Length == 0 && KeepsThings && Things[IdOf(number)] is not null)
            {
                World.Interface.Notice("Somebody took a thing away. It stays here for you");
                continue;
            }

            if (entry.IsRemade && maker != Builder && value.Length > 0 && IsOfBlocked(Client!.Room!.Creator))
            {
                // With what others have placed, a host whom the player has blocked writes nothing either. Who only hides the host's land sees what friends placed.
                continue;
            }

            if (value.Length == 0)
            {
                Things.Take(IdOf(number));
            }
            else if (PlacedThing.Read(Encoding.UTF8.GetString(value)) is not { } thing || NumberOf(thing.Id) != number)
            {
                _unreadable.Add(number);
            }
            else if (Shows(maker))
            {
                // What the player has brought along, others may have built there at another time. In somebody else's room its host could say so of all.
                bool isBrought = IsCreators && maker == Builder && thing.Maker != 0;
                long builder = thing.Maker == DocumentEntry.SomebodyElse && _builders.GetValueOrDefault(thing.Id) is > 0 and var known ? known : thing.Maker;
                thing = thing with { Form = thing.Form with { Place = Inside(thing.Form.Place) }, Maker = isBrought ? builder : maker };
                if (!IsCreators && maker == Builder && (_made.GetValueOrDefault(thing.Id) is not { } made || IsSame(made, thing)))
                {
                    _made[thing.Id] = thing;
                }

                Things.Put(thing);
                if (_atHome.TryGetValue(thing.Id, out var old) && (maker == Builder ? IsSame(old, thing) : maker == old.Maker))
                {
                    _atHome.Remove(thing.Id);
                }
            }
            else if (!_othersTold.Contains(maker) && Client?.Players.FirstOrDefault(p => p.Account == maker) is { IsHidden: false } guest)
            {
                _othersTold.Add(maker);
                World.Interface.Notice($"\"{guest.Name}\" builds here. To see it, choose the cube beside their name: Pause, Players");
            }

            Change(IdOf(number), isOwn: false);
        }
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        ShowNumbers();
        ClearUnreadable(seconds);
        if (_circle != Acquaintances.Instance.Circle)
        {
            _circle = Acquaintances.Instance.Circle;
            HeedTies();
            LookAtOnce();
        }

        if (_told.Count > 0 && IsTimeToLook())
        {
            string[] beside = [.. _told.Where(IsBesideSomebody)];
            string[] seen = [.. beside.Length == 0 || _beside.Take(World.Time.RealNow) ? _told : _told.Except(beside)];
            Array.ForEach(seen, ShowLater);
            _come.UnionWith(seen.Where(id => Things[id] is { } thing && (Shown(id) is not { } it || !IsAt(it, thing.Form))));
            _told.ExceptWith(seen);
        }

        long start = Stopwatch.GetTimestamp();
        for (int taken = 0; taken < MostAtOnce && Stopwatch.GetElapsedTime(start) < AFrame && _waiting.TryDequeue(out string? id);)
        {
            _isWaiting.Remove(id);
            Show(id, isOwn: false);
            taken += 1 + ((Things[id]?.Kind.Weight ?? 0) / Weighty) + (Shown(id) is { } thing ? ForNew * NewMeshesOf(thing) : 0);
        }

        if (_come.Count > 0 && _waiting.Count == 0)
        {
            Free();
            _come.Clear();
        }
    }

    private int NewMeshesOf(SceneObject thing)
    {
        var graphics = World.Get<Graphics>();
        return thing.AllBelow<MeshRenderer>().Count(r => r.Mesh is { } mesh && !graphics.Has(mesh));
    }

    /// <summary>All at once: who places such things again and again leaves the player's game time to tell other things.</summary>
    private void ClearUnreadable(float seconds)
    {
        _untilCleared -= seconds;
        if (_unreadable.Count > 0 && _untilCleared <= 0f)
        {
            _untilCleared = ClearEvery;
            if (IsCreators)
            {
                Client!.Edit(Kind, _unreadable.Select(static n => new DocumentEntry(n, 0, [])));
            }

            _unreadable.Clear();
        }
    }

    private bool IsBuilding => World.Interface.Screen<BuilderScreen>() is not null;

    private void ShowNumbers()
    {
        if (_numbers.Count == 0)
        {
            return;
        }

        _numbers.RemoveAll(static n => n.IsDestroyed);
        bool isBuilding = IsBuilding;
        foreach (var sign in _numbers.Where(n => n.ActiveSelf != isBuilding))
        {
            sign.ActiveSelf = isBuilding;
        }
    }

    /// <summary>Whoever stands where something has come gets out of it. On a bridge or in a pool that was there before they stay, also while others dye it.</summary>
    private void Free()
    {
        if (Avatar.Own(World)?.Object is { } own && own.Get<CharacterBody>() is { IsFree: false } && own.Get<Sitter>() is not { IsSeated: true }
            && FreeGround.Beside(World, own.Transform.Position, _shown.Where(s => _come.Contains(s.Key)).Select(s => (s.Value, IsWater(s.Key)))) is { } place)
        {
            // Seen from out there: the view would lie in what has come as well.
            World.First<FollowCamera>()?.SwingTo(Angles.FromRotation(Angles.Look((own.Transform.Position - place) with { Y = 0f })).Y);
            own.Transform.Position = place;
            NoteMoved();
        }

        bool IsWater(string id) => Things[id] is { } thing && BuildingLimits.IsWater(thing.Kind.Entry);
    }

    /// <summary>The walls of whom the player blocks are gone at once, be it that they stand around the player.</summary>
    private void HeedTies()
    {
        var told = Client?.Document(Kind);

        // Before theirs are taken out of the room: after that nothing there says that they have built.
        var makers = told?.All.Select(static e => e.Maker).ToHashSet() ?? [];
        if (told?.All.Any(static e => e.IsRemade) == true)
        {
            makers.Add(Client!.Room!.Creator);
        }

        if (IsCreators && told!.All.Where(static e => Acquaintances.Instance.IsBlocked(e.Maker)).Select(static e => e with { Value = [] }).ToArray() is { Length: > 0 } theirs)
        {
            // Unseen they would still leave nobody any room to build.
            Client!.Edit(Kind, theirs);
        }

        // What they left in the player's own file is the player's to take away.
        string[] theirsAtHome =
            [.. Things.Where(t => Acquaintances.Instance.IsBlocked(t.Maker) && (told is null || told[NumberOf(t.Id)]?.Maker == Builder)).Select(static t => t.Id)];
        if (theirsAtHome.Length >= Much)
        {
            // Friends quarrel, and are friends again on the next day.
            GuestsWork.Keep(World, [.. Things], static name => $"Another land stood here. It is kept as \"{name}\"");
        }

        TakeAway(theirsAtHome);
        foreach (var left in _atHome.Values.Where(static t => Acquaintances.Instance.IsBlocked(t.Maker)).ToArray())
        {
            _atHome.Remove(left.Id);
            SaveAnew();
        }

        foreach (long maker in makers)
        {
            if (Shows(maker) != Things.Any(t => IsBy(maker, t)))
            {
                LookAgain(maker);
            }
        }
    }

    private void LookAgain(long maker)
    {
        if (Shows(maker))
        {
            Hear([.. Client?.Document(Kind).All.Where(e => e.Maker == maker || (e.IsRemade && maker == Client.Room?.Creator)) ?? []]);
            return;
        }

        foreach (var thing in Things.Where(t => IsBy(maker, t)).ToArray())
        {
            Things.Take(thing.Id);
            Change(thing.Id);
        }
    }

    private bool IsBy(long account, PlacedThing thing) =>
        (thing.Maker == account || (IsRemade(thing) && account == Client?.Room?.Creator && IsOfBlocked(account))) && !IsBrought(thing);

    /// <summary>Whether the host has made something else of what another guest had placed.</summary>
    private bool IsRemade(PlacedThing thing) => thing.Maker != Builder && Client?.Document(Kind)[NumberOf(thing.Id)] is { IsRemade: true };

    /// <summary>Whether somebody else has built it at another time. Since then it stands in the player's own land, whatever becomes of the two.</summary>
    private bool IsBrought(PlacedThing thing) =>
        thing.Maker != Builder && (Client is not { } client || client.Document(Kind)[NumberOf(thing.Id)]?.Maker == Builder);

    private static long NumberOf(string id) => Convert.ToInt64(id, 16);

    private static string IdOf(long number) => number.ToString("x12", null);

    private DocumentEntry EntryOf(PlacedThing thing)
    {
        var (number, told) = (NumberOf(thing.Id), thing);
        if (thing.Maker > 0 && thing.Maker != Builder && Client?.Document(Kind)[number]?.Maker != thing.Maker && !_takenFromOthers.Contains(thing.Id))
        {
            _builders[thing.Id] = thing.Maker;
            told = thing with { Maker = DocumentEntry.SomebodyElse };
        }

        return new(number, thing.Maker, Encoding.UTF8.GetBytes(told.ToText()));
    }

    /// <param name="isOwn">Whether the player waits for it. Others may dye or take away all that they have placed, again and again.</param>
    private void Change(string id, bool isOwn = true)
    {
        Version++;
        if (!isOwn)
        {
            _told.Add(id);
        }
        else if (Things[id] is null || _shown.ContainsKey(id))
        {
            Show(id);
        }
        else
        {
            ShowLater(id);
        }
    }

    private void ShowLater(string id)
    {
        if (_isWaiting.Add(id))
        {
            _waiting.Enqueue(id);
        }
    }

    /// <summary>Whether it stands right beside anybody, or is about to.</summary>
    private bool IsBesideSomebody(string id)
    {
        var (it, next) = (Shown(id), Things[id] is { } thing ? Transform.Position + thing.Form.Place : (Vector3?)null);
        if ((it?.Transform.Position ?? next) is not { } now)
        {
            return false;
        }

        var box = it?.GetBelow<MeshRenderer>() is null ? new Bounds(now, now) : EditedThing.BoundsOf(it);
        var way = next is { } there ? there - now : Vector3.Zero;
        return World.Live<Person>().Any(p => IsNear(p.Transform.Point(Hips)) || IsNear(p.Transform.Point(Hips) - way));

        bool IsNear(Vector3 body) => Vector3.Distance(Vector3.Clamp(body, box.Min, box.Max), body) < Beside;
    }

    private bool IsAt(SceneObject it, Form form) =>
        it.Transform.Position == Transform.Position + form.Place && it.Transform.Rotation == form.Turn && it.Transform.LocalScale == form.Size;

    /// <summary>Brings a thing's object to what the document says.</summary>
    /// <param name="isOwn">As for <see cref="Change"/>.</param>
    private void Show(string id, bool isOwn = true)
    {
        if (Things[id] is not { } thing)
        {
            if (_shown.Remove(id, out var gone))
            {
                SetDown(gone);
                gone.Destroy();
            }

            return;
        }

        var (place, turn, size, color) = thing.Form;
        if (!_shown.TryGetValue(id, out var it))
        {
            _shown[id] = it = World.Spawn(thing.Kind.Template, Transform.Position + place, turn, Transform);
            it.Add(new RoomName { Name = id });
            if (thing.Number is { } number && (IsMine(thing) || _numbers.Count < MostNumbered))
            {
                var sign = it.AddChild("Number", new Vector3(0f, NumberHeight, 0f));
                sign.Add<TextLabel>(t => (t.Text, t.Size) = ($"ID {number}", 0.3f));
                sign.ActiveSelf = IsBuilding;
                _numbers.Add(sign);
            }

            if (_isLoose)
            {
                it.Add<LooseBrick>(b => b.Leaving = () => SetDown(it));
            }
        }

        it.Get<LooseBrick>()?.PutBack();
        if (!IsAt(it, thing.Form))
        {
            SetDown(it);
            if (!isOwn)
            {
                World.Get<PhysicsWorld>().Lift(it);
            }

            it.Transform.SetPositionAndRotation(Transform.Position + place, turn);
            it.Transform.LocalScale = size;
            foreach (var free in World.All<KeptFree>())
            {
                it.Transform.LocalScale *= free.Fitting(it.Transform.Position, EditedThing.BoundsOf(it));
            }
        }

        it.GetOrAdd<Dye>().Show(color, thing.Pattern, size.X * size.Y * size.Z < 0f, _look);
        it.Get<FramedPhoto>()?.Photo = thing.Photo;
        it.Get<FramedPhoto>()?.OwnPhoto = thing.Kind.Name == ThingKind.OwnFrame && MayChange(thing) ? World.Get<OwnFrames>()[id] : null;
    }

    /// <summary>Nobody goes through the air with a bench, or sits on nothing.</summary>
    private static void SetDown(SceneObject it)
    {
        foreach (var seat in it.AllBelow<Seat>())
        {
            seat.Sitter?.Get<Sitter>()?.SetDown();
        }
    }
}
