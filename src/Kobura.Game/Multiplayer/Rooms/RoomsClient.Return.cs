using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

// How the client gets back into its room when the connection is there again and the place is not.
public sealed partial class RoomsClient
{
    /// <summary>Seconds between two attempts to get back into the room.</summary>
    private const double KnockEvery = 1;

    /// <summary>Attempts without a message to the player: the host is usually back by then.</summary>
    private const int SilentKnocks = 4;

    private string _password = "";

    // From the moment when the connection breaks until the client is where it was. What is asked meanwhile would get lost on the way, or
    // be answered only when all that waits has been told again.
    private bool _isOut;

    // Connected again, but not in the room yet.
    private bool _isAtDoor;
    private bool _reopens;
    private int _knocks;

    // On the local clock.
    private double _nextKnock;

    /// <summary>The room is gone, and its host has to open it again. Raised once; the client tries on.</summary>
    public event Action? AwaitsCreator;

    /// <summary>The client is back in its room, which has forgotten this player meanwhile: all that it keeps of them has to be told again.</summary>
    public event Action? Forgotten;

    /// <summary>The last room that was lost; null if none was.</summary>
    public LeftRoom? Lost { get; private set; }

    /// <summary>The host changes and takes away what others built there.</summary>
    public bool IsCreator => Room is { } room && room.Creator == Me?.Account;

    private RoomSettings Settings => new(Room!.Name, Room.PlayerLimit)
    {
        Password = _password,
        Open = Room.Open,
        Visible = Room.Visible,
        Properties = Room.Properties,
    };

    /// <summary>The connection is back.</summary>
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

    /// <summary>A player who is let in hears it by a notice of its own.</summary>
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

    /// <summary>In again under the same number, so that all that is here is still right.</summary>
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
