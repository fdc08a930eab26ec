using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places.Maps;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>Something that carries people in its seats, such as an animal, a car or a shopping cart.</summary>
public abstract class Carrier : Component
{
    private Saddle[]? _saddles;
    private byte _state;

    public RideCoat Coat { get; init; } = null!;

    public abstract float CameraToRiderMetres { get; }

    public abstract float HalfWidth { get; }

    public abstract float HalfLength { get; }

    public IReadOnlyList<Saddle> Saddles => _saddles ??= [.. Object.AllBelow<Saddle>().OrderBy(static s => s.Number)];

    /// <summary>Leaves out the driver's seat. Null if no other seat is free.</summary>
    internal Saddle? NearestFreeSeat(SceneObject guest) =>
        Saddles.Where(static s => s.Number > 0 && s.Seat.IsFree).MinBy(s => Vector3.DistanceSquared(s.Transform.Position, guest.Transform.Position));

    /// <summary>The player who called the carrier; null if it belongs to the map, and outside rooms.</summary>
    public RoomPlayer? Caller => View?.Owner;

    /// <summary>Whether no other player has called the carrier.</summary>
    public bool IsOwn => View is not { IsMovedHere: false };

    /// <summary>The carrier's identity in the room; null if only this game knows it or if it belongs to the map.</summary>
    protected NetView? View { get; private set; }

    /// <summary>Up to eight states that all players see, such as open doors.</summary>
    protected byte State
    {
        get => View is { IsMovedHere: false } other ? (other.Extra.Length > 0 ? other.Extra.Span[0] : (byte)0) : _state;
        set
        {
            if (_state != value)
            {
                _state = value;
                if (View is { IsMovedHere: true } mine)
                {
                    mine.Extra = new[] { value };
                }
            }
        }
    }

    internal virtual void Greet(Rider rider)
    {
    }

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
