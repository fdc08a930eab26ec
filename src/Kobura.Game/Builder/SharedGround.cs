using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Builder;

/// <summary>
/// A ground on which players build. What stands there is the player's own and kept in a file. Who opens a room brings it along,
/// and all build on; in the room of somebody else stands what belongs there.
/// </summary>
public abstract class SharedGround : Component
{
    private const float SavePause = 1.5f;

    private Task _writing = Task.CompletedTask;
    private RoomsClient? _client;
    private int _savedVersion;
    private float _unsaved;
    private long _room;

    /// <summary>False as long as this is somebody else's.</summary>
    private bool _isHome = true;

    /// <summary>How often anything has changed.</summary>
    public int Version { get; protected set; }

    protected abstract DocumentKind Kind { get; }

    /// <summary>All that stands here, as rooms know it.</summary>
    protected abstract IEnumerable<DocumentEntry> Entries { get; }

    /// <summary>Null for who plays alone.</summary>
    protected RoomsClient? Client => World.Get<RoomDeeds>().Client is { Room: not null } client ? client : null;

    private string File => $"{Kind.Name}/{Object.Scene.Name}.txt";

    protected abstract string Write();

    /// <summary>Begins anew with what such a text holds, or with nothing; false if it can't be read.</summary>
    protected abstract bool Begin(string? text);

    /// <summary>Others have built something or taken it away.</summary>
    protected abstract void Hear(IReadOnlyList<DocumentEntry> news);

    /// <summary>Tells the room, if there is one, what the player has built.</summary>
    protected void Tell(params IEnumerable<DocumentEntry> entries) => Client?.Edit(Kind, entries, Hear);

    protected override void OnStart() => Load();

    protected override void OnFrame(float seconds)
    {
        if ((Client?.Room?.Seat ?? 0) != _room)
        {
            _room = Client?.Room?.Seat ?? 0;
            Leave();
            Enter();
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
        Save();
        _writing.Wait();
    }

    private void Hear(RoomRefusal answer)
    {
        // Somebody else was faster: that shows.
        if (answer is not (RoomRefusal.None or RoomRefusal.NotYours))
        {
            World.Interface.Notice(answer switch
            {
                RoomRefusal.NotMaster => "Only the host places things here",
                RoomRefusal.TooMuch => "There is no room for one more",
                RoomRefusal.Banned => "You may not build with others",
                _ => Reasons.Of(answer),
            }, Roles.Failure);
        }
    }

    private void Leave()
    {
        _client?.Edited -= Hear;
        _client = null;
    }

    private void Enter()
    {
        if (Client is { } client)
        {
            _client = client;
            client.Edited += Hear;
            if (client.Room!.Creator == client.Me!.Account && client.Players.Count == 1 && client.Document(Kind).Count == 0)
            {
                Tell(Entries);
                return;
            }

            Save();
            _isHome = false;
            Begin(null);
            Hear([.. client.Document(Kind).All]);
        }
        else if (!_isHome)
        {
            _isHome = true;
            Load();
        }
    }

    private void Hear(DocumentKind kind, IReadOnlyList<DocumentEntry> news)
    {
        if (kind == Kind)
        {
            Hear(news);
        }
    }

    private void Load()
    {
        if (!GameState.IsRunning)
        {
            return;
        }

        if (!Begin(GameState.Storage.ReadText(File)))
        {
            World.Log.Warn($"What was built here can't be read and is kept as {GameState.Storage.PutAside(File)}");
            Begin(null);
        }

        _savedVersion = Version;
    }

    /// <summary>Guests don't keep what belongs to somebody else's room.</summary>
    private void Save()
    {
        if (Version != _savedVersion && _isHome && GameState.IsRunning)
        {
            var (storage, file, text) = (GameState.Storage, File, Write());
            _writing = _writing.ContinueWith(_ => storage.TryWriteText(file, text), TaskScheduler.Default);
        }

        _savedVersion = Version;
    }
}
