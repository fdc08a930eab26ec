using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Rides;

/// <summary>
/// Has a pet trot along with its player, at their side where there is room: right behind them it would be out of view. It keeps the player's pace, and
/// catches up at once if they are too far away.
/// </summary>
public sealed class PetFollower : Component
{
    /// <summary>Frames between two updates.</summary>
    private const int Frames = 5;

    // Metres from its place from which on it hurries, and metres from its player from which on it is simply there again.
    private const float Hurries = 0.6f, Lost = 24f;

    // Metres before its player where its place is, as it is always a little late, and how near it comes to that.
    private const float Ahead = 0.7f, AtHeel = 0.25f;

    // Metres that its player goes until it follows.
    private const float Step = 0.5f;

    /// <summary>Metres a second.</summary>
    private const float Fastest = 9f;

    private NavAgent _agent = null!;
    private AnimalPace _pace;
    private int _frame;
    private float _size, _near;
    private Vector3 _seen;

    public SceneObject Owner { get; init; } = null!;

    /// <summary>What its player calls it.</summary>
    public string Name { get; init; } = "";

    /// <summary>Its place among the player's pets: they don't stand in each other.</summary>
    public int Number { get; init; }

    /// <summary>It stays where it is.</summary>
    public bool Waits { get; set; }

    /// <summary>Somebody stands where it wants to be: it stays beside them until its player goes on.</summary>
    internal void Rest() => _agent?.IsPaused |= _agent.RemainingDistance < Hurries + _size;

    protected override void OnStart()
    {
        if (Owner == Avatar.Own(World)?.Object)
        {
            Object.Add(new Remark { Text = "Happy to be with you" });
        }

        _pace = AnimalPace.Of(Object);
        _size = Transform.LocalScale.Y;
        bool isKx = EditionHas.SchoolCats;
        int ring = Number % 6;
        _near = (0.15f * _size) + (isKx ? 1f + (ring * 0.35f) : 1.2f + (ring * 0.4f) + (World.Random.NextSingle() * 0.3f));
        _agent = Object.Add<NavAgent>(a => (a.Speed, a.Radius, a.TurnSpeed, a.StoppingDistance) = (_pace.Speed, MathF.Min(_pace.Radius, 0.25f), 420f, _near));
    }

    protected override void OnFrame(float seconds)
    {
        // Many pets spread their work over the frames.
        if (++_frame < Frames)
        {
            return;
        }

        _frame = 0;
        if (Owner.IsDestroyed)
        {
            Object.Destroy();
            return;
        }

        if (Waits || Owner.Get<Hiding>() is not null)
        {
            _agent.Destination = null;
            return;
        }

        var way = (Owner.Transform.Position - Transform.Position) with { Y = 0f };
        float far = way.Length();
        if (far > Lost && World.Get<Navigation>().NearestPoint(Owner.Transform.Position - (Owner.Transform.Forward * 1.5f), out var beside, 3f))
        {
            _agent.Warp(beside);
            return;
        }

        float late = _agent.Destination is { } place ? Vector3.Distance(place, Transform.Position) : 0f;
        _agent.Speed = Math.Clamp(_pace.Speed + (MathF.Max(0f, late - Hurries) * 2.5f), _pace.Speed, Fastest) * MathF.Sqrt(_size);

        // A way is looked for anew only when it has to lead elsewhere.
        if (_agent.Destination is null || Vector3.DistanceSquared(_seen, Owner.Transform.Position) > Step * Step)
        {
            _seen = Owner.Transform.Position;
            _agent.IsPaused = false;
            (_agent.Destination, _agent.StoppingDistance) = Heel() is { } heel ? (heel, AtHeel) : (_seen, _near);
        }
    }

    /// <summary>The place at its player's side on which it is already; null if there is no room.</summary>
    private Vector3? Heel()
    {
        var owner = Owner.Transform;
        float side = Vector3.Dot(Transform.Position - owner.Position, owner.Right);
        side = MathF.Abs(side) > 0.3f ? MathF.Sign(side) : 1 - (Number % 2 * 2);
        var wanted = owner.Position + (owner.Right * (side * _near)) + (owner.Forward * Ahead);
        return World.Get<Navigation>().NearestPoint(wanted, out var ground, 0.4f) && MathF.Abs(ground.Y - owner.Position.Y) < 1f ? ground : null;
    }
}
