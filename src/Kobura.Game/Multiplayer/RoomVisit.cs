/*
 * Holds the player's one current connection and carries it from lobby to room and back. Entering
 * connects if needed, joins or creates the room, and the client's Joined event leads to Arrive,
 * which takes over the room's plan, pauses the client and loads the map; OnMapReady lets it go on.
 * End is the counterpart that clears everything Arrive has set. Client, Plan and the state in
 * RoomDeeds, HouseRules and Islands must therefore change together. Moving to another room uses a
 * second client, which replaces the current one only once it has joined.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Game.Social;
using Kobura.Game.Start;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Multiplayer;

/// <summary>Connects the player with the lobby and with rooms, and loads a room's map.</summary>
public sealed class RoomVisit : Manager<RoomVisit>
{
    /// <summary>
    /// One deadline for both waits in Connect, not one for each.
    /// </summary>
    private const float ConnectTimeoutSeconds = 30f;

    private const float RetrySeconds = 2f;

    /// <summary>
    /// The disposal of the client that ended last; OnDestroy waits for it briefly.
    /// </summary>
    private Task _leaving = Task.CompletedTask;

    /// <summary>
    /// The word the current client connected with. PrivateLobbyWord may change during a room, but
    /// the way back into a lost room needs this one.
    /// </summary>
    private string _currentLobbyWord = "";

    /// <summary>
    /// The name of a room this player is opening, empty if there is nothing to tell. OnMapReady
    /// clears it after use, so the hint comes once.
    /// </summary>
    private string _nameForFriends = "";

    /// <summary>
    /// Null when there is no connection to keep. A client whose Room is null is only in the lobby.
    /// </summary>
    public RoomsClient? Client { get; private set; }

    public bool HasLeftOthersBehind { get; private set; }

    /// <summary>
    /// Never null: outside a room it is a default plan, so readers needn't check for a room first.
    /// </summary>
    internal RoomPlan Plan { get; private set; } = new();

    /// <summary>Empty for the public lobby.</summary>
    public string PrivateLobbyWord
    {
        get;
        set
        {
            // Leaving the lobby makes the next Connect start a client with the new word. A player
            // who is in a room stays there, since LeaveLobby touches only clients without one.
            if (field != value)
            {
                field = value;
                LeaveLobby();
            }
        }
    } = "";

    public static bool HasMap(string scene) => RoomPlan.Maps.Any(m => m.Scene == scene);

    /// <summary>Afterwards the client's state tells whether it succeeded.</summary>
    public Routine EnterLobby() => StartRoutine(Connect());

    /// <param name="map">Scene for a new room's map. An existing room keeps its own map.</param>
    public void Enter(string room, string? map, Action<RoomRefusal> refused) =>
        StartRoutine(JoinOrCreate(room, new RoomPlan { Map = RoomPlan.Maps.FirstOrDefault(m => m.Scene == map) ?? Journey.Usual, IsListed = false }, refused));

    /// <summary>
    /// The empty word means the public lobby, whatever PrivateLobbyWord says.
    /// </summary>
    public void JoinPublicRoom(string room, string password, Action<RoomRefusal> refused) => StartRoutine(SwitchRoom(room, password, word: "", refused));

    public void EnterFromStartMenu(string room, string? map)
    {
        StartRoutine(Wish());

        IEnumerable<Wait> Wish()
        {
            // Waits for the start menu and until no text field is being written in, so the change
            // of scene doesn't interrupt typing.
            yield return Wait.Until(() => World.Interface is { WrittenField: null } screens && screens.Screen<StartMenu>() is not null);
            Enter(room, map, why => Reasons.Tell(World, why));
        }
    }

    internal RoomWorld? CreateRoomWorld()
    {
        if (Client?.Room is null)
        {
            return null;
        }

        // From here on World.Room finds the client in RoomDeeds.Client, which goes before
        // JoiningRoom.
        World.Get<RoomDeeds>().Share(Client);
        return World.Create("Room").Add<RoomWorld>(r => r.Client = Client);
    }

    internal void OnMapReady()
    {
        if (Client is { Room: not null } client)
        {
            // Only the opener sets the hour from the plan. In a room that exists already, it comes
            // from the room's properties.
            if (client is { IsMaster: true, HasOpenedRoom: true })
            {
                SchoolClock.Instance.Set(Plan.IsNight ? SchoolClock.Night : SchoolClock.Morning);
            }

            Doors.Furnish(World, Home.Room);
            // Ends the pause from Arrive. Furnishing comes first, so the room's parts are in place
            // before the client goes on.
            client.IsPaused = false;
            if (_nameForFriends.Length > 0)
            {
                StartRoutine(TellName(client, _nameForFriends));
                _nameForFriends = "";
            }

            if (Plan.Play is { } play)
            {
                World.Interface.Notice(play.About);
            }
        }
    }

    /// <summary>Waits first, since the first frames of a map can outlast a message.</summary>
    private IEnumerable<Wait> TellName(RoomsClient client, string name)
    {
        yield return Wait.RealSeconds(3f);
        // The room may have ended or a friend may have come during the wait. A count of 1 is the
        // player alone.
        if (client == Client && client.Players.Count == 1)
        {
            World.Interface.Notice($"Nobody is here yet. Your friends come in by the name \"{name}\"");
        }
    }

    internal void LeaveLobby()
    {
        if (Client is { Room: null } client)
        {
            End(client);
        }
    }

    internal void End(RoomsClient? client)
    {
        // Does nothing for a client that is no longer current, so a late event of an old one can't
        // tear down its successor. A second call for the same client is harmless too.
        if (client is not null && client == Client)
        {
            // Read before the client is let go. With three players it becomes true, alone false;
            // leaving only a lobby keeps the earlier answer.
            HasLeftOthersBehind = client.Room is null ? HasLeftOthersBehind : client.Players.Count > 1;
            Client = null;
            // Must come before the next line, which takes the rules of the empty plan.
            Plan = new RoomPlan();
            World.Get<HouseRules>().ForbiddenByHost = Plan.Forbids;
            World.Get<Islands>().LeaveRoom();
            World.Get<RoomDeeds>().Share(null);
            World.Get<RoomDeeds>().JoiningRoom = null;
            // Disposal goes on in the background, so leaving doesn't hold up the frame.
            _leaving = client.DisposeAsync().AsTask();
        }
    }

    /// <summary>
    /// Polls only the current client. One that SwitchRoom is still preparing has to be polled
    /// there.
    /// </summary>
    protected override void OnFrame(float seconds) => Client?.Poll();

    protected override void OnDestroy()
    {
        // The wait gives the server time to hear that the player leaves. Otherwise the avatar would stay in the room until the server's timeout.
        End(Client);
        _leaving.Wait(TimeSpan.FromSeconds(1));
    }

    private IEnumerable<Wait> Connect()
    {
        // Connect reports no failure itself: it just ends when the state settles or this moment
        // passes, and callers look at the client.
        double latest = World.Time.RealNow + ConnectTimeoutSeconds;
        yield return Wait.Until(() => GameState.ServerAddress.Length > 0 || World.Time.RealNow > latest);
        if (GameState.ServerAddress.Length == 0)
        {
            yield break;
        }

        // True if there is no client or it is offline; any other client is used again. The old one
        // is ended before the new one is stored, since End clears Client.
        if (Client is not { State: not ConnectionState.Offline } client)
        {
            End(Client);
            client = Client = Start(RoomsAccount.NewClient(), _currentLobbyWord = PrivateLobbyWord);
            Listen(client);
        }

        if (client.State == ConnectionState.Reconnecting)
        {
            World.Interface.Notice("Connecting . . . ");
        }

        yield return Wait.Until(() => client.State is not (ConnectionState.Connecting or ConnectionState.Reconnecting) || World.Time.RealNow > latest);
    }

    private IEnumerable<Wait> JoinOrCreate(string room, RoomPlan plan, Action<RoomRefusal> refused)
    {
        yield return Wait.Run(Connect());
        if (Client is not { State: ConnectionState.Connected } client)
        {
            refused(RoomRefusal.NotConnected);
            yield break;
        }

        RoomRefusal? answer = null;
        // Example: Join answers NoSuchRoom, Create answers NameTaken because somebody was faster,
        // and after two seconds Join succeeds. Any answer but NameTaken ends the loop.
        while (answer is null or RoomRefusal.NameTaken)
        {
            if (answer is not null)
            {
                // Another player may have just opened the room, or a restarted server reserves the name for the former host.
                yield return Wait.RealSeconds(RetrySeconds);
            }

            answer = null;
            client.Join(room, done: r => answer = r);
            yield return Wait.Until(() => answer is not null);
            if (answer == RoomRefusal.NoSuchRoom)
            {
                answer = null;
                // Set beforehand, since the answer arrives only when the map is ready.
                _nameForFriends = room;
                client.Create(plan.Named(room), r => answer = r);
                yield return Wait.Until(() => answer is not null);
                _nameForFriends = "";
            }
        }

        // On success nothing is left to do here, because the Joined event has already led to
        // Arrive.
        if (answer is { } refusal and not RoomRefusal.None)
        {
            refused(refusal);
        }
    }

    /// <summary>The present room is left only after the other one has accepted the player.</summary>
    private IEnumerable<Wait> SwitchRoom(string room, string password, string word, Action<RoomRefusal> refused, LeftRoom? lost = null)
    {
        // Whether the Join under way aims at the very room that was lost. The handler below reads
        // it when the client has joined, so it is set before each attempt.
        bool isSame = false;
        var client = Start(RoomsAccount.NewClient(), word);
        client.Joined += () =>
        {
            // The old room is ended first. End resets the plan and the room's state, and after
            // Arrive it would wipe out those of the new room.
            End(Client);
            (Client, _currentLobbyWord) = (client, word);
            // A handler added while Joined is being raised isn't called for that same event, so
            // Arrive is called here directly.
            Listen(client);
            Arrive(client);
            if (lost is not null && isSame)
            {
                client.RepeatChanges(lost);
            }
        };
        RoomRefusal? answer = null;
        yield return Wait.Until(() => Polled().State != ConnectionState.Connecting);
        // Repeats only while the name is taken and the start menu is open; a player who goes
        // elsewhere isn't pulled into the room later.
        do
        {
            if (answer is not null)
            {
                World.Interface.Notice("Its host may come back first. The room opens in some seconds");
                double next = World.Time.RealNow + RetrySeconds;
                yield return Wait.Until(() => Polled() == Client || World.Time.RealNow > next);
            }

            (answer, isSame) = (null, true);
            client.Join(room, password, r => answer = r);
            // Two ways out: on success the Joined handler makes this client the current one, on
            // refusal the answer is set.
            yield return Wait.Until(() => Polled() == Client || answer is not null);
            if (answer == RoomRefusal.NoSuchRoom && lost is not null && lost.Settings.Name != room)
            {
                // Other players of the lost room may have opened it again under the name from LeftRoom.ToOpen, with buildings of their own.
                (answer, isSame) = (null, false);
                client.Join(lost.Settings.Name, password, r => answer = r);
                yield return Wait.Until(() => Polled() == Client || answer is not null);
            }

            if (answer == RoomRefusal.NoSuchRoom && lost is not null)
            {
                // A new room gets its buildings from its host, who is this player now. So the changes from the lost room aren't repeated.
                (answer, isSame) = (null, false);
                client.Create(lost.Settings, r => answer = r);
                yield return Wait.Until(() => Polled() == Client || answer is not null);
            }
        }
        while (answer == RoomRefusal.NameTaken && World.Interface.Screen<StartMenu>() is not null);

        // The client never took over, so the present room is untouched and only the new connection
        // is dropped. The waits above end without a takeover only when an answer is there, so it
        // isn't null.
        if (client != Client)
        {
            client.Disconnect();
            refused(answer!.Value);
        }

        // Polls and returns the client, so each wait condition both drives the connection and sees
        // its newest state.
        RoomsClient Polled()
        {
            client.Poll();
            return client;
        }
    }

    private RoomsClient Start(RoomsClient client, string word)
    {
        // Upper case makes "oak" and "OAK" the same private lobby. The version closes the name in
        // both forms.
        string lobby = word.Length > 0 ? $"{RoomKeys.PrivateLobby} {word.ToUpperInvariant()} " : "";
        client.Log = World.Log;
        client.HasTorch = Torchlight.HasTorch;
        client.Connect($"{lobby}{LobbyVersion.Now}");
        return client;
    }

    private void Arrive(RoomsClient client)
    {
        // Held until OnMapReady, since the map isn't loaded yet.
        client.IsPaused = true;
        // Lets World.Room find the client during loading, before CreateRoomWorld shares it.
        World.Get<RoomDeeds>().JoiningRoom = client;
        AllStaticMemberVariable.normalizeTime();
        // Only a master who is alone counts as host; one who finds others in the room is a guest
        // here.
        bool isGuest = client is not { IsMaster: true, Players.Count: 1 };
        QuessaStatistics.Instance.postGeneral((isGuest ? "joined †" : "Host †") + client.Room!.Name);
        // Read from the room, not from the plan that was asked for, because an existing room keeps
        // its own map and rules. The lines below depend on it.
        Plan = RoomPlan.Of(client.Room.Properties);
        World.Get<HouseRules>().ForbiddenByHost = Plan.Forbids;
        World.Get<Islands>().EnterRoom(Plan.Difficulty, isWorldOfPlayers: Plan.WorldNumber > 0, isGuest);
        LoadingScene.Go(Plan.Map.Scene);
    }

    /// <summary>
    /// To be called once for each client, or every notice would come twice.
    /// </summary>
    private void Listen(RoomsClient client)
    {
        client.Joined += () => Arrive(client);
        client.Exited += why =>
        {
            End(client);
            // Things are saved before the way to the start menu takes the player out of the map.
            foreach (var loss in Doors.All<LeavingLoss>())
            {
                loss.SaveThings?.Invoke(World);
            }

            MapExit.Instance.GoToStartMenu();
            World.Interface.Notice(Reasons.Of(why), Roles.Failure);
            // The lobby word is passed on now, because a new connection may change the field
            // before the player answers.
            StartRoutine(TellInMenu(why, client.LostRoom, _currentLobbyWord));
        };
        client.SentAway += () =>
        {
            // An ended client keeps its handlers, so one that is no longer current is ignored.
            if (client == Client)
            {
                End(client);
                World.Interface.Notice(Reasons.Of(RoomExit.Replaced), Roles.Failure);
            }
        };
        client.TextRefused += why => World.Interface.Notice(why, Roles.Failure);
        client.ConnectionLost += () => World.Interface.Notice("The connection is gone. The game tries to get it back", Roles.Failure);
        client.ConnectFailed += cause =>
        {
            if (cause == nameof(RoomRefusal.ServerFull))
            {
                Reasons.Tell(World, RoomRefusal.ServerFull);
            }
        };
        client.HostAwaited += () => World.Interface.Notice("The room is gone. The game waits until its host opens it again", Roles.Failure);
        client.ConnectionBack += () =>
        {
            // In the lobby the connection comes back without a notice.
            if (client.Room is not null)
            {
                World.Interface.Notice("The connection is back", Roles.Success);
            }
        };
        client.PlayerJoined += p => Tell(p, $"\"{p.Name}\" is here now", AudioManagerArchive.Instance.playAudioNewGCMessages);
        client.PlayerHiddenOrShown += p =>
        {
            // Being shown again needs nothing here; what was removed doesn't come back.
            if (p.IsHidden)
            {
                World.First<Splashes>()?.RemoveAllOf(p.Account);
                CanvasLoggerManager.Instance.RemoveAllAbout(p.RealName);
            }
        };
        client.PlayerLeft += (p, why) =>
        {
            // Their splashes go even while the connection is being restored; only the notice below
            // depends on the state.
            if (why == RoomExit.PutOut)
            {
                World.First<Splashes>()?.RemoveAllOf(p.Account);
            }

            // No notice while the connection is restored: after a restart of the server, the others may return a moment later.
            if (client.State == ConnectionState.Connected)
            {
                Tell(p, why == RoomExit.PutOut ? $"\"{p.Name}\" was put out of the room" : $"\"{p.Name}\" has left", AudioManagerArchive.Instance.playPlayerHasLeft);
            }
        };
    }

    private IEnumerable<Wait> TellInMenu(RoomExit why, LeftRoom? lost, string word)
    {
        yield return Wait.Until(() => World.Interface.Screen<StartMenu>() is not null);
        // Without a lost room to return to, the player is only told the reason.
        if (lost is not null)
        {
            string told = lost.WasHost ? Reasons.Of(why) : "The connection to the room is lost. If its host has quit the game, you can go on without them.";
            World.Interface.Ask("The room", told, "Back into the room", () => Return(lost, word), "Not now").IsUnasked = true;
            yield break;
        }

        World.Interface.TellUnasked("The room", Reasons.Of(why));
    }

    private void Return(LeftRoom lost, string word)
    {
        World.Interface.Notice("Connecting . . . ");
        StartRoutine(SwitchRoom(lost.Settings.Name, lost.Settings.Password, word, why =>
        {
            Reasons.Tell(World, why);
            // These refusals may pass, so the same question is asked again. After others the offer
            // ends.
            if (why is RoomRefusal.NotConnected or RoomRefusal.TooFast or RoomRefusal.TooMuch)
            {
                StartRoutine(TellInMenu(RoomExit.Lost, lost, word));
            }
        }, lost.ToOpen()));
    }

    private void Tell(RoomPlayer who, string does, Action sound)
    {
        // For hidden players, or those Onlookers won't have mentioned, both sound and notice are
        // left out.
        if (!who.IsHidden && World.Get<Onlookers>().MayTell(who.Account))
        {
            sound();
            World.Interface.Notice(does);
        }
    }
}
