/*
 * Makes a pet walk with its owner. OnStart takes the pet's scale and pace and sets up a NavAgent;
 * OnFrame then decides, once in five frames, whether to leave with the owner, wait, warp or walk,
 * and sets the agent's speed and goal. PlaceAtSide proposes a goal beside the owner, with the
 * owner's own position as the fallback. Rest can pause the agent until OnFrame sets the next goal.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Rides;

public sealed class PetFollower : Component
{
    private const int FramesPerUpdate = 5;

    private const float HurryMetres = 0.6f, LostMetres = 24f;

    // The pet's goal lies ahead of the player, to make up for the pet's delay.
    private const float AheadMetres = 0.7f, StopMetres = 0.25f;

    // Metres that the player walks before the pet follows.
    private const float Step = 0.5f;

    private const float MostMetresPerSecond = 9f;

    private NavAgent _agent = null!;
    private AnimalPace _pace;
    private int _frame;
    private float _size, _metresToOwner;
    private Vector3 _lastOwnerPosition;

    public SceneObject Owner { get; init; } = null!;

    public string Name { get; init; } = "";

    public int Number { get; init; }

    public bool Waits { get; set; }

    /// <summary>Stops a pet whose goal is taken by a person. The pet waits beside the person until its player walks on.</summary>
    internal void Rest() => _agent?.IsPaused |= _agent.RemainingDistance < HurryMetres + _size;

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
        // The ring spreads several pets over different distances. With size 1, number 7 falls in
        // ring 1 and gets 0.15 + 1 + 0.35 = 1.5 m with SchoolCats, or 1.75 m plus up to 0.3 m
        // without.
        _metresToOwner = (0.15f * _size) + (isKx ? 1f + (ring * 0.35f) : 1.2f + (ring * 0.4f) + (World.Random.NextSingle() * 0.3f));
        _agent = Object.Add<NavAgent>(a => (a.Speed, a.Radius, a.TurnDegreesPerSecond, a.StoppingDistance) = (_pace.Speed, MathF.Min(_pace.Radius, 0.25f), 420f, _metresToOwner));
    }

    protected override void OnFrame(float seconds)
    {
        if (++_frame < FramesPerUpdate)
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
            // Clearing the goal also makes the test further down pick a fresh one once the wait
            // ends, even if the owner has not moved.
            _agent.Destination = null;
            return;
        }

        var way = (Owner.Transform.Position - Transform.Position) with { Y = 0f };
        float far = way.Length();
        if (far > LostMetres && World.Get<Navigation>().NearestPoint(Owner.Transform.Position - (Owner.Transform.Forward * 1.5f), out var beside, 3f))
        {
            _agent.Warp(beside);
            return;
        }

        float late = _agent.Destination is { } place ? Vector3.Distance(place, Transform.Position) : 0f;
        // A pet 2 m from its goal with a pace of 3 runs at 3 + 1.4 * 2.5 = 6.5, times the root of
        // its size. The root comes after the clamp, so a large pet can exceed the limit. The pace
        // itself must not be above the limit, or Math.Clamp throws.
        _agent.Speed = Math.Clamp(_pace.Speed + (MathF.Max(0f, late - HurryMetres) * 2.5f), _pace.Speed, MostMetresPerSecond) * MathF.Sqrt(_size);

        if (_agent.Destination is null || Vector3.DistanceSquared(_lastOwnerPosition, Owner.Transform.Position) > Step * Step)
        {
            _lastOwnerPosition = Owner.Transform.Position;
            _agent.IsPaused = false;
            (_agent.Destination, _agent.StoppingDistance) = PlaceAtSide() is { } heel ? (heel, StopMetres) : (_lastOwnerPosition, _metresToOwner);
        }
    }

    /// <summary>Null if there is no room beside the player.</summary>
    private Vector3? PlaceAtSide()
    {
        var owner = Owner.Transform;
        float side = Vector3.Dot(Transform.Position - owner.Position, owner.Right);
        // The pet keeps the side it is already on, so that it need not cross the owner's path.
        // Within 0.3 m of the middle its number decides: even goes right, odd goes left.
        side = MathF.Abs(side) > 0.3f ? MathF.Sign(side) : 1 - (Number % 2 * 2);
        var wanted = owner.Position + (owner.Right * (side * _metresToOwner)) + (owner.Forward * AheadMetres);
        return World.Get<Navigation>().NearestPoint(wanted, out var ground, 0.4f) && MathF.Abs(ground.Y - owner.Position.Y) < 1f ? ground : null;
    }
}
