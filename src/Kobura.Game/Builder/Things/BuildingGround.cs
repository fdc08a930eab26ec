/*
 * Keeps the things that stand on a building ground, their scene objects and the room's document in
 * step. Things is what counts; _shown holds the objects made from it. Changes by the player go
 * through Put, TakeAway or Bring into Things, then to Change for the object and to Send for the
 * room. Changes by others arrive in Receive, gather in _changedByOthers and reach the objects
 * through a queue that OnFrame works off a little at a time. UpdateObject is where objects are
 * made, moved and destroyed, always to match what Things says at that moment.
 */
using System.Diagnostics;
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Social;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Builder;

/// <summary>A round area of a map where players may place things. Its object is in the middle.</summary>
public sealed class BuildingGround : SharedGround
{
    private const float MostHeightMetres = 15f;

    private const float NumberHeightMetres = 2.8f;

    // The player's own things always get a sign. Thousands of signs would use hundreds of megabytes and delay a frame.
    private const int MostNumberSigns = 300;

    private const int MostRememberedBuilders = 100;

    private const float ResendSeconds = 5f;

    private const float PersonalSpaceMetres = 1f;

    private const int MostThingsPerFrame = 40;

    // Heavy things and new meshes take longer to show, so they count as several things.
    private const int WeightPerExtraThing = 5;

    private const int ThingsPerNewMesh = 2;

    private static readonly Vector3 Hips = new(0f, 0.8f, 0f);

    private static readonly TimeSpan MostTimePerFrame = TimeSpan.FromMilliseconds(8);

    /// <summary>
    /// Objects by the id of their thing. An id that is in Things but not here still waits in the
    /// queue.
    /// </summary>
    private readonly Dictionary<string, SceneObject> _shown = [];
    private readonly Queue<string> _showQueue = [];
    /// <summary>
    /// Holds the same ids as _showQueue, so that a thing changed many times waits there only once.
    /// Whoever changes one has to change the other.
    /// </summary>
    private readonly HashSet<string> _queuedIds = [];

    /// <summary>
    /// Ids wait here until OnFrame lets them into the queue; those beside a person may wait for
    /// several frames.
    /// </summary>
    private readonly HashSet<string> _changedByOthers = [];

    private readonly RateLimit _besidePeopleLimit = new(pauseSeconds: 1, atOnce: 3);

    private readonly List<SceneObject> _numberSigns = [];

    private int _lastNamedVersion = -1;

    // Whether the ground in the player's own file hasn't been saved under a name.
    private bool _isUnnamedAtHome;

    /// <summary>
    /// Ids of things that are new or have moved and may now enclose the player. Cleared once the
    /// player has been checked against them.
    /// </summary>
    private readonly HashSet<string> _appearedIds = [];

    /// <summary>
    /// Things the room refused for their weight or water. They stand here but others don't get them
    /// until ResendSome succeeds.
    /// </summary>
    private readonly HashSet<string> _idsToResend = [];

    // Lines of the player's file whose things can't be shown. Rooms never get them, so they are kept here for the file.
    private IReadOnlyList<string> _unshownLines = [];

    private ThingLook _look = ThingLook.Usual;
    private bool _knocksLoose;
    private float _secondsToResend;

    private readonly HashSet<long> _mentionedBuilders = [];
    private bool _hasToldWhoSees;
    private Circle? _circle;

    public float Radius { get; set; } = 20f;

    /// <summary>Whether players also see the things of strangers whom they haven't chosen.</summary>
    public bool IsOpenToAll { get; set; }

    public bool IsOnlyForBuilding { get; set; }

    public bool KeepsRemovedThings { get; set; }

    public bool HidesCreatorsThings
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                // Sifts all things again, hence the check that the value has really changed.
                UpdateVisibleBuilders();
            }
        }
    }

    public PlacedThings Things { get; private set; } = new();

    protected override DocumentKind Kind => DocumentKind.Things;

    protected override IEnumerable<DocumentEntry> Entries => Things.Select(EntryOf);

    public long OwnAccount => Client?.Me?.Account ?? 0;

    public string MakerNameOf(PlacedThing thing) => Client?.Players.FirstOrDefault(p => p.Account == thing.Maker)?.Name ?? "";

    /// <summary>Null if there is no such thing or it still waits to be shown.</summary>
    public SceneObject? ObjectOf(string id) => _shown.GetValueOrDefault(id);

    /// <summary>
    /// An object whose thing has already left Things counts as somebody else's, since null differs
    /// from each maker. The result reads _shown only while it is enumerated, so no thing may be
    /// spawned during that.
    /// </summary>
    internal IEnumerable<SceneObject> ObjectsOfOthers(long maker) => _shown.Where(s => Things[s.Key]?.Maker != maker).Select(static s => s.Value);

    /// <summary>
    /// Without a client everything may be changed. In a room the host may change everything, others
    /// only what is theirs.
    /// </summary>
    public bool MayChange(PlacedThing thing) => Client is not { } client || client.IsHost || IsMine(thing);

    /// <summary>
    /// Maker 0 is what Place writes while there is no account, so such things count as the player's
    /// own.
    /// </summary>
    public bool IsMine(PlacedThing thing) => IsAlone || thing.Maker == 0 || thing.Maker == OwnAccount;

    public bool IsStrangers(PlacedThing thing) => IsStranger(thing.Maker);

    /// <summary>
    /// Takes and gives a place relative to the ground's middle, not to the world. Too far out, it
    /// is drawn back along the same direction: with a radius of 20, (30, 0, 40) is 50 m away and
    /// becomes (12, 0, 16).
    /// </summary>
    public Vector3 AllowedPlaceNear(Vector3 local)
    {
        var flat = new Vector2(local.X, local.Z);
        flat = flat.Length() > Radius ? Vector2.Normalize(flat) * Radius : flat;
        foreach (var free in World.All<KeptFree>())
        {
            var middle = free.Transform.Position - Transform.Position;
            var away = flat - new Vector2(middle.X, middle.Z);
            // Pushes the place out to the edge of the free circle: 2 m from the middle of a circle
            // of 5 m, away is multiplied by 1.5 and added, which makes 5 m. A place exactly in the
            // middle has no direction to go and stays.
            flat += away.Length() is > 0f and var far && far < free.Radius ? away * ((free.Radius / far) - 1f) : Vector2.Zero;
        }

        return new Vector3(flat.X, Math.Clamp(local.Y, -1f, MostHeightMetres), flat.Y);
    }

    /// <summary>
    /// Here the place is in the world; the form stores it relative to the ground.
    /// </summary>
    public PlacedThing? Place(ThingKind kind, Vector3 at, Quaternion turn, Pattern? pattern = null) =>
        Place(new PlacedThing(PlacedThing.NewId(), kind, new Form(at - Transform.Position, turn, Vector3.One), 0) { Pattern = pattern });

    /// <summary>Gives null if the ground is full.</summary>
    public PlacedThing? Place(PlacedThing thing)
    {
        // Place and maker are overwritten here, so callers should go on with the returned thing
        // and not with the one they passed.
        thing = thing with { Form = thing.Form with { Place = AllowedPlaceNear(thing.Form.Place) }, Maker = OwnAccount };
        if (!Put(thing))
        {
            return null;
        }

        QuessaStatistics.Instance.postStat(DoStats.BUILD_OBJECT);
        if (Client is not null)
        {
            // Said once, and only to those it concerns: the things of the room's creator are seen
            // without being chosen, and on a ground for all there is nothing to choose.
            if (!_hasToldWhoSees && !IsForAll && Client.Players.Count > 1 && OwnAccount != Client.Room?.Creator)
            {
                _hasToldWhoSees = true;
                World.Interface.Notice("Your friends see what you place. Others can choose to");
            }

            QuessaStatistics.Instance.postTrackSpammer(thing.Form.Size, AllStaticMemberVariable.MP_PLAYERS_USER_NAME, thing.Kind.Name, "");
        }

        return thing;
    }

    /// <summary>Gives false if the ground is full.</summary>
    public bool Put(PlacedThing thing)
    {
        if (!Things.Put(thing))
        {
            return false;
        }

        Change(thing.Id);
        Send([thing]);
        return true;
    }

    public void TakeAway(params IEnumerable<string> ids)
    {
        // Take filters and removes in one step, so the result is stored: enumerating it a second
        // time would find nothing left to take.
        string[] gone = [.. ids.Where(Things.Take)];
        _idsToResend.ExceptWith(gone);
        Array.ForEach(gone, id => Change(id));
        // An entry with an empty value tells the others that the thing is gone.
        Send(gone.Select(static id => new DocumentEntry(NumberOf(id), 0, [])));
    }

    /// <summary>
    /// Puts things back as they were, with their maker and place, where Place would set both anew.
    /// Those that no longer fit are left out.
    /// </summary>
    public void Bring(PlacedThing[] things)
    {
        PlacedThing[] back = [.. things.Where(Things.Put)];
        _appearedIds.UnionWith(back.Select(static t => t.Id));
        Array.ForEach(back, t => Change(t.Id));
        Send(back);
    }

    /// <summary>
    /// Things that wait to be sent again are skipped. Nothing is lost by that, as ResendSome sends
    /// them as they are by then.
    /// </summary>
    private void Send(PlacedThing[] things) => Send(things.Where(t => !_idsToResend.Contains(t.Id)).Select(EntryOf));

    protected override void Answer(IReadOnlyList<DocumentEntry> wanted, RoomRefusal answer)
    {
        base.Answer(wanted, answer);
        if (answer is RoomRefusal.TooHeavy or RoomRefusal.NoWater)
        {
            // Removals are left out, because there is no thing that could be sent later.
            _idsToResend.UnionWith(wanted.Where(static e => !e.IsGone).Select(static e => IdOf(e.Number)));
        }
    }

    private void ResendSome()
    {
        _idsToResend.RemoveWhere(id => Things[id] is null);
        int left = AllStaticMemberVariable.AISettings.B_LIMIT_P_PER_MINUTE();
        // Dry things go before water, as false sorts before true, and light ones before heavy
        // ones. Each round sends from one group only.
        var next = _idsToResend.Select(id => Things[id]!).OrderBy(static t => t.Kind.Weight).GroupBy(static t => BuildingLimits.IsWater(t.Kind.Entry)).MinBy(static g => g.Key);
        // Takes things as long as their weights fit the limit, but at least one, or a thing
        // heavier than the limit would block the rest for good. With a limit of 10 and weights 3,
        // 4 and 5, the first two go.
        PlacedThing[] some = [.. next?.TakeWhile((t, i) => (left -= t.Kind.Weight) >= 0 || i == 0) ?? []];
        if (some.Length > 0)
        {
            Client!.Edit(Kind, some.Select(EntryOf), answer =>
            {
                // After these three answers the ids stay for the next try. Any other answer, even
                // another refusal, takes them off the list.
                if (answer is not (RoomRefusal.TooHeavy or RoomRefusal.NoWater or RoomRefusal.NotConnected))
                {
                    _idsToResend.ExceptWith(some.Select(static t => t.Id));
                    if (answer == RoomRefusal.None && _idsToResend.Count == 0)
                    {
                        World.Interface.Notice("Others get what you build again", Roles.Success);
                    }
                }
            });
        }
    }

    /// <param name="keeps">Whether the things replace the player's own ground. If not, that ground is back on the next visit to this map.</param>
    /// <param name="number">Number of the online world that the things come from; 0 if they come from elsewhere.</param>
    public bool Load(PlacedThings things, bool keeps, long number = 0)
    {
        // Has to be read before loading, which raises Version and replaces the things that
        // IsUnnamed looks at. If another visiting world already stands here, the earlier answer is
        // carried on.
        bool isUnnamed = !keeps && (IsHome ? IsUnnamed : _isUnnamedAtHome);
        if (!Load(() => Begin(things), keeps && (IsAlone || IsCreators)))
        {
            return false;
        }

        if (IsCreators)
        {
            Client!.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.World] = keeps ? null : number });
        }

        _isUnnamedAtHome = isUnnamed;
        // What was just loaded isn't the player's unsaved work; only changes from here on count.
        NoteNamed();
        return true;
    }

    public void NoteNamed() => _lastNamedVersion = Version;

    /// <summary>Whether loading another world would delete buildings of the player that aren't saved under a name.</summary>
    public bool WouldLose(bool keeps) => MayLoad && ((IsUnnamed && (keeps || !IsHome)) || (keeps && _isUnnamedAtHome));

    /// <summary>
    /// An empty ground has nothing to lose. Changes by others count as well, as they raise Version
    /// too.
    /// </summary>
    private bool IsUnnamed => Things.Count > 0 && Version != _lastNamedVersion;

    private bool IsForAll => IsOpenToAll || EditionHas.BuildingForAll;

    /// <summary>
    /// Hiding the creator's things goes before friendship, a choice or a ground for all, but never
    /// hides the player's own.
    /// </summary>
    public bool Shows(long maker) => !(HidesCreatorsThings && maker != OwnAccount && maker == Client?.Room?.Creator) && (IsShownAnyway(maker) || IsWelcome(maker));

    public bool CanWelcome(long maker) => !Acquaintances.Instance.IsBlocked(maker) && !IsShownAnyway(maker);

    private bool IsShownAnyway(long maker) =>
        IsForAll || maker == OwnAccount || maker == Client?.Room?.Creator || Acquaintances.Instance.Friends.Any(f => f.Id == maker);

    public static bool IsWelcome(long maker) => SaveGame.Instance.newJSON.jsonConfig.building.buildersShown.Contains(maker);

    public static void Welcome(World world, long maker, bool isWelcome)
    {
        var all = SaveGame.Instance.newJSON.jsonConfig.building.buildersShown;
        // Removed first so that nobody is listed twice and whoever is welcomed again moves to the
        // end, away from the side where the oldest are dropped.
        all.Remove(maker);
        if (isWelcome)
        {
            // Makes room before adding: with 100 remembered builders one is dropped, and the list
            // ends at 100 again.
            all.RemoveRange(0, Math.Max(0, all.Count + 1 - MostRememberedBuilders));
            all.Add(maker);
        }

        SaveGame.Instance.autoSaveReturn();
        world.First<BuildingGround>()?.UpdateVisibleBuilders();
    }

    internal void Refresh(string id) => UpdateObject(id);

    /// <summary>
    /// Stores and shows a thing without raising Version or telling the room; Put does both.
    /// </summary>
    internal void Preview(PlacedThing thing)
    {
        Things.Put(thing);
        UpdateObject(thing.Id);
    }

    protected override void OnWake()
    {
        var own = GameState.IsRunning ? SaveGame.Instance.newJSON.jsonConfig : new JSONConfig();
        // In a room its properties decide, otherwise the player's own settings. An unknown look
        // falls back to the usual one. Both values are read when objects are made or dyed, so they
        // have to be known before.
        var plan = Client?.Room is { } room ? RoomPlan.Of(room.Properties) : new RoomPlan { Look = own.mapShader, KnocksLoose = own.destroyable };
        (_look, _knocksLoose) = (ThingLook.All.ElementAtOrDefault(plan.Look) ?? ThingLook.Usual, plan.KnocksLoose);
    }

    /// <summary>
    /// Lines that couldn't be shown are written back after the others, or saving would delete them.
    /// </summary>
    protected override string Write() => Things.ToText() + string.Concat(_unshownLines.Select(static l => l + '\n'));

    protected override bool Begin(string? text)
    {
        // Null stands for an empty ground. Text that can't be read gives false before anything
        // here has changed.
        if ((text is null ? new PlacedThings() : PlacedThings.Read(text)) is not { } things)
        {
            return false;
        }

        // Null brings no lines of its own, so the present ones are kept. They are set after the
        // other Begin, which empties them.
        var later = text is null ? _unshownLines : things.UnshownLines;
        Begin(things);
        _unshownLines = later;
        return true;
    }

    private bool Begin(PlacedThings things)
    {
        _appearedIds.UnionWith(things.Select(static t => t.Id));
        (Things, _unshownLines) = (things, []);
        _idsToResend.Clear();
        Version++;
        _showQueue.Clear();
        _queuedIds.Clear();
        long start = Stopwatch.GetTimestamp();
        // Things is already the new set, so updating an old id destroys its object or moves it to
        // its new form. Whatever doesn't fit into the time for one frame goes to the queue. The
        // keys are copied because updating removes from _shown.
        foreach (string old in _shown.Keys.ToArray())
        {
            if (Stopwatch.GetElapsedTime(start) < MostTimePerFrame)
            {
                UpdateObject(old);
            }
            else
            {
                UpdateObjectLater(old);
            }
        }

        foreach (var thing in things)
        {
            UpdateObjectLater(thing.Id);
        }

        return true;
    }

    protected override void KeepBackup()
    {
        string name = TranslationManager.Instance.Translate("Before others came");
        KeepWorld(Journey.To(Object.Scene.Name) is { } map ? $"{name} ({TranslationManager.Instance.Translate(map.Title)})" : name, Things);
    }

    protected override void KeepVisit() => KeepWorld(TranslationManager.Instance.Translate("Last visit"), Things.Where(t => t.Maker == 0 || t.Maker == Visitor));

    private void KeepWorld(string name, IEnumerable<PlacedThing> things)
    {
        // Nothing is written for an empty world or a name that gives no file name.
        if (BuiltWorld.Of(World, things) is { jsonJSONSaveObjects.Count: > 0 } record && SaveSlots<WorldRecord>.FileName(name) is { } file)
        {
            Write(() => new SaveSlots<WorldRecord>(WorldsMenu.Folder).SaveIfPossible(file, record));
        }
    }

    protected override void Receive(IReadOnlyList<DocumentEntry> news)
    {
        foreach (var (number, maker, value) in news)
        {
            string id = IdOf(number);
            if (value.Length == 0 && KeepsRemovedThings && Things[id] is not null)
            {
                World.Interface.Notice("Somebody took a thing away. It stays here for you");
                continue;
            }

            if (value.Length == 0)
            {
                Things.Take(id);
            }
            else if (PlacedThing.Read(Encoding.UTF8.GetString(value)) is not { } thing || thing.Id != id)
            {
                // Skips entries that can't be read and those whose text names another id than
                // their number, as they would change a different thing.
                continue;
            }
            else if (Shows(maker))
            {
                // The maker comes from the entry, not from its text, and the place is brought
                // within this ground as for own things.
                Things.Put(thing with { Form = thing.Form with { Place = AllowedPlaceNear(thing.Form.Place) }, Maker = maker });
            }
            else if (Client?.Players.FirstOrDefault(p => p.Account == maker) is { IsHidden: false } guest && _mentionedBuilders.Add(maker))
            {
                // Said once for each builder, as _mentionedBuilders.Add is true only the first
                // time.
                World.Interface.Notice($"\"{guest.Name}\" builds here. To see it, choose the cube beside their name: Pause, Players");
            }

            Change(id, isOwn: false);
        }
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        ShowNumbers();
        if (_circle != Acquaintances.Instance.Circle)
        {
            _circle = Acquaintances.Instance.Circle;
            TakeAwayThingsOfBlocked();
            UpdateVisibleBuilders();
        }

        _secondsToResend -= World.Time.RealDelta;
        if (_idsToResend.Count > 0 && _secondsToResend <= 0f && Client is { State: ConnectionState.Connected })
        {
            _secondsToResend = ResendSeconds;
            ResendSome();
        }

        if (_changedByOthers.Count > 0)
        {
            string[] beside = [.. _changedByOthers.Where(IsBesideSomebody)];
            // If the limit is used up, only changes away from people go on; the rest stay for a
            // later frame. Stored as an array because the set it reads from is changed below.
            string[] seen = [.. beside.Length == 0 || _besidePeopleLimit.TryTake(World.Time.RealNow) ? _changedByOthers : _changedByOthers.Except(beside)];
            Array.ForEach(seen, UpdateObjectLater);
            // Compares with the objects before the queue updates them. A thing that only got
            // another color is still at its form and doesn't count as appeared.
            _appearedIds.UnionWith(seen.Where(id => Things[id] is { } thing && (ObjectOf(id) is not { } it || !IsAt(it, thing.Form))));
            _changedByOthers.ExceptWith(seen);
        }

        long start = Stopwatch.GetTimestamp();
        for (int taken = 0; taken < MostThingsPerFrame && Stopwatch.GetElapsedTime(start) < MostTimePerFrame && _showQueue.TryDequeue(out string? id);)
        {
            _queuedIds.Remove(id);
            UpdateObject(id, isOwn: false);
            // A thing of weight 12 with 3 meshes not yet loaded counts 1 + 2 + 6 = 9 of the 40 for
            // this frame.
            taken += 1 + ((Things[id]?.Kind.Weight ?? 0) / WeightPerExtraThing) + (ObjectOf(id) is { } thing ? ThingsPerNewMesh * NewMeshesOf(thing) : 0);
        }

        // Waits for the empty queue, so that the free place is sought among all the new objects at
        // once.
        if (_appearedIds.Count > 0 && _showQueue.Count == 0)
        {
            MovePlayerOutOfThings();
            _appearedIds.Clear();
        }
    }

    private int NewMeshesOf(SceneObject thing)
    {
        var graphics = World.Get<Graphics>();
        return thing.AllBelow<MeshRenderer>().Count(r => r.Mesh is { } mesh && !graphics.IsLoaded(mesh));
    }

    private bool IsBuilding => World.Interface.Screen<BuilderScreen>() is not null;

    private void ShowNumbers()
    {
        if (_numberSigns.Count == 0)
        {
            return;
        }

        // Signs go with their things; dropping them here also frees their share of
        // MostNumberSigns.
        _numberSigns.RemoveAll(static n => n.IsDestroyed);
        bool isBuilding = IsBuilding;
        foreach (var sign in _numberSigns.Where(n => n.ActiveSelf != isBuilding))
        {
            sign.ActiveSelf = isBuilding;
        }
    }

    // Only things that have just appeared count, as the player may stand on an older bridge or in an older pool.
    private void MovePlayerOutOfThings()
    {
        if (Avatar.Own(World)?.Object is { } own && own.Get<CharacterBody>() is { IsNoClip: false } && own.Get<Sitter>() is not { IsSeated: true }
            && FreeGround.Beside(World, own.Transform.Position, _shown.Where(s => _appearedIds.Contains(s.Key)).Select(s => (s.Value, IsWater(s.Key)))) is { } place)
        {
            // Puts the player between the camera and the new thing, as the camera's old place may be inside the thing, too.
            World.First<FollowCamera>()?.SwingTo(Angles.FromRotation(Angles.Look((own.Transform.Position - place) with { Y = 0f })).Y);
            // Set only after the swing, whose angle needs the old position.
            own.Transform.Position = place;
        }

        bool IsWater(string id) => Things[id] is { } thing && BuildingLimits.IsWater(thing.Kind.Entry);
    }

    private void TakeAwayThingsOfBlocked()
    {
        // Only the creator's game does this, and it removes the things from the room's document,
        // so for everybody.
        if (IsCreators && Client!.Document(Kind).All.Where(static e => Acquaintances.Instance.IsBlocked(e.Maker)).ToArray() is { Length: > 0 } theirs)
        {
            Client!.Edit(Kind, theirs.Select(static e => e with { Value = [] }));
            foreach (string id in theirs.Select(static e => IdOf(e.Number)).Where(Things.Take))
            {
                Change(id, isOwn: false);
            }
        }
    }

    private void UpdateVisibleBuilders()
    {
        if (Client is not { } client || IsComingHome)
        {
            return;
        }

        foreach (var thing in Things.Where(t => !IsMine(t) && !Shows(t.Maker)).ToArray())
        {
            Things.Take(thing.Id);
            Change(thing.Id);
        }

        // Offers all entries that don't stand here to Receive again, including those just taken
        // away. Its call of Shows lets in only the makers who may be seen now.
        Receive([.. client.Document(Kind).All.Where(e => Things[IdOf(e.Number)] is null)]);
    }

    private static long NumberOf(string id) => Convert.ToInt64(id, 16);

    /// <summary>
    /// Twelve hexadecimal digits with leading zeros: 42 is 00000000002a. NumberOf has to lead back
    /// to the same id, as Receive compares the two as text.
    /// </summary>
    private static string IdOf(long number) => number.ToString("x12", null);

    private static DocumentEntry EntryOf(PlacedThing thing) => new(NumberOf(thing.Id), thing.Maker, Encoding.UTF8.GetBytes(thing.ToText()));

    private void Change(string id, bool isOwn = true)
    {
        Version++;
        if (!isOwn)
        {
            _changedByOthers.Add(id);
        }
        else if (Things[id] is null || _shown.ContainsKey(id))
        {
            UpdateObject(id);
        }
        else
        {
            UpdateObjectLater(id);
        }
    }

    private void UpdateObjectLater(string id)
    {
        if (_queuedIds.Add(id))
        {
            _showQueue.Enqueue(id);
        }
    }

    private bool IsBesideSomebody(string id)
    {
        var (it, next) = (ObjectOf(id), Things[id] is { } thing ? Transform.Position + thing.Form.Place : (Vector3?)null);
        if ((it?.Transform.Position ?? next) is not { } now)
        {
            return false;
        }

        var box = it?.GetBelow<MeshRenderer>() is null ? new Bounds(now, now) : Bounds.Of(it);
        // Instead of moving the box to the new place, the body is moved back by the same way. If a
        // thing goes from x = 0 to x = 10, a person at 10 is tested as if at 0, so both the old
        // and the new place are covered.
        var way = next is { } there ? there - now : Vector3.Zero;
        return World.Live<Person>().Any(p => IsNear(p.Transform.Point(Hips)) || IsNear(p.Transform.Point(Hips) - way));

        bool IsNear(Vector3 body) => Vector3.Distance(Vector3.Clamp(body, box.Min, box.Max), body) < PersonalSpaceMetres;
    }

    private bool IsAt(SceneObject it, Form form) =>
        it.Transform.Position == Transform.Position + form.Place && it.Transform.Rotation == form.Turn && it.Transform.LocalScale == form.Size;

    private void UpdateObject(string id, bool isOwn = true)
    {
        if (Things[id] is not { } thing)
        {
            if (_shown.Remove(id, out var gone))
            {
                // Whoever sits on it is released before the seats are destroyed.
                FreeSeats(gone);
                gone.Destroy();
            }

            return;
        }

        var (place, turn, size, color) = thing.Form;
        if (!_shown.TryGetValue(id, out var it))
        {
            _shown[id] = it = World.Spawn(thing.Kind.Template, Transform.Position + place, turn, Transform);
            it.Add(new RoomName { Name = id });
            if (thing.Number is { } number && (IsMine(thing) || _numberSigns.Count < MostNumberSigns))
            {
                var sign = it.AddChild("Number", new Vector3(0f, NumberHeightMetres, 0f));
                sign.Add<TextLabel>(t => (t.Text, t.LetterMetres) = ($"ID {number}", 0.3f));
                sign.ActiveSelf = IsBuilding;
                _numberSigns.Add(sign);
            }

            if (_knocksLoose)
            {
                it.Add<LooseBrick>(b => b.BeforeMove = () => FreeSeats(it));
            }
        }

        it.Get<LooseBrick>()?.PutBack();
        if (!IsAt(it, thing.Form))
        {
            FreeSeats(it);
            if (!isOwn)
            {
                World.Get<PhysicsWorld>().PrepareTeleport(it);
            }

            it.Transform.SetPositionAndRotation(Transform.Position + place, turn);
            // Starts from the full size each time, so that the shrinking below doesn't add up over
            // several updates.
            it.Transform.LocalScale = size;
            foreach (var free in World.All<KeptFree>())
            {
                it.Transform.LocalScale *= free.ShrinkFactor(it.Transform.Position, Bounds.Of(it));
            }
        }

        // A negative product means an odd number of mirrored axes: (-1, 1, 1) is mirrored, but
        // (-1, 1, -1) is only a half turn.
        it.GetOrAdd<Dye>().Show(color, thing.Pattern, size.X * size.Y * size.Z < 0f, _look);
        it.Get<FramedPhoto>()?.Photo = thing.Photo;
        it.Get<FramedPhoto>()?.OwnPhoto = thing.Kind.Name == ThingKind.OwnFrame && MayChange(thing) ? World.Get<OwnFrames>()[id] : null;
    }

    private static void FreeSeats(SceneObject it)
    {
        foreach (var seat in it.AllBelow<Seat>())
        {
            seat.Sitter?.Get<Sitter>()?.SetDown();
        }
    }
}
