using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Synchronizes a scene object with its networked object. One game moves the object; all others show the received states.</summary>
public sealed class NetView : Component
{
    private RoomsClient _client = null!;
    private ObjectState _shown;
    private float _untilSend;

    public RoomObject NetObject { get; private set; } = null!;

    public int Id => NetObject.Id;

    public bool IsMovedHere => NetObject.IsMovedHere;

    /// <summary>Null if the object belongs to the room.</summary>
    public RoomPlayer? Owner => _client.Players.FirstOrDefault(p => p.Number == NetObject.OwnerNumber);

    /// <summary>State besides position and rotation, such as the kind of movement. Only the game that moves the object can set it.</summary>
    public ReadOnlyMemory<byte> Extra { get => IsMovedHere ? NetObject.LatestState.Extra : _shown.Extra; set => _client.SetState(NetObject, Transform.Position, Transform.Rotation, value); }

    /// <summary>Pause between two sent positions; 0 for the usual rate.</summary>
    public float SendSeconds { get; set; }

    /// <summary>Turns a received state into the one to show. The number is the seconds since the last frame.</summary>
    internal Func<ObjectState, float, ObjectState>? StateFilter { get; set; }

    internal void Tie(RoomsClient client, RoomObject made) => (_client, NetObject, _shown) = (client, made, made.LatestState);

    protected override void OnLateFrame(float seconds)
    {
        if (IsMovedHere)
        {
            _untilSend -= seconds;
            if (_untilSend > 0f)
            {
                return;
            }

            _untilSend = SendSeconds;
            _client.SetState(NetObject, Transform.Position, Transform.Rotation, NetObject.LatestState.Extra);
        }
        else
        {
            _shown = StateFilter?.Invoke(NetObject.ShownState, seconds) ?? NetObject.ShownState;
            Transform.SetPositionAndRotation(_shown.Position, _shown.Rotation);
        }
    }
}
