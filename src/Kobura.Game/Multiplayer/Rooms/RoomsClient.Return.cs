using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

// The return to a room after a broken connection, if the server hasn't kept the player's place.
public sealed partial class RoomsClient
{
    private const double KnockEvery = 1;

    // The host is usually back by then.
    private const int SilentKnocks = 4;

    private string _password = "";

    // From a broken connection until the return to the room, requests would get lost or be answered too late.
    private bool _isOut;

    private bool _isAtDoor;
    private bool _reopens;
    private int _knocks;

    private double _nextKnock;

    /// <summary>Raised once for a lost room that only its host can open again. The client keeps trying to return.</summary>
    public event Action? AwaitsCreator;

    /// <summary>Raised after the return to a room that has lost all data of this player. The data must be sent again.</summary>
    public event Action? Forgotten;

    /// <summary>Null if the player has left the last room in another way.</summary>
    public LeftRoom? Lost { get; private set; }

    public bool IsCreator => Room is { } room && room.Creator == Me?.Account;

    private RoomSettings Settings => new(Room!.Name, Room.PlayerLimit)
    {
        Password = _password,
        Open = Room.Open,
        Visible = Room.Visible,
        Properties = Room.Properties,
    };

    /// <param name="place"><see cref="RoomRefusal.None"/> if the room has kept the player's place.</param>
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

    /// <summary>Success isn't handled here, since it arrives as a separate message.</summary>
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
