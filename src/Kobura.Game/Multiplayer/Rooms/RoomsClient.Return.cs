using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

// The return to a room after a broken connection, if the server hasn't kept the player's place.
public sealed partial class RoomsClient
{
    private const double RetrySeconds = 1;

    private const int AttemptsUntilMessage = 4;

    private string _password = "";

    // From a broken connection until the return to the room, requests would get lost or be answered too late.
    private bool _areRequestsBlocked;

    private bool _isWaitingOutside;
    private bool _isReopening;
    private int _attempts;

    private double _nextAttemptAt;

    /// <summary>Raised once for a lost room that only its host can open again. The client keeps trying to return.</summary>
    public event Action? HostAwaited;

    /// <summary>Raised after the return to a room that has lost all data of this player. The data must be sent again.</summary>
    public event Action? PlayerForgotten;

    /// <summary>Set if the last stay in a room ended because the room or the connection was lost, otherwise null.</summary>
    public LeftRoom? LostRoom { get; private set; }

    public bool IsHost => Room is { } room && room.Creator == Me?.Account;

    private RoomSettings Settings => new(Room!.Name, Room.PlayerLimit)
    {
        Password = _password,
        IsOpen = Room.IsOpen,
        IsListed = Room.IsListed,
        Properties = Room.Properties,
    };

    /// <param name="place"><see cref="RoomRefusal.None"/> if the room has kept the player's place.</param>
    private void OnReturned(RoomRefusal place)
    {
        if (place == RoomRefusal.None || Room is null)
        {
            FinishReturn();
        }
        else
        {
            _isWaitingOutside = true;
            AskToReturn();
        }
    }

    private void AskToReturn()
    {
        _nextAttemptAt = double.MaxValue;
        Ask(OnReturnAnswered, nameof(IRoomsHub.Return), Room!.Name, _myNumber);
    }

    /// <summary>Success isn't handled here, since it arrives as a separate message.</summary>
    private void OnReturnAnswered(RoomRefusal answer)
    {
        if (!_isWaitingOutside || answer is RoomRefusal.None or RoomRefusal.NotConnected)
        {
            return;
        }

        if (answer != RoomRefusal.NoSuchRoom || _isReopening)
        {
            GiveUpRoom();
        }
        else if (IsHost)
        {
            _isReopening = true;
            Ask(OnReturnAnswered, nameof(IRoomsHub.Reopen), Settings.ToRequest(), _players.Values.ToDictionary(static p => p.Account, static p => p.Number), _highestNumber);
        }
        else if (_players.Values.Any(p => p.Account == Room!.Creator))
        {
            _nextAttemptAt = _clock.LocalSeconds + RetrySeconds;
            if (++_attempts == AttemptsUntilMessage)
            {
                HostAwaited?.Invoke();
            }
        }
        else
        {
            GiveUpRoom();
        }
    }

    private void ContinueInRoom(RoomSnapshot room, double arrived)
    {
        TakeTime(room, arrived);
        _areRequestsBlocked = false;
        CatchUp(room);
        if (_hiddenAccounts.Count > 0)
        {
            TellHidden(null);
        }

        if (_isReopening)
        {
            RefillRoom();
        }

        PlayerForgotten?.Invoke();
        FinishReturn();
    }

    private void FinishReturn()
    {
        ResetReturn();
        _areRequestsBlocked = false;
        State = ConnectionState.Connected;
        RepeatEdits();
        ConnectionBack?.Invoke();
    }

    private void GiveUpRoom()
    {
        ResetReturn();
        _areRequestsBlocked = false;
        State = ConnectionState.Connected;
        _link?.Place.Leave();
        Exit(RoomExit.Lost);
        ConnectionBack?.Invoke();
    }

    private void ResetReturn() => (_isWaitingOutside, _isReopening, _attempts, _nextAttemptAt) = (false, false, 0, double.MaxValue);
}
