using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer;

/// <summary>The player's stay in a room: from the way in until the room's map ends.</summary>
public sealed class RoomVisit : Manager<RoomVisit>
{
    /// <summary>Seconds in which the game's own server has to be there.</summary>
    private const float Patience = 30f;

    private const int UsualLimit = 12;

    /// <summary>The property that tells the room's map, by its number in the list of journeys.</summary>
    private const string MapKey = "map";

    private Task _leaving = Task.CompletedTask;

    /// <summary>The connection to the room; null for who plays alone.</summary>
    public RoomsClient? Client { get; private set; }

    /// <summary>Whether players can meet in the map of that scene.</summary>
    public static bool HasMap(string scene) => Journey.All.Any(j => j.Scene == scene && j.Number > 0);

    /// <summary>Goes into the room of that name, or opens it, and leaves for its map.</summary>
    /// <param name="map">Scene of the map that a new room gets; one that is there already has its own.</param>
    /// <param name="refused">Told why it can't be.</param>
    public void Enter(string room, string? map, Action<string> refused)
    {
        End(Client);
        StopRoutines();
        StartRoutine(GoIn(room, Journey.All.FirstOrDefault(j => j.Scene == map) ?? Journey.School, refused));
    }

    /// <summary>Connects a map with the room that the player is on the way to; null for who plays alone.</summary>
    internal RoomWorld? Open()
    {
        if (Client?.Room is null)
        {
            return null;
        }

        World.Get<RoomDeeds>().Share(Client);
        return World.Create("Room").Add<RoomWorld>(r => r.Client = Client);
    }

    /// <summary>The map is ready: now shows what has happened in the room since the player went in.</summary>
    internal void Begin()
    {
        if (Client is { } client)
        {
            World.Create("RoomThings").Add<RoomThings>();
            World.Create("RoomHour").Add<RoomHour>(h => h.Client = client);
            client.Paused = false;
        }
    }

    /// <summary>Leaves the room, unless the player is already on the way to another one.</summary>
    internal void End(RoomsClient? client)
    {
        if (client is not null && client == Client)
        {
            Client = null;
            World.Get<RoomDeeds>().Share(null);
            _leaving = client.DisposeAsync().AsTask();
        }
    }

    protected override void OnFrame(float seconds) => Client?.Poll();

    protected override void OnDestroy()
    {
        // Who closes the window is gone for the others at once.
        End(Client);
        _leaving.Wait(TimeSpan.FromSeconds(1));
    }

    private IEnumerable<Wait> GoIn(string room, Journey map, Action<string> refused)
    {
        double latest = World.Time.RealNow + Patience;
        yield return Wait.Until(() => GameState.ServerAddress.Length > 0 || World.Time.RealNow > latest);
        var client = Client = RoomsAccount.NewClient();
        Listen(client);

        // Editions never mix.
        client.Connect($"{WebApi.Version} {AllStaticMemberVariable.GAME.ToString().Split('_')[0]}");
        yield return Wait.Until(() => client.State != ConnectionState.Connecting);
        RoomRefusal? answer = client.State == ConnectionState.Connected ? null : RoomRefusal.NotConnected;
        var settings = new RoomSettings(room, UsualLimit) { Properties = new Dictionary<string, object?> { [MapKey] = map.Number } };
        while (answer is null or RoomRefusal.NameTaken)
        {
            answer = null;
            client.Join(room, done: r => answer = r);
            yield return Wait.Until(() => answer is not null);
            if (answer == RoomRefusal.NoSuchRoom)
            {
                // Somebody else may open it in the same moment.
                answer = null;
                client.Create(settings, r => answer = r);
                yield return Wait.Until(() => answer is not null);
            }
        }

        if (answer is { } refusal and not RoomRefusal.None)
        {
            End(client);
            refused(Reasons.Of(refusal));
        }
    }

    private void Listen(RoomsClient client)
    {
        client.Joined += () =>
        {
            client.Paused = true;
            AllStaticMemberVariable.OFFLINE_MODE = false;
            int number = client.Room!.Properties.GetValueOrDefault(MapKey) as int? ?? 0;
            LoadingScene.Go((Journey.All.FirstOrDefault(j => j.Number == number && number > 0) ?? Journey.School).Scene);
        };
        client.Exited += why =>
        {
            End(client);
            World.Interface.Notice(Reasons.Of(why), Roles.Failure);
            MapExit.Instance.Leave();
        };
        client.ConnectionLost += () => World.Interface.Notice("The connection is gone. The game tries to get it back", Roles.Failure);
        client.PlayerJoined += p => World.Interface.Notice($"\"{p.Name}\" is here now");
        client.PlayerLeft += (p, _) => World.Interface.Notice($"\"{p.Name}\" has left");
    }
}
