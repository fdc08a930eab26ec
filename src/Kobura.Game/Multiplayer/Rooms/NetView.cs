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

    public int Id => Made.Id;

    public bool IsMine => Made.IsMine;

    /// <summary>Null if the object belongs to the room.</summary>
    public RoomPlayer? Owner => _client.Players.FirstOrDefault(p => p.Number == Made.Owner);

    /// <summary>Bytes for the object's own code, such as the kind of movement. They can be set only in the game that moves the object.</summary>
    public ReadOnlyMemory<byte> Extra { get => IsMine ? Made.Latest.Extra : _shown.Extra; set => _client.SetState(Made, Transform.Position, Transform.Rotation, value); }

    /// <summary>Pause between two sent positions; 0 for the usual rate.</summary>
    public float TellsEvery { get; set; }

    /// <summary>Turns a received state into the one to show. The number is the seconds since the last frame.</summary>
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
