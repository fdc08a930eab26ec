using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Rides;

/// <summary>Has a pet trot after its player. It strolls beside who strolls, runs after who runs, and is back where somebody has gone too far for it.</summary>
public sealed class PetFollower : Component
{
    private const int Frames = 5;

    // Metres from which on it hurries, and from which on it is simply there again.
    private const float Hurries = 3.5f, Lost = 24f;

    private const float Fastest = 9f;

    private NavAgent _agent = null!;
    private AnimalPace _pace;
    private int _frame;
    private float _size;

    public SceneObject Owner { get; init; } = null!;

    /// <summary>What its player calls it.</summary>
    public string Name { get; init; } = "";

    /// <summary>Its place among the player's pets: they don't stand in each other.</summary>
    public int Number { get; init; }

    /// <summary>It stays where it is.</summary>
    public bool Waits { get; set; }

    protected override void OnStart()
    {
        _pace = AnimalPace.Of(Object);
        _size = Transform.LocalScale.Y;
        bool isKx = AllStaticMemberVariable.BUILD_KX;
        int ring = Number % 6;
        float near = isKx ? 1f + (ring * 0.35f) : 1.2f + (ring * 0.4f) + (World.Random.NextSingle() * 0.3f);
        _agent = Object.Add<NavAgent>(a => (a.Speed, a.Radius, a.TurnSpeed, a.StoppingDistance) = (_pace.Speed, MathF.Min(_pace.Radius, 0.25f), 420f, near + (0.15f * _size)));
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

        if (Waits)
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

        _agent.Speed = Math.Clamp(_pace.Speed + (MathF.Max(0f, far - Hurries) * 1.6f), _pace.Speed, Fastest) * MathF.Sqrt(_size);

        // A way is looked for anew only when it has to lead elsewhere.
        if (_agent.Destination is not { } old || Vector3.DistanceSquared(old, Owner.Transform.Position) > 0.25f)
        {
            _agent.Destination = Owner.Transform.Position;
        }
    }
}
