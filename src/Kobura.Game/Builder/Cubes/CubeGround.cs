using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Builder;

/// <summary>A floor on which everybody puts up cubes and takes them away. Its object is the middle.</summary>
public sealed class CubeGround : SharedGround
{
    // Somebody may bring thousands at once: no frame waits longer for them than these milliseconds and one block.
    private const double LongestDrawing = 3d;

    private const float FreeEvery = 0.5f;

    /// <summary>So many cubes that strangers took away are no longer a hole for a window.</summary>
    private const int Much = 20;

    /// <summary>So many that friends took away are more than a change to the house. Of a small one it is half.</summary>
    private const int MuchOfFriend = 100;

    private readonly Dictionary<(int X, int Y, int Z), SceneObject> _blocks = [];
    private readonly HashSet<(int X, int Y, int Z)> _changed = [];

    // What others have changed since the last look.
    private readonly HashSet<(int X, int Y, int Z)> _told = [];

    // What others took away from the player's land, who did, and who had put it up if that was somebody else. The room goes on without it; the land at home
    // only if that was a friend, as long as they are one.
    private readonly Dictionary<long, (byte Cube, long By, long Giver)> _taken = [];

    // What is done about each of them who takes away much: they can give a little back and take something else as often as they like.
    private readonly Dictionary<long, Ration> _alarms = [];

    // What friends had taken when the land was kept as it was before. They may give it back and take something else.
    private readonly Dictionary<long, byte> _kept = [];

    // How much all friends have taken since then, also on other days, and how much of that before the player came here.
    private int _takenSince, _takenBefore;

    // Friends who build a house anew take away a little all the time.
    private readonly Ration _changes = new(600, atOnce: 1);

    // Cubes that others put up in the player's land, so that they can go later with who did.
    private readonly Dictionary<long, (byte Cube, long By)> _given = [];

    // What the player has put up last. Nobody gives them the same: it may have stood there for a moment before theirs arrived.
    private readonly Dictionary<long, byte> _own = [];

    // Which of those other guests took away in the land of somebody else, and who did.
    private readonly Dictionary<long, long> _takenByGuests = [];

    // Where the player has built in the place of others whom they don't see, and who may take that back.
    private readonly HashSet<long> _inPlaceOfOthers = [];

    // Cubes of later games, which this one can only keep. They stay in the player's land, wherever the player is meanwhile.
    private DocumentEntry[] _later = [];

    // The player's land as it was when they came back to their room.
    private DocumentEntry[] _home = [];

    private Circle? _circle;
    private float _untilFreed;

    // The height to which the player was put last, in cubes.
    private int _raised;

    public CubeGrid Cubes { get; } = new();

    /// <summary>Whether everything that is built can be seen.</summary>
    public bool IsShown => _changed.Count + _told.Count == 0;

    protected override DocumentKind Kind => DocumentKind.Cubes;

    protected override IEnumerable<DocumentEntry> Entries => Cubes.All.Select(c => new DocumentEntry(c.Number, GiverOf(c.Number, c.Cube), [c.Cube]));

    protected override bool HasMoreAtHome => _taken.Any(t => Cubes[t.Key] == 0 && t.Value.Giver == 0);

    /// <summary>The player's land. Anybody can take away any cube, so what is gone by strangers stands there again next time.</summary>
    private IEnumerable<DocumentEntry> Land => LandWithout([.. Acquaintances.Instance.Friends.Select(static f => f.Id)]);

    /// <summary>What strangers have put up in the player's land, who may have gone for good.</summary>
    private IEnumerable<DocumentEntry> OfStrangers => IsAlone || IsCreators ? Entries.Where(c => IsStranger(c.Maker)) : [];

    public bool HasStrangers => OfStrangers.Any();

    internal DocumentEntry[] Standing => [.. Entries];

    /// <summary>Whether nothing stands in the player's land, whatever others have taken away here.</summary>
    internal bool IsLandEmpty => !Land.Any();

    private string TakenFile => ServerFiles.Own($"{Folder}/{Object.Scene.Name}.taken");

    private Vector3 Corner => Transform.Position - new Vector3(CubeGrid.Side / 2f, 0f, CubeGrid.Side / 2f);

    /// <param name="takers">Whatever these accounts took away is gone.</param>
    private IEnumerable<DocumentEntry> LandWithout(HashSet<long> takers)
    {
        var missing = _taken.Where(t => !takers.Contains(t.Value.By)).Select(static t => EntryOf(t.Key, t.Value)).ToDictionary(static c => c.Number);
        DocumentEntry[] all =
        [
            .. missing.Values, .. Entries.Where(c => !missing.ContainsKey(c.Number)),
            .. _later.Where(c => Cubes[c.Number] == 0 && !missing.ContainsKey(c.Number)).Select(c => c with { Maker = GiverOf(c.Number, c.Value[0]) }),
        ];

        // Others can take away from a large land, and fill the room that this makes: the player's own comes before all that they put there.
        return (all.Length <= CubeGrid.Most ? all : all.OrderBy(static c => c.Maker == 0 ? 0 : Acquaintances.Instance.Friends.Any(f => f.Id == c.Maker) ? 1 : 2)
            .Take(CubeGrid.Most)).OrderBy(static c => c.Number);
    }

    /// <summary>The middle of a cube in the world.</summary>
    public Vector3 MiddleOf(int number)
    {
        var (x, y, z) = CubeGrid.PlaceOf(number);
        return Corner + new Vector3(x + 0.5f, y + 0.5f, z + 0.5f);
    }

    /// <summary>All that shows here. Cubes of different players are one piece.</summary>
    internal IEnumerable<SceneObject> Shown => _blocks.Values;

    /// <summary>Shows once more, by itself, what an account has put up in this room.</summary>
    internal SceneObject ShowAlone(long maker)
    {
        var (theirs, it) = (new CubeGrid(), World.Create("Cubes of one"));
        foreach (var cube in Client?.Document(Kind).All.Where(c => c.Maker == maker) ?? [])
        {
            theirs.Set(cube.Number, cube.Value[0]);
        }

        it.Transform.Position = Corner;
        foreach (var mesh in CubeBlock.All(theirs))
        {
            it.AddChild("Cubes").Add<MeshRenderer>(r => (r.Mesh, r.Material) = (mesh, CubeFace.Material));
        }

        return it;
    }

    /// <summary>The cube that a ray meets, and the free place before what it meets.</summary>
    public (int? Cube, int? Before) Meet(Vector3 from, Vector3 way, float farthest) => Cubes.Meet(from - Corner, way, farthest);

    /// <summary>Puts a cube up, or takes one away with 0. In a room the first of two gets the place.</summary>
    public void Set(int number, byte cube)
    {
        _given.Remove(number);
        _takenByGuests.Remove(number);
        _own[number] = cube;
        if (Client is not null)
        {
            var wanted = new DocumentEntry(number, 0, cube == 0 ? [] : [cube]);

            // What the player doesn't see makes room.
            bool isTaken = !wanted.IsGone && Client.Document(Kind)[number] is { } there && IsUnseen(there.Maker);
            _ = isTaken ? _inPlaceOfOthers.Add(number) : _inPlaceOfOthers.Remove(number);
            Tell(isTaken ? [wanted with { Value = [] }, wanted] : [wanted], answer =>
            {
                // Who has lost the connection goes on building.
                if (answer == RoomRefusal.NotConnected)
                {
                    if (cube > 0)
                    {
                        // It is newer than what somebody has taken there, also if the connection never comes back.
                        _taken.Remove(number);
                    }

                    Change(number, cube);
                }
                else if (answer == RoomRefusal.None && Client?.Document(Kind)[number] is { } told && told.Value[0] != Cubes[number])
                {
                    // It stood there when the connection broke, too, and nobody tells that it does again.
                    Hear([told]);
                }
            });
        }
        else
        {
            Change(number, cube);
        }

        if (cube > 0)
        {
            QuessaStatistics.Instance.postStat(DoStats.BUILD_OBJECT);
        }
    }

    /// <summary>The cube that the player has put up there last, whatever others have made of it; 0 for none.</summary>
    internal byte OwnAt(long number) => _own.GetValueOrDefault(number);

    /// <summary>Whether nothing of theirs is there because the player wanted that.</summary>
    internal bool HasTakenAway(long number) => _own.TryGetValue(number, out byte cube) && cube == 0;

    /// <summary>Whether that holds for any place.</summary>
    internal bool HasClearedUp => _own.ContainsValue(0);

    public void TakeStrangersAway() => Change([.. OfStrangers.Select(static c => c with { Value = [] })]);

    /// <summary>How much of such a land stands here, from 0 to 1.</summary>
    internal float Has(string land) => CubeText.Read(land) is { Count: > 0 } cubes ? cubes.Count(c => Cubes[c.Number] == c.Value[0]) / (float)cubes.Count : 0f;

    /// <summary>Writes the land as it is now, on any thread and whatever is built meanwhile.</summary>
    public Func<string> Copy()
    {
        DocumentEntry[] cubes = [.. Land];
        return () => CubeText.Write(cubes);
    }

    protected override string Write() => CubeText.Write(Land);

    protected override bool Begin(string? text)
    {
        if ((text is null ? [] : CubeText.Read(text)) is not { } cubes)
        {
            return false;
        }

        _taken.Clear();
        _kept.Clear();
        _takenBefore = _takenSince;
        _later = text is null ? _later : [.. cubes.Where(static c => CubeGrid.IsOfLater(c.Number, c.Value[0]))];

        // It may be older than what the player has decided about others.
        _circle = null;
        if (text is not null || !IsCreators)
        {
            _given.Clear();
            _own.Clear();
            _takenByGuests.Clear();
            _inPlaceOfOthers.Clear();
            cubes.ForEach(NoteGiver);
            cubes.FindAll(c => !_given.ContainsKey(c.Number)).ForEach(c => _own[c.Number] = c.Value[0]);
        }

        if (IsComingHome)
        {
            // The player comes back to their room, which is about to tell what is left of it.
            _home = [.. Entries];
            KeepAtHome();
        }

        foreach (var (number, _) in Cubes.All.ToArray())
        {
            Change(number, 0);
        }

        Hear(cubes);
        return true;
    }

    protected override void KeepAtHome()
    {
        foreach (var (number, cube) in Cubes.All)
        {
            _taken[number] = (cube, 0, GiverOf(number, cube));
        }
    }

    protected override void BringAlong() => Tell(_taken.Where(t => Cubes[t.Key] == 0).Select(static t => EntryOf(t.Key, t.Value)));

    /// <summary>What they have built where their cubes still stand in the room would be mixed with those.</summary>
    protected override bool KeepChanges(string? left)
    {
        var home = _home.ToDictionary(static c => c.Number, static c => c.Value[0]);
        var before = (CubeText.Read(left ?? "") ?? []).ToDictionary(static c => c.Number, static c => c.Value[0]);
        var there = Client!.Document(Kind);
        DocumentEntry[] other = [.. there.All.Where(c => c.Maker == Client.Me!.Account && home.GetValueOrDefault(c.Number) != c.Value[0])];
        DocumentEntry[] changed = Array.FindAll(other, c => before.GetValueOrDefault(c.Number) == c.Value[0]);
        bool isAnother = IsAnother(other.Length, changed.Length, there.CountOf(Client.Me!.Account), Much);
        if (!isAnother)
        {
            Tell([.. changed.Select(static c => c with { Value = [] }), .. _home.Where(c => changed.Any(o => o.Number == c.Number))]);
        }
        else if (home.Count > 0)
        {
            string land = CubeText.Write(_home);
            var memory = World.Get<BuilderMemory>();

            // Several may have built on it here, each with an account.
            memory.LandBefore = land == left ? memory.LandBefore ?? land : land;
            WaitingLands.Add(land, static name => $"Another land stood here. It is kept as \"{name}\"");
        }

        _home = [];
        return isAnother;
    }

    protected override void KeepLost(string before)
    {
        var now = Land.ToDictionary(static c => c.Number, static c => c.Value[0]);
        var all = CubeText.Read(before) ?? [];
        int lost = all.Count(c => now.GetValueOrDefault(c.Number) != c.Value[0] && _own.GetValueOrDefault(c.Number, c.Value[0]) == c.Value[0]
            && _taken.GetValueOrDefault(c.Number).By == 0 && !Acquaintances.Instance.IsBlocked(c.Maker) && !IsStranger(c.Maker));
        if (lost >= Math.Clamp(all.Count / 2, Much, MuchOfFriend))
        {
            WaitingLands.Add(before, static name => $"Another land stood here. It is kept as \"{name}\"");
        }

        // They may have taken it just before the player went, or become friends since.
        if (_taken.Count(t => _kept.GetValueOrDefault(t.Key) != t.Value.Cube && Acquaintances.Instance.Friends.Any(f => f.Id == t.Value.By)) >= Much)
        {
            WaitingLands.Add(
                CubeText.Write(LandWithout([])), static name => $"Friends change your land. As it was before, it is kept as \"{name}\"");
        }
    }

    protected override void Hear(IReadOnlyList<DocumentEntry> news)
    {
        HashSet<long> unseen = [.. news.Select(static e => e.Maker).Distinct().Where(IsUnseen)];
        foreach (var entry in news)
        {
            if (IsCreators)
            {
                Remember(entry);
            }
            else
            {
                // A guest who has a copy of the land didn't build all of it.
                NoteGiver(entry);
                NoteTaker(entry);
            }

            byte cube = !unseen.Contains(entry.Maker) ? (entry.IsGone ? (byte)0 : entry.Value[0])
                : _takenByGuests.ContainsKey(entry.Number) ? OwnAt(entry.Number) : (byte)0;
            Change(entry.Number, cube, Client is null || entry.Maker == Client.Me?.Account);
        }
    }

    private void NoteTaker(DocumentEntry told)
    {
        if (!told.IsGone && told.Maker != 0 && told.Maker == Client?.Me?.Account)
        {
            // It can be from another day.
            _own.TryAdd(told.Number, told.Value[0]);
        }

        if (told.Maker > 0 && told.Maker != Client?.Me?.Account && told.Maker != Client?.Room?.Creator && OwnAt(told.Number) is > 0 and var own
            && (told.IsGone || told.Value[0] != own))
        {
            _takenByGuests[told.Number] = told.Maker;
        }
        else
        {
            _takenByGuests.Remove(told.Number);
        }
    }

    /// <summary>
    /// Whom the player has blocked takes nothing away that they build with others: here it stands all the same, and at the others soon again. That goes one by
    /// one, since the room lets guests put up only so many, and the player builds on. Where whoever took it has put up something else nobody quarrels about the
    /// place.
    /// </summary>
    private void PutBack()
    {
        if (_takenByGuests.Count == 0 || Client is not { Room: not null } client)
        {
            return;
        }

        HashSet<long> unseen = [.. _takenByGuests.Values.Distinct().Where(IsUnseen)];
        if (_takenByGuests.Where(t => unseen.Contains(t.Value) && !_inPlaceOfOthers.Contains(t.Key) && client.Document(Kind)[t.Key] is null)
            .Take(1).ToArray() is [var (number, taker)])
        {
            _takenByGuests.Remove(number);
            client.Edit(Kind, [new DocumentEntry(number, 0, [OwnAt(number)])], answer =>
            {
                if (answer == RoomRefusal.TooFast && client == Client && OwnAt(number) > 0)
                {
                    _takenByGuests[number] = taker;
                    Change(number, OwnAt(number));
                }
            });
        }
    }

    protected override void OnStart()
    {
        _takenSince = GameState.IsRunning && int.TryParse(GameState.Storage.ReadText(TakenFile), CultureInfo.InvariantCulture, out int taken) ? taken : 0;
        base.OnStart();
    }

    protected override void OnDestroy()
    {
        if (GameState.IsRunning && (_takenSince > 0 || GameState.Storage.Exists(TakenFile)))
        {
            GameState.Storage.TryWriteText(TakenFile, _takenSince.ToString(CultureInfo.InvariantCulture));
        }

        base.OnDestroy();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        if (_circle != Acquaintances.Instance.Circle)
        {
            _circle = Acquaintances.Instance.Circle;
            if (_taken.Count > 0)
            {
                // Who is no friend any more has taken nothing from the land at home.
                SaveAnew();
            }

            UndoOfBlocked();
            LookAgain();
            LookAtOnce();
        }

        if (_told.Count > 0 && IsTimeToLook())
        {
            _changed.UnionWith(_told);
            _told.Clear();
            _untilFreed = 0f;
        }

        long began = Stopwatch.GetTimestamp();
        while (_changed.Count > 0 && Stopwatch.GetElapsedTime(began).TotalMilliseconds < LongestDrawing)
        {
            var block = _changed.First();
            _changed.Remove(block);
            Show(block);
        }

        _untilFreed -= seconds;
        if (_untilFreed <= 0f)
        {
            _untilFreed = FreeEvery;
            KeepWhatFriendsTake();
            PutBack();
            if (_told.Count == 0)
            {
                FreeAll();
            }
        }
    }

    private void Remember(DocumentEntry told)
    {
        byte here = Cubes[told.Number];
        long giver = GiverOf(told.Number, here);
        bool isWelcome = told.Maker == Client!.Me!.Account || Acquaintances.Instance.Friends.Any(f => f.Id == told.Maker);
        var taken = _taken.GetValueOrDefault(told.Number);
        bool isBack = !told.IsGone && taken.Cube == told.Value[0];
        if (!isBack && (told.IsGone || told.Value[0] != here))
        {
            // Who takes a cube away and puts it back has given nothing, nor who was faster with the same one.
            NoteGiver(told);
        }
        else if (isBack)
        {
            // Nor is it the player's own now.
            NoteGiver(told with { Maker = taken.Giver });
        }

        if (isBack || (!told.IsGone && told.Maker == Client.Me.Account))
        {
            if (_taken.Remove(told.Number))
            {
                // What the player put there without a connection stands there already.
                SaveAnew();
            }
        }
        else if (!told.IsGone && isWelcome && taken.Cube > 0)
        {
            // Who puts something else in the place of what is gone has taken that, whoever did before.
            _taken[told.Number] = (taken.Cube, told.Maker, taken.Giver);
            SaveAnew();
        }
        else if (told.Maker != 0 && told.Maker != Client.Me.Account && here > 0 && (told.IsGone || told.Value[0] != here)
            && giver != told.Maker)
        {
            // What they only put back was never theirs.
            _taken.TryAdd(told.Number, (here, told.Maker, giver));

            // Who clears away what another stranger has put up takes nothing of the player's.
            HashSet<long> builders = [0, .. Acquaintances.Instance.Friends.Select(static f => f.Id)];
            if (!isWelcome && builders.Contains(giver)
                && _taken.Count(t => t.Value.By == told.Maker && builders.Contains(t.Value.Giver)) == Much
                && Client.Players.FirstOrDefault(p => p.Account == told.Maker) is { } guest && IsTimeForAlarm(told.Maker))
            {
                World.Interface.Notice($"\"{guest.Name}\" takes away much of your land. Next time it is whole again, and at once if you block them");
            }
        }
        else if (told.IsGone && told.Maker != 0 && told.Maker == giver)
        {
            // What they had put up themselves isn't lost.
            _own[told.Number] = 0;
        }
    }

    /// <summary>
    /// What friends take away is gone at home, too. So all of the land gets a name as it was before, also if they did it while the player was away, or
    /// before they were friends. When it isn't much it does so now and then: in a large land it can be the one house that there is.
    /// </summary>
    private void KeepWhatFriendsTake()
    {
        if (!IsHome || IsAlone || _taken.Count == 0)
        {
            return;
        }

        // Several can take a little each, or one a little each day.
        var counts = _taken.Where(t => _kept.GetValueOrDefault(t.Key) != t.Value.Cube).CountBy(static t => t.Value.By).ToDictionary();
        var takers = Acquaintances.Instance.Friends.Select(f => (Friend: f, More: counts.GetValueOrDefault(f.Id))).Where(static t => t.More > 0).ToList();
        _takenSince = _takenBefore + takers.Sum(static t => t.More);
        bool isMuch = _takenSince >= Math.Clamp((Cubes.Count + _taken.Count) / 2, Much, MuchOfFriend);
        if (takers.Count > 0 && takers.MaxBy(static t => t.More).Friend is var friend
            && (isMuch ? IsTimeForAlarm(friend.Id) : _takenSince >= Much && _changes.Take(World.Time.RealNow)))
        {
            foreach (var (number, (cube, _, _)) in _taken)
            {
                _kept[number] = cube;
            }

            WaitingLands.Add(CubeText.Write(LandWithout([])), name => isMuch
                ? $"\"{friend.Name}\" changes much of your land. As it was before, it is kept as \"{name}\""
                : $"Friends change your land. As it was before, it is kept as \"{name}\"");
            _takenSince = _takenBefore = 0;
        }
    }

    private bool IsTimeForAlarm(long taker)
    {
        if (!_alarms.TryGetValue(taker, out var alarms))
        {
            _alarms[taker] = alarms = new Ration(60, atOnce: 1);
        }

        return alarms.Take(World.Time.RealNow);
    }

    private void NoteGiver(DocumentEntry told)
    {
        if (!told.IsGone && told.Maker != 0 && told.Maker != Client?.Me?.Account && _own.GetValueOrDefault(told.Number) != told.Value[0])
        {
            _given[told.Number] = (told.Value[0], told.Maker);
        }
    }

    /// <summary>Somebody else's cube as it was: nobody is to blame for what they only have back.</summary>
    private static DocumentEntry EntryOf(long number, (byte Cube, long By, long Giver) taken) => new(number, taken.Giver, [taken.Cube]);

    /// <summary>Account of somebody else who has put up such a cube there; 0 for nobody.</summary>
    private long GiverOf(long number, byte cube) => _given.TryGetValue(number, out var given) && given.Cube == cube ? given.By : 0;

    /// <summary>Whomever the player blocks leaves nothing behind in the player's land, and no holes; also when the room is long over.</summary>
    private void UndoOfBlocked()
    {
        if (!IsAlone && !IsCreators)
        {
            return;
        }

        foreach (long number in _taken.Where(static t => Acquaintances.Instance.IsBlocked(t.Value.Giver)).Select(static t => t.Key).ToArray())
        {
            _taken.Remove(number);
        }

        DocumentEntry[] undone =
        [
            .. Entries.Where(static c => Acquaintances.Instance.IsBlocked(c.Maker)).Select(static c => c with { Value = [] }),
            .. _taken.Where(static t => Acquaintances.Instance.IsBlocked(t.Value.By)).Select(static t => EntryOf(t.Key, t.Value)),
        ];
        if (undone.Count(c => c.IsGone && (IsAlone || Client!.Document(Kind)[c.Number]?.Maker == Client.Me!.Account)) >= MuchOfFriend)
        {
            // They have built it here on other days. Friends quarrel, and are friends again on the next one.
            WaitingLands.Add(Write());
        }

        Change(undone);
    }

    private void Change(DocumentEntry[] entries)
    {
        if (IsAlone)
        {
            Hear(entries);
        }
        else
        {
            Tell(entries);
        }
    }

    /// <summary>In the rooms of others, too, whom the player has blocked shuts them in with no cubes and lifts them up with none.</summary>
    private bool IsUnseen(long maker) => Client is { IsCreator: false } client && maker != client.Me?.Account && IsOfBlocked(maker);

    private void LookAgain()
    {
        if (Client is { IsCreator: false } client)
        {
            // Without a connection the room hasn't heard yet what the player has changed.
            var wanted = client.Expected(Kind);
            Hear([.. client.Document(Kind).All.Where(e => wanted[e.Number].Value == e.Value)]);
            foreach (var (number, taker) in _takenByGuests.ToArray())
            {
                Change(number, IsUnseen(taker) ? OwnAt(number) : client.Document(Kind)[number]?.Value[0] ?? 0);
            }
        }
    }

    /// <summary>
    /// Whoever stands where a whole land has come, or a cube of somebody else, gets on top of it. In a house that is the cube, and not the roof above.
    /// </summary>
    private void FreeAll()
    {
        foreach (CharacterBody body in World.Live<CharacterBody>())
        {
            var at = body.Transform.Position - Corner + new Vector3(0f, 0.5f, 0f);
            var (x, y, z) = ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y), (int)MathF.Floor(at.Z));
            if (Cubes[x, y, z] > 0 && body.Object.Get<NetView>() is not { IsMine: false })
            {
                bool hasRoom = Cubes[x, y + 1, z] == 0 && Cubes[x, y + 2, z] == 0;
                int top = hasRoom ? y + 1 : Enumerable.Range(y, CubeGrid.High - y).Last(i => Cubes[x, i, z] > 0) + 1;
                body.Transform.Position = Corner + new Vector3(x + 0.5f, top, z + 0.5f);
                if (body.Object.Get<Avatar>() is { IsOwn: true })
                {
                    // Friends may raise a tower under somebody. Only who has come down since is thrown.
                    if (y < _raised)
                    {
                        NoteMoved();
                    }

                    _raised = top;
                }
            }
        }
    }

    /// <param name="isOwn">Whether the player waits for it.</param>
    private void Change(long number, byte cube, bool isOwn = true)
    {
        if (!Cubes.Set(number, cube))
        {
            return;
        }

        Version++;
        var (x, y, z) = CubeGrid.PlaceOf((int)number);

        // A cube at the rim hides and shades its neighbours in the next block.
        for (int i = 0; i < 27; i++)
        {
            var (a, b, c) = (x + (i % 3) - 1, y + (i / 3 % 3) - 1, z + (i / 9) - 1);
            if (CubeGrid.IsInside(a, b, c))
            {
                (isOwn ? _changed : _told).Add((a / CubeBlock.Size, b / CubeBlock.Size, c / CubeBlock.Size));
            }
        }
    }

    private void Show((int X, int Y, int Z) which)
    {
        if (_blocks.Remove(which, out var old))
        {
            old.Destroy();
        }

        var block = new CubeBlock(Cubes, which.X * CubeBlock.Size, which.Y * CubeBlock.Size, which.Z * CubeBlock.Size);
        if (block.Draw() is not { } mesh)
        {
            return;
        }

        var it = _blocks[which] = World.Create(string.Create(CultureInfo.InvariantCulture, $"Cubes {which.X} {which.Y} {which.Z}"));
        it.Transform.SetParent(Transform, keepWorld: false);
        it.Transform.Position = Corner;
        it.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (mesh, CubeFace.Material));
        foreach (var (center, size) in block.Solids())
        {
            it.Add<BoxCollider>(b => (b.Center, b.Size) = (center, size));
        }
    }
}
