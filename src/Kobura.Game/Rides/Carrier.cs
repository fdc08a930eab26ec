using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places.Maps;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>Has places for people whom it takes along: an animal, a car, a shopping cart.</summary>
public abstract class Carrier : Component
{
    private Saddle[]? _saddles;
    private byte _state;

    public RideCoat Coat { get; init; } = null!;

    /// <summary>How far the camera is from its rider.</summary>
    public abstract float Distance { get; }

    public abstract float HalfWidth { get; }

    public abstract float HalfLength { get; }

    /// <summary>From the front on.</summary>
    public IReadOnlyList<Saddle> Saddles => _saddles ??= [.. Object.AllBelow<Saddle>().OrderBy(static s => s.Number)];

    /// <summary>The free place for a person beside it. Null if there is none.</summary>
    internal Saddle? Free(SceneObject guest) =>
        Saddles.Where(static s => s.Number > 0 && s.Seat.IsFree).MinBy(s => Vector3.DistanceSquared(s.Transform.Position, guest.Transform.Position));

    /// <summary>Its caller; null for one that belongs to the map, and for a player alone.</summary>
    public RoomPlayer? Caller => View?.Owner;

    /// <summary>Nobody else has called it.</summary>
    public bool IsOwn => View is not { IsMine: false };

    /// <summary>Null for what this game alone knows, and for what belongs to the map.</summary>
    protected NetView? View { get; private set; }

    /// <summary>A few switches that everybody sees, such as open doors.</summary>
    protected byte State
    {
        get => View is { IsMine: false } other ? (other.Extra.Length > 0 ? other.Extra.Span[0] : (byte)0) : _state;
        set
        {
            if (_state != value)
            {
                _state = value;
                if (View is { IsMine: true } mine)
                {
                    mine.Extra = new[] { value };
                }
            }
        }
    }

    /// <summary>Somebody has sat down on it.</summary>
    internal virtual void Greet(Rider rider)
    {
    }

    /// <summary>Somebody has left that seat.</summary>
    internal virtual void SayGoodbye(Rider rider, Saddle left)
    {
    }

    protected override void OnWake()
    {
        View = Object.Get<NetView>();
        var at = Transform.Position;
        Object.Add(new RoomName { Name = View is null ? MapThings.NameOf(Object.Name, Vector3.Round(at with { Y = 0f })) : $"ride {View.Id}" });
    }
}
