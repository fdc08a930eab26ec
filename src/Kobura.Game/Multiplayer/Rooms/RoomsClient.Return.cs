using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

// The return to a room after a broken connection, if the server hasn't kept the player's place.
public sealed partial class RoomsClient
{
    /// <summary>Seconds between two attempts to get back into the room.</summary>
    private const double KnockEvery = 1;

    /// <summary>Number of failed attempts at which the player reads a message. The host is usually back by then.</summary>
    private const int SilentKnocks = 4;

    private string _password = "";

    // Whether the client is out of its room because of a broken connection. Requests are held back until it has returned, since they would get lost
    // or be answered too late.
    private bool _isOut;

    // Whether the client is connected again, but not in the room yet.
    private bool _isAtDoor;
    private bool _reopens;
    private int _knocks;

    // Time of the next attempt, on the local clock.
    private double _nextKnock;

    /// <summary>Raised once when the room no longer exists and its host has to open it again. The client continues trying.</summary>
    public event Action? AwaitsCreator;

    /// <summary>Raised when the client has returned to a room that has lost all data of this player. The data must be sent again.</summary>
    public event Action? Forgotten;

    /// <summary>The last lost room; null if there is none.</summary>
    public LeftRoom? Lost { get; private set; }

    /// <summary>Whether the player is the room's host, who may also change and remove other players' buildings.</summary>
    public bool IsCreator => Room is { } room && room.Creator == Me?.Account;

    private RoomSettings Settings => new(Room!.Name, Room.PlayerLimit)
    {
        Password = _password,
        Open = Room.Open,
        Visible = Room.Visible,
        Properties = Room.Properties,
    };

    /// <param name="place">Whether the room had kept the player's place.</param>
    private void OnReturned(RoomRefusal place)
    {
        if (place == RoomRefusal.None || Room is null)
        {
            BeBack();
        }
        else
        {
            _isAtDoor = true;
            Knock();
        }
    }

    private void Knock()
    {
        _nextKnock = double.MaxValue;
        Ask(HearAtDoor, nameof(IRoomsHub.Return), Room!.Name, _me);
    }

    /// <summary>Handles the answer to an attempt to return. Success isn't handled here, since it arrives as a separate message.</summary>
    private void HearAtDoor(RoomRefusal answer)
    {
        if (!_isAtDoor || answer is RoomRefusal.None or RoomRefusal.NotConnected)
        {
            return;
        }

        if (answer != RoomRefusal.NoSuchRoom || _reopens)
        {
            GiveUp();
        }
        else if (IsCreator)
        {
            _reopens = true;
            Ask(HearAtDoor, nameof(IRoomsHub.Reopen), Settings.ToRequest(), _players.Values.ToDictionary(static p => p.Account, static p => p.Number), _lastNumber);
        }
        else if (_players.Values.Any(p => p.Account == Room!.Creator))
        {
            _nextKnock = _clock.Local + KnockEvery;
            if (++_knocks == SilentKnocks)
            {
                AwaitsCreator?.Invoke();
            }
        }
        else
        {
            GiveUp();
        }
    }

    /// <summary>Continues in the room under the same player number, so that all data here stays valid.</summary>
    private void ComeBack(RoomSnapshot room, double arrived)
    {
        TakeTime(room, arrived);
        _isOut = false;
        CatchUp(room);
        if (_hidden.Count > 0)
        {
            TellHidden(null);
        }

        if (_reopens)
        {
            Refill();
        }

        Forgotten?.Invoke();
        BeBack();
    }

    private void BeBack()
    {
        StepAside();
        _isOut = false;
        State = ConnectionState.Connected;
        EditAgain();
        ConnectionBack?.Invoke();
    }

    private void GiveUp()
    {
        StepAside();
        _isOut = false;
        State = ConnectionState.Connected;
        _link?.Place.Leave();
        Exit(RoomExit.Lost);
        ConnectionBack?.Invoke();
    }

    private void StepAside() => (_isAtDoor, _reopens, _knocks, _nextKnock) = (false, false, 0, double.MaxValue);
}
