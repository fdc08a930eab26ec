using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>Dust behind fast hooves, feet and wheels, or drops in shallow water.</summary>
internal sealed class RideDust : Component
{
    private const float Fast = 4.5f;

    private const float LookEvery = 0.12f;

    private const float Reach = 0.5f;

    private static readonly Color Earth = Color.FromHex("#E9DCC0").WithAlpha(0.26f), Water = Color.FromHex("#F2FAFF").WithAlpha(0.45f);

    private ParticleEmitter _cloud = null!;
    private Vector3 _last;
    private float _since;

    public void Burst() => _cloud.Burst(24);

    protected override void OnWake()
    {
        _last = Transform.Position;
        float wide = Object.Get<Ride>()!.HalfWidth;
        _cloud = Object.AddChild("Dust", new Vector3(0f, 0.08f, -0.4f)).Add<ParticleEmitter>(p =>
        {
            (p.Emits, p.Life, p.LifeSpread, p.Speed, p.Angle, p.Drag, p.Most) = (false, 0.9f, 0.6f, 1.1f, 80f, 1.4f, 90);
            (p.Area, p.StartSize, p.EndSize, p.SizeSpread) = (new Vector3(wide * 1.6f, 0.05f, 0.7f), 0.1f, 0.85f, 0.6f);
            (p.StartColor, p.EndColor) = (Earth, Earth.WithAlpha(0f));
        });
    }

    protected override void OnFrame(float seconds)
    {
        _since += seconds;
        if (_since < LookEvery)
        {
            return;
        }

        float speed = ((Transform.Position - _last) with { Y = 0f }).Length() / _since;
        (_last, _since) = (Transform.Position, 0f);
        _cloud.Emits = speed > Fast && World.Get<PhysicsWorld>().Raycast(Transform.Position + (Vector3.UnitY * 0.3f), -Vector3.UnitY, Reach, ~(1 << Object.Layer));
        if (_cloud.Emits)
        {
            var color = TriggerSwimming.DepthAt(World, Transform.Position) > 0.05f ? Water : Earth;
            (_cloud.Rate, _cloud.StartColor, _cloud.EndColor) = (MathF.Min(speed * 5f, 70f), color, color.WithAlpha(0f));
        }
    }
}
