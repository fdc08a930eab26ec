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
/// A ground on which players build. The player's own ground is saved in a file. In a room that the player has created, everybody builds on
/// this ground, and the file keeps the result. What the player builds in other rooms is saved as the last visit.
/// </summary>
public abstract class SharedGround : Component
{
    private const float MostUnsavedSeconds = 1.5f;

    private Task _writing = Task.CompletedTask;
    private RoomsClient? _client;
    private long _roomVisit;
    private int _savedVersion;
    private float _unsavedSeconds;

    private string _file = "";

    // A file that couldn't be read yet must not be overwritten.
    private bool _isFileBlocked;

    private bool _isBackupDue;

    private bool _hasCleared, _hasBuilt, _hasSavedVisit;

    public int Version { get; protected set; }

    protected abstract DocumentKind Kind { get; }

    protected abstract IEnumerable<DocumentEntry> Entries { get; }

    protected RoomsClient? Client => World.Room;

    /// <summary>The player's account in the room, also just after the room is gone; 0 for a player alone.</summary>
    protected long Visitor { get; private set; }

    public bool IsAlone => Client is null;

    /// <summary>Whether this is the player's own ground, which is saved.</summary>
    public bool IsHome { get; private set; } = true;

    /// <summary>Whether the player has entered their own room and its contents haven't arrived yet. Until they arrive, changes aren't sent.</summary>
    protected bool IsComingHome { get; private set; }

    public bool IsForeign => !IsHome && !IsComingHome && MayLoad;

    /// <summary>The ground in the file can be empty.</summary>
    public bool IsStored => GameState.Storage.Exists(_file);

    /// <summary>An empty ground counts only if the player has cleared it.</summary>
    public bool IsToKeep => IsHome && (_hasCleared || Entries.Any());

    public bool IsCreators => Client is { Room: { } room, Me: { } me } && room.Creator == me.Account;

    internal string Folder => Kind.Name;

    private string PresentFile => ServerFiles.Own($"{Folder}/{Object.Scene.Name}.txt");

    /// <summary>The ground of an online world isn't the player's own, even in a room that the player created.</summary>
    protected bool IsOwn => Client is not { Room: { } room } || (IsCreators && room.Properties.GetValueOrDefault(RoomKeys.World) is null);

    public string Text => Write();

    public bool MayLoad => !_isFileBlocked && Client is not { IsHost: false };

    /// <summary>Replaces the ground for all players in the room.</summary>
    public bool Load(string text) => Load(() => Begin(text), IsOwn);

    /// <param name="isOwn">Whether the new ground replaces the player's own. If not, the player's own is back on the next visit to this map.</param>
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
            var before = client.ExpectedEntries(Kind);
            var gone = before.Values.Where(e => !e.IsGone && (!after.TryGetValue(e.Number, out var now) || !(Kind.IsOwned || now.Value.AsSpan().SequenceEqual(e.Value))))
                .Select(static e => e with { Value = [] }).ToArray();
            var news = after.Values.Where(e => !before.TryGetValue(e.Number, out var old) || !old.Value.AsSpan().SequenceEqual(e.Value));
            Bring([.. gone, .. news]);
        }

        return true;
    }

    public void ReturnHome()
    {
        if (Client is null && !IsHome)
        {
            IsHome = true;
            Load();
        }
    }

    protected abstract string Write();

    /// <summary>Replaces the ground by the one in the text; null stands for an empty ground. Gives false if the text can't be read.</summary>
    protected abstract bool Begin(string? text);

    protected abstract void Receive(IReadOnlyList<DocumentEntry> news);

    protected abstract void KeepBackup();

    protected abstract void KeepVisit();

    /// <summary>Until the list of friends is loaded, nobody is a stranger.</summary>
    protected bool IsStranger(long maker) =>
        maker > 0 && Client?.Me is { } me && maker != me.Account && Acquaintances.Instance.Circle is not null && Acquaintances.Instance.Friends.All(f => f.Id != maker);

    protected void Send(IEnumerable<DocumentEntry> entries, Action<RoomRefusal>? answered = null)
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
        if (_isFileBlocked && !TryRead())
        {
            return;
        }

        if (IsAlone && GameState.IsRunning && _file != PresentFile)
        {
            Save();
            Load();
        }

        if ((Client?.Room?.StayNumber ?? 0) != _roomVisit)
        {
            _roomVisit = Client?.Room?.StayNumber ?? 0;
            Leave();
            Enter();
        }

        if (IsComingHome && Client!.HasAllPieces(Kind))
        {
            ComeHome(Client);
        }

        if (_isBackupDue && Client is { Players.Count: > 1 })
        {
            _isBackupDue = false;
            KeepBackup();
        }

        _unsavedSeconds = Version == _savedVersion ? 0f : _unsavedSeconds + seconds;
        if (_unsavedSeconds > MostUnsavedSeconds)
        {
            Save();
        }
    }

    /// <summary>Waits until the file is written, as the next scene may read it.</summary>
    protected override void OnDestroy()
    {
        Leave();
        _writing.Wait();
    }

    /// <summary>Writes on a worker thread, one file after the other.</summary>
    protected void Write(Action write) => _writing = _writing.ContinueWith(_ => write(), TaskScheduler.Default);

    protected virtual void Answer(IReadOnlyList<DocumentEntry> wanted, RoomRefusal answer)
    {
        // NotYours means that another player was faster. The player sees that on the ground.
        if (answer is not (RoomRefusal.None or RoomRefusal.NotYours))
        {
            World.Interface.Notice(answer switch
            {
                RoomRefusal.NotMaster => "Only the host places things here",
                RoomRefusal.TooMuch => "There is no room for one more",
                RoomRefusal.Banned => "You may not build with others",
                RoomRefusal.TooHeavy => "You build so fast that others see this one a little later",
                RoomRefusal.NoWater => $"Only you see this water: more than {BuildingLimits.MostPlayersForNewWater} play here",
                RoomRefusal.NotConnected => "There is no connection. Others see what you build when it is back",
                _ => Reasons.Of(answer),
            }, Roles.Failure);
        }
    }

    private void Leave()
    {
        Save();
        if (_hasSavedVisit)
        {
            World.Interface.Notice($"What you have built there is kept as \"{TranslationManager.Instance.Translate("Last visit")}\"");
        }

        (IsHome, IsComingHome, _isBackupDue, _hasCleared, _hasBuilt, _hasSavedVisit) = (IsHome || IsComingHome, false, false, false, false, false);
        _client?.Edited -= Receive;
        _client?.RepeatedEditRefused -= Receive;
        (_client, Visitor) = (null, 0);
    }

    private void Enter()
    {
        if (Client is not { } client)
        {
            ReturnHome();
            return;
        }

        (_client, Visitor) = (client, client.Me!.Account);
        client.Edited += Receive;
        client.RepeatedEditRefused += Receive;
        bool wasHome = IsHome;
        (IsHome, IsComingHome) = (false, IsOwn);
        if (!IsOwn)
        {
            Begin(null);
            Receive([.. client.Document(Kind).All]);
        }
        else if (!wasHome)
        {
            Load();
        }
    }

    /// <summary>
    /// Called when the player's own room has sent its contents. If none of them are the player's, the room gets the player's saved ground.
    /// Otherwise other players have kept the room open, and its contents become the player's own ground.
    /// </summary>
    private void ComeHome(RoomsClient client)
    {
        var there = client.Document(Kind);
        DocumentEntry[] home = [.. Entries], missing = [.. home.Where(e => there[e.Number] is not { } now || !now.Value.AsSpan().SequenceEqual(e.Value))];
        bool isNew = there.CountOf(client.Me!.Account) == 0;
        if (missing.Length > 0 && (!isNew || client.Players.Count > 1))
        {
            KeepBackup();
        }

        _isBackupDue = isNew && client.Players.Count == 1;
        (IsHome, IsComingHome) = (true, false);
        if (isNew)
        {
            Receive([.. there.All]);
            Bring([.. home.Where(e => there[e.Number] is null)]);
        }
        else
        {
            Begin(null);
            Receive([.. there.All]);
        }

        _savedVersion = -1;
    }

    /// <summary>
    /// Sends the player's ground to the room. If the room refuses a part, the result isn't saved as the player's own ground.
    /// </summary>
    private void Bring(DocumentEntry[] ground)
    {
        var client = Client!;
        client.Edit(Kind, ground, answer =>
        {
            Answer(ground, answer);
            if (answer != RoomRefusal.None && (Kind.IsOwned || answer != RoomRefusal.NotYours) && Client == client)
            {
                // The ground must show what other players see, without the parts that the room refused.
                IsHome = false;
                Begin(null);
                Receive([.. client.Document(Kind).All]);
            }
        });
    }

    private void Receive(DocumentKind kind, IReadOnlyList<DocumentEntry> news)
    {
        if (kind == Kind && !IsComingHome)
        {
            Receive(news);
        }
    }

    private void Receive(DocumentKind kind, IReadOnlyList<DocumentEntry> wanted, RoomRefusal answer)
    {
        if (kind == Kind)
        {
            Answer(wanted, answer);
        }
    }

    private void Load()
    {
        _file = PresentFile;
        if (GameState.IsRunning && !TryRead())
        {
            Begin(null);
            World.Interface.Notice("What you built here can't be read now. Perhaps a virus scanner has it open. It comes as soon as it can.", Roles.Failure);
        }
    }

    private bool TryRead()
    {
        _isFileBlocked = !GameState.Storage.TryHold(_file, out var file);
        using (file)
        {
            if (!_isFileBlocked)
            {
                Read();
            }
        }

        return !_isFileBlocked;
    }

    private void Read()
    {
        if (!Begin(GameState.Storage.ReadText(_file)))
        {
            string aside = GameState.Storage.RenameDamaged(_file);
            World.Log.Warn($"What was built here can't be read and is kept as {aside}");
            World.Interface.TellUnasked("What you built here can't be read", $"Nothing is deleted: it is kept as \"{aside}\".");
            Begin(null);
        }

        _savedVersion = Version;
    }

    private void Save()
    {
        if (Version == _savedVersion || _isFileBlocked || !GameState.IsRunning)
        {
            return;
        }

        _savedVersion = Version;
        if (!IsHome && !IsComingHome)
        {
            if (_hasBuilt)
            {
                (_hasBuilt, _hasSavedVisit) = (false, true);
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
                    // The next save tries again.
                    _savedVersion = -1;
                }
            });
        }
    }
}
