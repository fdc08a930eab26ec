using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Social;
using Kobura.Protocol.Accounts;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Builder;

/// <summary>
/// A ground on which players build. What stands there is the player's own and kept in a file. Who opens a room brings it along,
/// and all build on; in the room of somebody else stands what belongs there.
/// </summary>
public abstract class SharedGround : Component
{
    private const float SavePause = 1.5f;

    /// <summary>Seconds by which the server may have begun to weigh later than this game.</summary>
    private const float Travelling = 1f;

    /// <summary>Seconds in which all pieces of what was built arrive.</summary>
    private const float Arriving = 6f;

    /// <summary>Seconds between two looks at what others have changed: a large wall that flashes hurts the eyes, and some children fall ill from it.</summary>
    private const double LookEvery = 0.35;

    /// <summary>The same for who was just put elsewhere again and again by what others build in their place.</summary>
    private const double LookLater = 10;

    private Task _writing = Task.CompletedTask;
    private RoomsClient? _client;
    private int _savedVersion;
    private float _unsaved;
    private long _room;

    // When the server began to weigh what the player places, and when it will begin anew for who was refused; in real seconds.
    private double _weighedSince = double.NegativeInfinity, _freshAt = double.PositiveInfinity;

    // False as long as this is somebody else's.
    private bool _isHome = true;

    // Until the player is at home again in the own room, however often they come back.
    private float _untilHome;

    // What the room had of the player's ground when they left it.
    private string? _left;

    private double _nextLook;

    private readonly Ration _moved = new(LookLater, atOnce: 3);

    // What stood at home when the player came into the own room.
    private string? _before;

    // Where the player has what stands here. Another account has another land.
    private string _file = "";

    // While others have the file open. Whatever was written meanwhile would take its place.
    private bool _isUnread;

    /// <summary>How often anything has changed.</summary>
    public int Version { get; protected set; }

    protected abstract DocumentKind Kind { get; }

    /// <summary>All that stands here, as rooms know it.</summary>
    protected abstract IEnumerable<DocumentEntry> Entries { get; }

    /// <summary>Null for who plays alone.</summary>
    protected RoomsClient? Client => World.Room;

    public bool IsAlone => Client is null;

    /// <summary>Whether what stands here is the player's own and kept.</summary>
    public bool IsHome => _isHome;

    /// <summary>Whether the player has come into the own room and it still tells what stands there.</summary>
    protected bool IsComingHome => _untilHome > 0f;

    /// <summary>Whether what is built here is lost when the player leaves, although they may have here what they like.</summary>
    public bool IsForeign => !_isHome && _untilHome <= 0f && MayLoad;

    /// <summary>Whether anything that the player built here lies on this machine, be it an empty ground.</summary>
    public bool IsStored => GameState.Storage.Exists(_file);

    /// <summary>Whether the player has opened the room.</summary>
    public bool IsCreators => Client is { Room: { } room, Me: { } me } && room.Creator == me.Account;

    /// <summary>Where the game keeps what was built.</summary>
    internal string Folder => Kind.Name;

    private string FileOfNow => ServerFiles.Own($"{Folder}/{Object.Scene.Name}.txt");

    // What home and the own room had when they last agreed. Back-ups leave such files out.
    private string LeftFile => ServerFiles.Own($"{Folder}/{Object.Scene.Name} left{KeptFiles.Sent}");

    // A room that plays in somebody's world isn't, even if the player has opened it.
    private bool IsOwn => Client is not { Room: { } room } || (IsCreators && room.Properties.GetValueOrDefault(RoomKeys.World) is null);

    // What the player has loaded in the own room and doesn't keep is no part of the own ground after a visit elsewhere either.
    private bool IsLent
    {
        get => Client?.Room?.Properties.GetValueOrDefault(RoomKeys.Lent(Kind)) is true;
        set
        {
            if (IsCreators && IsLent != value)
            {
                Client!.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.Lent(Kind)] = value ? true : null });
            }
        }
    }

    /// <summary>All that stands here, as <see cref="Load"/> takes it.</summary>
    public string Text => Write();

    /// <summary>Whether the player may have something else stand here: who plays alone, and who opened the room.</summary>
    public bool MayLoad => !_isUnread && Client is not { IsCreator: false };

    /// <summary>
    /// Has all of such a text stand here instead of what does now, for everybody in the room. False if the player may not, or if it
    /// can't be read; then nothing has changed.
    /// </summary>
    /// <param name="keeps">Whether it replaces what the player has built. Otherwise that stays in its file, and is there again next time.</param>
    public bool Load(string text, bool keeps = true) => Load(() => Begin(text), keeps);

    /// <param name="begin">Has it stand here; false if it can't be read.</param>
    protected bool Load(Func<bool> begin, bool keeps)
    {
        if (!MayLoad)
        {
            return false;
        }

        Save();
        KeepLost();
        if (!begin())
        {
            return false;
        }

        (_isHome, _untilHome, IsLent) = (keeps && IsOwn, 0f, !keeps);
        if (Client is { } client)
        {
            _before = _isHome ? Write() : null;
            var after = Entries.ToDictionary(static e => e.Number);
            var before = client.Expected(Kind);
            var gone = before.Values.Where(e => !e.IsGone && (!after.TryGetValue(e.Number, out var now) || !(Kind.IsOwned || now.Value.AsSpan().SequenceEqual(e.Value))))
                .Select(static e => e with { Value = [] }).ToArray();
            var news = after.Values.Where(e => !before.TryGetValue(e.Number, out var old) || !old.Value.AsSpan().SequenceEqual(e.Value));
            client.Edit(Kind, [.. gone, .. news], answer =>
            {
                Hear(answer);
                if (answer != RoomRefusal.None && (Kind.IsOwned || answer != RoomRefusal.NotYours) && Client == client)
                {
                    // Now stands here what others see. Where only somebody was faster with a cube, the room has told that.
                    Begin(null);
                    Hear([.. client.Document(Kind).All]);
                }
            });
        }

        return true;
    }

    /// <summary>Who plays alone and has loaded something without keeping it has their own again.</summary>
    public void Return()
    {
        if (Client is null && !_isHome)
        {
            _isHome = true;
            Load();
        }
    }

    protected abstract string Write();

    /// <summary>Begins anew with what such a text holds, or with nothing; false if it can't be read.</summary>
    protected abstract bool Begin(string? text);

    /// <summary>Whatever the room is told now stands at home also if it refuses that.</summary>
    protected virtual void KeepAtHome()
    {
    }

    /// <summary>Whether something of the player's own stands at home and not in the room.</summary>
    protected abstract bool HasMoreAtHome { get; }

    /// <summary>All of the player's own stands in the room: what others had built at home and isn't there was taken away meanwhile.</summary>
    protected virtual void ForgetTaken()
    {
    }

    /// <summary>Has the room get what stands at home and not there.</summary>
    protected abstract void BringAlong();

    /// <summary>What the player has changed at home since they left the room, where it still stands as before, isn't lost, and what they took away is gone.</summary>
    /// <param name="left">What stood in the room when they left it, as <see cref="Write"/> has it; null if nobody knows.</param>
    /// <returns>Whether all that stood at home is kept under a name.</returns>
    protected abstract bool KeepChanges(string? left);

    /// <summary>
    /// Keeps what stood at home when the player came, if much of it is gone that neither they nor their friends have changed. Whatever others thought of to
    /// have it go, it isn't lost.
    /// </summary>
    /// <param name="before">As <see cref="Write"/> had it; empty if it is kept already.</param>
    protected abstract void KeepLost(string before);

    /// <summary>Whether so much differs between home and room that another ground stands at home.</summary>
    /// <param name="other">Of the player's own in the room, what isn't so at home.</param>
    /// <param name="changed">How much of that they have changed at home.</param>
    /// <param name="all">All of the player's own in the room.</param>
    /// <param name="much">So much is no single change, unless most of the ground has stayed.</param>
    protected static bool IsAnother(int other, int changed, int all, int much) => other >= much && (changed < other || other * 2 > all);

    /// <summary>Others have built something or taken it away.</summary>
    protected abstract void Hear(IReadOnlyList<DocumentEntry> news);

    /// <summary>Whether that account is neither the player's nor a friend's. As long as nobody knows those, there are no strangers.</summary>
    protected bool IsStranger(long maker) =>
        maker is > 0 and not DocumentEntry.SomebodyElse && (Client?.Me?.Account ?? AllStaticMemberVariable.basicUser?.accountNumber) is > 0 and var me && maker != me
        && Acquaintances.Instance.Circle is not null && Acquaintances.Instance.Friends.All(f => f.Id != maker);

    /// <summary>Whether the player has blocked who made it. What a room knows no maker of, its host has put there.</summary>
    protected bool IsOfBlocked(long maker) => Acquaintances.Instance.IsBlocked(maker == 0 ? Client?.Room?.Creator ?? 0 : maker);

    /// <summary>Whether it is time to show what others have changed. Ask only when there is something: the next time is a while later.</summary>
    protected bool IsTimeToLook()
    {
        if (World.Time.RealNow < _nextLook)
        {
            return false;
        }

        _nextLook = World.Time.RealNow + LookEvery;
        return true;
    }

    /// <summary>Call it when the player was put elsewhere for what others have built. Nobody is chased or thrown about by that.</summary>
    protected void NoteMoved()
    {
        if (!_moved.Take(World.Time.RealNow))
        {
            _nextLook = World.Time.RealNow + LookLater;
        }
    }

    /// <summary>What others have built shows at once, or is gone: the player has blocked somebody, or has a new friend.</summary>
    protected void LookAtOnce() => _nextLook = 0d;

    /// <summary>Tells the room, if there is one, what the player has built.</summary>
    protected void Tell(params IEnumerable<DocumentEntry> entries) => Tell(entries, static _ => { });

    /// <param name="entries">What has changed.</param>
    /// <param name="answered">Told whether the room has taken it, after the player has read why not.</param>
    protected void Tell(IEnumerable<DocumentEntry> entries, Action<RoomRefusal> answered)
    {
        if (Client is { } client)
        {
            DocumentEntry[] all = [.. entries];
            double now = World.Time.RealNow;
            if (client.Players.Count >= Limits.B_R_A_FOR_ROOMS_WITH() && now - _weighedSince >= Limits.B_REFRESH_TIME()
                && all.Any(e => !e.IsGone && client.Document(Kind)[e.Number] is null))
            {
                _weighedSince = now;
            }

            client.Edit(Kind, all, answer =>
            {
                Hear(answer);
                answered(answer);
            });
        }
    }

    /// <summary>What is kept at home has changed, though nothing that stands here.</summary>
    protected void SaveAnew() => _savedVersion = -1;

    protected override void OnStart() => Load();

    protected override void OnFrame(float seconds)
    {
        if (_isUnread && !TryRead())
        {
            return;
        }

        if (IsAlone && GameState.IsRunning && _file != FileOfNow)
        {
            Save();
            Load();
        }

        if ((Client?.Room?.Visit ?? 0) != _room)
        {
            _room = Client?.Room?.Visit ?? 0;
            Leave();
            Enter();
        }

        if (_untilHome > 0f && (_untilHome -= World.Time.RealDelta) <= 0f)
        {
            _isHome = true;

            // What friends have built meanwhile is kept too, even if nothing changes any more.
            SaveAnew();
            _before = KeepChanges(_left) ? null : _before;
            if (Client is { Me: { } me } client && client.Document(Kind).CountOf(me.Account) == 0)
            {
                // Somebody was faster here than the player, who brings the ground along.
                BringAlong();
            }
            else if (HasMoreAtHome)
            {
                World.Interface.Notice("Not all that you have built is in this room. The rest is safe where you play alone");
            }
            else
            {
                ForgetTaken();
            }
        }

        if (World.Time.RealNow > _freshAt)
        {
            _freshAt = double.PositiveInfinity;
            World.Interface.Notice("Others get what you build again", Roles.Success);
        }

        _unsaved = Version == _savedVersion ? 0f : _unsaved + seconds;
        if (_unsaved > SavePause)
        {
            Save();
        }
    }

    /// <summary>What comes next may read the file.</summary>
    protected override void OnDestroy()
    {
        Leave();
        _writing.Wait();
    }

    private static ServerSettings Limits => AllStaticMemberVariable.AISettings;

    private void Hear(RoomRefusal answer)
    {
        if (answer == RoomRefusal.TooHeavy)
        {
            _freshAt = _weighedSince + Limits.B_REFRESH_TIME() + Travelling;
        }

        // Somebody else was faster: that shows.
        if (answer is not (RoomRefusal.None or RoomRefusal.NotYours))
        {
            World.Interface.Notice(answer switch
            {
                RoomRefusal.NotMaster => "Only the host places things here",
                RoomRefusal.TooMuch => "There is no room for one more",
                RoomRefusal.Banned => "You may not build with others",
                RoomRefusal.TooHeavy =>
                    $"Only you see this one: others get things that weigh {Limits.B_LIMIT_P_PER_MINUTE()} in {Limits.B_REFRESH_TIME()} seconds",
                RoomRefusal.NoWater => $"Only you see this water: more than {BuildingLimits.PlayersWithWater} play here",
                RoomRefusal.NotConnected => "There is no connection. Others see what you build when it is back",
                _ => Reasons.Of(answer),
            }, Roles.Failure);
        }
    }

    private void Leave()
    {
        // As the room has it, however soon after the last change.
        Save();
        KeepLost();
        (_untilHome, _weighedSince, _freshAt) = (0f, double.NegativeInfinity, double.PositiveInfinity);
        _client?.Edited -= Hear;
        _client?.EditRefused -= Hear;
        _client = null;
    }

    private void Enter()
    {
        if (Client is { } client)
        {
            _client = client;
            client.Edited += Hear;
            client.EditRefused += Hear;
            _before = !IsOwn || !GameState.IsRunning ? null : _isHome ? Write() : GameState.Storage.TryReadText(_file);

            // A room that has waited for its host has yet to tell what stands there.
            if (IsOwn && client is { IsFirst: true, Players.Count: 1 } && client.Document(Kind).Count == 0)
            {
                IsLent = false;
                KeepAtHome();
                Tell(Entries);
                SaveAnew();
                return;
            }

            _left = GameState.Storage.TryReadText(LeftFile);
            (_isHome, _untilHome) = (false, IsOwn && !IsLent ? Arriving : 0f);
            Begin(null);
            Hear([.. client.Document(Kind).All]);
        }
        else
        {
            Return();
        }
    }

    /// <summary>As long as the player isn't at home, nothing is written there.</summary>
    private void KeepLost()
    {
        if (_client is not null && _isHome)
        {
            KeepLost(_before ?? "");
        }

        _before = null;
    }

    private void Hear(DocumentKind kind, IReadOnlyList<DocumentEntry> news)
    {
        if (kind == Kind)
        {
            Hear(news);
        }
    }

    private void Hear(DocumentKind kind, RoomRefusal answer)
    {
        if (kind == Kind)
        {
            Hear(answer);
        }
    }

    private void Load()
    {
        _file = FileOfNow;
        if (GameState.IsRunning && !TryRead())
        {
            Begin(null);
            World.Interface.Notice("What you built here can't be read now. Perhaps a virus scanner has it open. It comes as soon as it can.", Roles.Failure);
        }
    }

    /// <summary>False while others have the files open.</summary>
    private bool TryRead()
    {
        _isUnread = !GameState.Storage.TryHold(_file, out var file);
        using (file)
        {
            if (!_isUnread)
            {
                Read();
            }
        }

        return !_isUnread;
    }

    private void Read()
    {
        string? text = GameState.Storage.ReadText(_file);
        bool isRead = Begin(text);
        if ((text is null || !isRead) && GameState.Storage.Exists(LeftFile))
        {
            // What is lost here wasn't taken away.
            GameState.Storage.TryWriteText(LeftFile, "");
        }

        if (!isRead)
        {
            string aside = GameState.Storage.PutAside(_file);
            World.Log.Warn($"What was built here can't be read and is kept as {aside}");
            World.Interface.TellUnasked("What you built here can't be read", $"Nothing is deleted: it is kept as \"{aside}\".");
            Begin(null);
        }

        _savedVersion = Version;
    }

    /// <summary>Guests don't keep what belongs to somebody else's room.</summary>
    private void Save()
    {
        if (Version != _savedVersion && _isHome && !_isUnread && GameState.IsRunning)
        {
            var (storage, file, text) = (GameState.Storage, _file, Write());
            string? leftFile = _client is { State: not ConnectionState.Reconnecting } ? LeftFile : null;
            _writing = _writing.ContinueWith(
                _ =>
                {
                    if (storage.TryWriteText(file, text) && leftFile is not null)
                    {
                        storage.TryWriteText(leftFile, text);
                    }
                },
                TaskScheduler.Default);
        }

        _savedVersion = Version;
    }
}
