using System.Numerics;

namespace Kobura.Engine;

public sealed partial class CharacterBody
{
    private Vector3 Stand(PhysicsWorld physics, Vector3 from, Vector3 position, ref Vector3 drift, ref float rising, float seconds)
    {
        float drop = -rising * seconds;
        float reach = OnGround ? MathF.Max(drop, _floatHeight) : drop;
        if (!FindGround(physics, position, reach, out var hit, out float height, out bool isFlat))
        {
            LeaveGround();
            return position - (Up * drop);
        }

        if (!isFlat && OnGround && height > 0f)
        {
            // The slope is too steep to climb: the body walks along its foot or stays.
            var wall = hit.Normal - (Up * Vector3.Dot(hit.Normal, Up));
            var move = position - from;
            wall = wall.LengthSquared() > 1e-6f ? Vector3.Normalize(wall) : Vector3.Zero;
            position = from + move - (wall * MathF.Min(0f, Vector3.Dot(move, wall)));
            if (!FindGround(physics, position, reach, out hit, out height, out isFlat) || (!isFlat && height > 0f))
            {
                position = from;
                if (!FindGround(physics, position, reach, out hit, out height, out isFlat))
                {
                    LeaveGround();
                    return position - (Up * drop);
                }
            }
        }

        if (!isFlat)
        {
            // The body slides: its falling speed turns along the slope.
            var fall = drift + (Up * rising);
            fall -= hit.Normal * MathF.Min(0f, Vector3.Dot(fall, hit.Normal));
            rising = Vector3.Dot(fall, Up);
            drift = fall - (Up * rising);
            LeaveGround();
            return position + (Up * MathF.Max(height, -drop));
        }

        OnGround = true;
        Ground = hit.Collider;
        GroundNormal = hit.Normal;
        _groundPlace = hit.Collider.Transform.WorldMatrix;
        _groundVersion = hit.Collider.Transform.Version;
        rising = 0f;
        return position + (Up * height);
    }

    private void LeaveGround()
    {
        OnGround = false;
        Ground = null;
    }

    /// <param name="height">Height of the ground above the feet.</param>
    private bool FindGround(PhysicsWorld physics, Vector3 feet, float reach, out CastHit hit, out float height, out bool isFlat)
    {
        height = 0f;
        isFlat = false;
        var from = feet + (Up * (_floatHeight + _probeRadius));

        // Nobody stands on other people, or on things that give way to people.
        var sweep = physics.Sweep(this, from, _probeRadius, 0f, _tilt, -Up, _floatHeight + reach, out hit, seesPeople: false);
        if (sweep == SweepResult.Stuck)
        {
            // A body that is squeezed into something still has ground below.
            sweep = physics.Sweep(this, from, _probeRadius, 0f, _tilt, -Up, _floatHeight + reach, out hit, getsOut: true, seesPeople: false);
        }

        if (sweep != SweepResult.Hit)
        {
            return false;
        }

        height = _floatHeight - hit.Distance;
        isFlat = Vector3.Dot(hit.Normal, Up) >= _slopeLimitCosine;
        if (!isFlat)
        {
            // The probe is a ball and may lie on the edge of a step: then the surface behind the edge counts.
            var outward = -(hit.Normal - (Up * Vector3.Dot(hit.Normal, Up)));
            var above = hit.Point + (Vector3.Normalize(outward) * 0.02f) + (Up * 0.05f);
            isFlat = physics.HitsFlatGround(this, above, -Up, 0.08f, _slopeLimitCosine);
        }

        return true;
    }
}
