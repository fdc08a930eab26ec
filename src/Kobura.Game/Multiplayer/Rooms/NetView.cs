using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Synchronizes a scene object with its networked object. One game moves it; in all others it follows the states received.</summary>
public sealed class NetView : Component
{
    private RoomsClient _client = null!;
    private ObjectState _shown;
    private float _untilTold;

    /// <summary>What all clients know of it.</summary>
    public RoomObject Made { get; private set; } = null!;

    /// <summary>The same number on all machines.</summary>
    public int Id => Made.Id;

    /// <summary>Whether this game moves it.</summary>
    public bool IsMine => Made.IsMine;

    /// <summary>The player it belongs to; null if it is the room's.</summary>
    public RoomPlayer? Owner => _client.Players.FirstOrDefault(p => p.Number == Made.Owner);

    /// <summary>A few bytes that go along with its place, such as how it moves: set them for an own object, read them from others.</summary>
    public ReadOnlyMemory<byte> Extra { get => IsMine ? Made.Latest.Extra : _shown.Extra; set => _client.SetState(Made, Transform.Position, Transform.Rotation, value); }

    /// <summary>Seconds between two positions that are sent, for objects of which there are many. The extra bytes are sent at once.</summary>
    public float TellsEvery { get; set; }

    /// <summary>Turns the place that is told and the seconds since the last frame into the one that is shown.</summary>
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
