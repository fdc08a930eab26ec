using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Social;
using Kobura.Protocol.Accounts;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Builder;

/// <summary>
/// A ground on which players build. What stands there is the player's own and kept in a file. The host brings it along into the room, all build on, and
/// what stands in the room is kept at home. What the player builds elsewhere is kept as their last visit.
/// </summary>
public abstract class SharedGround : Component
{
    private const float SavePause = 1.5f;

    private Task _writing = Task.CompletedTask;
    private RoomsClient? _client;
    private long _room;
    private int _savedVersion;
    private float _unsaved;

    // Where the player has what stands here. Another account has another land.
    private string _file = "";

    // While others have the file open. What was written meanwhile would take its place.
    private bool _isUnread;

    // Whether the land at home has no copy yet from before others came.
    private bool _isUncopied;

    // What the player has done here themselves: an empty ground is kept only if they have emptied it, and a visit only if they have built.
    private bool _hasCleared, _hasBuilt, _hasVisit;

    /// <summary>How often anything has changed.</summary>
    public int Version { get; protected set; }

    protected abstract DocumentKind Kind { get; }

    /// <summary>All that stands here, as rooms know it.</summary>
    protected abstract IEnumerable<DocumentEntry> Entries { get; }

    /// <summary>Null for a player alone.</summary>
    protected RoomsClient? Client => World.Room;

    /// <summary>The host's account, also when the room is just gone; 0 for a player alone.</summary>
    protected long Visitor { get; private set; }

    public bool IsAlone => Client is null;

    /// <summary>Whether what stands here is the player's own and kept.</summary>
    public bool IsHome { get; private set; } = true;

    /// <summary>Whether the player has come into the own room, which still tells what stands there. Until then it isn't told either.</summary>
    protected bool IsComingHome { get; private set; }

    /// <summary>Whether what is built here isn't kept at home, although the player may have here what they like.</summary>
    public bool IsForeign => !IsHome && !IsComingHome && MayLoad;

    /// <summary>Whether anything that the player built here lies on this machine, be it an empty ground.</summary>
    public bool IsStored => GameState.Storage.Exists(_file);

    /// <summary>Whether it is the player's own and worth keeping: of an empty ground that is so only if they have emptied it themselves.</summary>
    public bool IsToKeep => IsHome && (_hasCleared || Entries.Any());

    /// <summary>Whether the player has opened the room.</summary>
    public bool IsCreators => Client is { Room: { } room, Me: { } me } && room.Creator == me.Account;

    /// <summary>Where the game keeps what was built.</summary>
    internal string Folder => Kind.Name;

    private string FileOfNow => ServerFiles.Own($"{Folder}/{Object.Scene.Name}.txt");

    /// <summary>Whether what stands here is the player's own. A room that plays in somebody's world isn't, even if the player has opened it.</summary>
    protected bool IsOwn => Client is not { Room: { } room } || (IsCreators && room.Properties.GetValueOrDefault(RoomKeys.World) is null);

    /// <summary>All that stands here, as <see cref="Load(string)"/> takes it.</summary>
    public string Text => Write();

    /// <summary>Whether the player may load another ground here: alone, and as host.</summary>
    public bool MayLoad => !_isUnread && Client is not { IsCreator: false };

    /// <summary>
    /// Has all of such a text stand here instead of what does now, for everybody in the room. False if the player may not, or if it
    /// can't be read; then nothing has changed.
    /// </summary>
    public bool Load(string text) => Load(() => Begin(text), IsOwn);

    /// <param name="begin">Has it stand here; false if it can't be read.</param>
    /// <param name="isOwn">Whether it replaces what the player has built. Otherwise that stays in its file, and is there again next time.</param>
    protected bool Load(Func<bool> begin, bool isOwn)
    {
        if (!MayLoad)
        {
            return false;
        }

        Save();
        if (!begin())
        {
            return false;
        }

        (IsHome, IsComingHome, _hasCleared) = (isOwn, false, true);
        if (Client is { } client)
        {
            var after = Entries.ToDictionary(static e => e.Number);
            var before = client.Expected(Kind);
            var gone = before.Values.Where(e => !e.IsGone && (!after.TryGetValue(e.Number, out var now) || !(Kind.IsOwned || now.Value.AsSpan().SequenceEqual(e.Value))))
                .Select(static e => e with { Value = [] }).ToArray();
            var news = after.Values.Where(e => !before.TryGetValue(e.Number, out var old) || !old.Value.AsSpan().SequenceEqual(e.Value));
            Bring([.. gone, .. news]);
        }

        return true;
    }

    /// <summary>A player alone gets the own ground back after loading one without keeping it.</summary>
    public void Return()
    {
        if (Client is null && !IsHome)
        {
            IsHome = true;
            Load();
        }
    }

    protected abstract string Write();

    /// <summary>Begins anew with what such a text holds, or with nothing; false if it can't be read.</summary>
    protected abstract bool Begin(string? text);

    /// <summary>Others have built something or taken it away.</summary>
    protected abstract void Hear(IReadOnlyList<DocumentEntry> news);

    /// <summary>Keeps what stands here as it was before others came, in place of the last such copy.</summary>
    protected abstract void KeepCopy();

    /// <summary>Keeps what the player has built here as their last visit, in place of the one before.</summary>
    protected abstract void KeepVisit();

    /// <summary>Whether that account is neither the player's nor a friend's. Before the friends are known, there are no strangers.</summary>
    protected bool IsStranger(long maker) =>
        maker > 0 && Client?.Me is { } me && maker != me.Account && Acquaintances.Instance.Circle is not null && Acquaintances.Instance.Friends.All(f => f.Id != maker);

    /// <summary>Tells the room, if there is one, what the player has built or taken away.</summary>
    /// <param name="answered">Told whether the room has taken it, after <see cref="Answer"/>.</param>
    protected void Tell(IEnumerable<DocumentEntry> entries, Action<RoomRefusal>? answered = null)
    {
        DocumentEntry[] all = [.. entries];
        _hasBuilt = true;
        _hasCleared |= Array.Exists(all, static e => e.IsGone);
        if (!IsComingHome)
        {
            Client?.Edit(Kind, all, answer =>
            {
                Answer(all, answer);
                answered?.Invoke(answer);
            });
        }
    }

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

        if (IsComingHome && Client!.HasAll(Kind))
        {
            ComeHome(Client);
        }

        if (_isUncopied && Client is { Players.Count: > 1 })
        {
            _isUncopied = false;
            KeepCopy();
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

    /// <summary>Writes on a worker, one after the other.</summary>
    protected void Write(Action write) => _writing = _writing.ContinueWith(_ => write(), TaskScheduler.Default);

    /// <summary>The player reads why the room hasn't taken what they wanted.</summary>
    protected virtual void Answer(IReadOnlyList<DocumentEntry> wanted, RoomRefusal answer)
    {
        // Somebody else was faster: that shows.
        if (answer is not (RoomRefusal.None or RoomRefusal.NotYours))
        {
            World.Interface.Notice(answer switch
            {
                RoomRefusal.NotMaster => "Only the host places things here",
                RoomRefusal.TooMuch => "There is no room for one more",
                RoomRefusal.Banned => "You may not build with others",
                RoomRefusal.TooHeavy => "You build so fast that others see this one a little later",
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
        if (_hasVisit)
        {
            World.Interface.Notice($"What you have built there is kept as \"{TranslationManager.Instance.Say("Last visit")}\"");
        }

        (IsHome, IsComingHome, _isUncopied, _hasCleared, _hasBuilt, _hasVisit) = (IsHome || IsComingHome, false, false, false, false, false);
        _client?.Edited -= Hear;
        _client?.EditRefused -= Hear;
        (_client, Visitor) = (null, 0);
    }

    private void Enter()
    {
        if (Client is not { } client)
        {
            Return();
            return;
        }

        (_client, Visitor) = (client, client.Me!.Account);
        client.Edited += Hear;
        client.EditRefused += Hear;
        bool wasHome = IsHome;
        (IsHome, IsComingHome) = (false, IsOwn);
        if (!IsOwn)
        {
            Begin(null);
            Hear([.. client.Document(Kind).All]);
        }
        else if (!wasHome)
        {
            Load();
        }
    }

    /// <summary>
    /// The own room has told all that stands there. If nothing of it is the player's, it gets the land from home. Otherwise it has gone on without them, and what
    /// stands there is their land.
    /// </summary>
    private void ComeHome(RoomsClient client)
    {
        var there = client.Document(Kind);
        DocumentEntry[] home = [.. Entries], missing = [.. home.Where(e => there[e.Number] is not { } now || !now.Value.AsSpan().SequenceEqual(e.Value))];
        bool isNew = there.CountOf(client.Me!.Account) == 0;
        if (missing.Length > 0 && (!isNew || client.Players.Count > 1))
        {
            KeepCopy();
        }

        _isUncopied = isNew && client.Players.Count == 1;
        (IsHome, IsComingHome) = (true, false);
        if (isNew)
        {
            Hear([.. there.All]);
            Bring([.. home.Where(e => there[e.Number] is null)]);
        }
        else
        {
            Begin(null);
            Hear([.. there.All]);
        }

        _savedVersion = -1;
    }

    /// <summary>Has a whole ground stand in the room. If that refuses any of it, what stands there isn't kept at home.</summary>
    private void Bring(DocumentEntry[] ground)
    {
        var client = Client!;
        client.Edit(Kind, ground, answer =>
        {
            Answer(ground, answer);
            if (answer != RoomRefusal.None && (Kind.IsOwned || answer != RoomRefusal.NotYours) && Client == client)
            {
                // Now stands here what others see. Where only somebody was faster with a cube, the room has told that.
                IsHome = false;
                Begin(null);
                Hear([.. client.Document(Kind).All]);
            }
        });
    }

    private void Hear(DocumentKind kind, IReadOnlyList<DocumentEntry> news)
    {
        if (kind == Kind && !IsComingHome)
        {
            Hear(news);
        }
    }

    private void Hear(DocumentKind kind, IReadOnlyList<DocumentEntry> wanted, RoomRefusal answer)
    {
        if (kind == Kind)
        {
            Answer(wanted, answer);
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

    /// <summary>False while others have the file open.</summary>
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
        if (!Begin(GameState.Storage.ReadText(_file)))
        {
            string aside = GameState.Storage.PutAside(_file);
            World.Log.Warn($"What was built here can't be read and is kept as {aside}");
            World.Interface.TellUnasked("What you built here can't be read", $"Nothing is deleted: it is kept as \"{aside}\".");
            Begin(null);
        }

        _savedVersion = Version;
    }

    private void Save()
    {
        if (Version == _savedVersion || _isUnread || !GameState.IsRunning)
        {
            return;
        }

        _savedVersion = Version;
        if (!IsHome && !IsComingHome)
        {
            if (_hasBuilt)
            {
                (_hasBuilt, _hasVisit) = (false, true);
                KeepVisit();
            }
        }
        else if (IsComingHome || IsToKeep)
        {
            var (storage, file, text) = (GameState.Storage, _file, Write());
            Write(() =>
            {
                if (!storage.TryWriteText(file, text))
                {
                    // It is tried again with the next save.
                    _savedVersion = -1;
                }
            });
        }
    }
}
