/*
 * Raises a cloud behind a ride that moves fast over ground, and colours it as spray in water.
 * OnWake builds the emitter switched off, and OnFrame measures the speed at intervals and then
 * sets the emission. Burst uses the same emitter for a single puff.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

internal sealed class RideDust : Component
{
    private const float DustMetresPerSecond = 4.5f;

    private const float CheckSeconds = 0.12f;

    private const float GroundSearchMetres = 0.5f;

    private static readonly Color Earth = Color.FromHex("#E9DCC0").WithAlpha(0.26f), Water = Color.FromHex("#F2FAFF").WithAlpha(0.45f);

    private ParticleEmitter _cloud = null!;
    private Vector3 _lastPosition;
    private float _secondsSinceCheck;

    public void Burst() => _cloud.Burst(24);

    protected override void OnWake()
    {
        _lastPosition = Transform.Position;
        // Needs a Ride on the same object, whose width sets the width of the cloud.
        float wide = Object.Get<Ride>()!.HalfWidth;
        _cloud = Object.AddChild("Dust", new Vector3(0f, 0.08f, -0.4f)).Add<ParticleEmitter>(p =>
        {
            (p.IsEmitting, p.LifeSeconds, p.LifeSpreadShare, p.StartSpeed, p.MostTiltDegrees, p.Drag, p.MostParticles) = (false, 0.9f, 0.6f, 1.1f, 80f, 1.4f, 90);
            (p.StartBoxSize, p.StartSize, p.EndSize, p.SizeSpreadShare) = (new Vector3(wide * 1.6f, 0.05f, 0.7f), 0.1f, 0.85f, 0.6f);
            (p.StartColor, p.EndColor) = (Earth, Earth.WithAlpha(0f));
        });
    }

    protected override void OnFrame(float seconds)
    {
        _secondsSinceCheck += seconds;
        if (_secondsSinceCheck < CheckSeconds)
        {
            return;
        }

        // Leaves out height, so a straight fall or climb raises no dust.
        float speed = ((Transform.Position - _lastPosition) with { Y = 0f }).Length() / _secondsSinceCheck;
        (_lastPosition, _secondsSinceCheck) = (Transform.Position, 0f);
        // The ray starts 0.3 metres up and is 0.5 long, so dust ends once the ride is more than
        // 0.2 metres above the ground. Its own layer is left out, or the ray could hit the ride.
        _cloud.IsEmitting = speed > DustMetresPerSecond && World.Get<PhysicsWorld>().Raycast(Transform.Position + (Vector3.UnitY * 0.3f), -Vector3.UnitY, GroundSearchMetres, ~(1 << Object.Layer));
        if (_cloud.IsEmitting)
        {
            var color = TriggerSwimming.DepthAt(World, Transform.Position) > 0.05f ? Water : Earth;
            (_cloud.ParticlesPerSecond, _cloud.StartColor, _cloud.EndColor) = (MathF.Min(speed * 5f, 70f), color, color.WithAlpha(0f));
        }
    }
}
