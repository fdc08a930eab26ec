using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Synchronizes a scene object with its networked object. One game moves the object; all others show the received states.</summary>
public sealed class NetView : Component
{
    private RoomsClient _client = null!;
    private ObjectState _shown;
    private float _untilTold;

    public RoomObject Made { get; private set; } = null!;

    /// <summary>Number of the networked object, which is the same on all machines.</summary>
    public int Id => Made.Id;

    /// <summary>Whether this game moves the object.</summary>
    public bool IsMine => Made.IsMine;

    /// <summary>The player who owns the object; null if it belongs to the room.</summary>
    public RoomPlayer? Owner => _client.Players.FirstOrDefault(p => p.Number == Made.Owner);

    /// <summary>A few bytes that are sent with the position, such as the kind of movement. Set them only for own objects.</summary>
    public ReadOnlyMemory<byte> Extra { get => IsMine ? Made.Latest.Extra : _shown.Extra; set => _client.SetState(Made, Transform.Position, Transform.Rotation, value); }

    /// <summary>Seconds between two sent positions; 0 for the usual rate. The extra bytes are sent at once.</summary>
    public float TellsEvery { get; set; }

    /// <summary>Converts the received state and the seconds since the last frame into the state to show.</summary>
    internal Func<ObjectState, float, ObjectState>? Follows { get; set; }

    internal void Tie(RoomsClient client, RoomObject made) => (_client, Made, _shown) = (client, made, made.Latest);

    protected override void OnLateFrame(float seconds)
    {
        if (IsMine)
        {
            _untilTold -= seconds;
            if (_untilTold > 0f)
            {
                return;
            }

            _untilTold = TellsEvery;
            _client.SetState(Made, Transform.Position, Transform.Rotation, Made.Latest.Extra);
        }
        else
        {
            _shown = Follows?.Invoke(Made.Shown, seconds) ?? Made.Shown;
            Transform.SetPositionAndRotation(_shown.Position, _shown.Rotation);
        }
    }
}
