/*
 * Shows a dart that flies in a straight line between two fixed points, sticks to its target and
 * disappears 15 seconds later. It does no damage and doesn't follow a target that moves during the
 * flight.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

public sealed class Dart : Component
{
    private const float FlightMetresPerSecond = 38f;

    private const float StickSeconds = 15f;

    private const float HalfLengthMetres = 0.06f;

    private Vector3 _from, _to;
    private SceneObject _target = null!;
    private float _flownMetres;
    private bool _isStuck;

    public static void Shoot(SceneObject goal, Vector3 from, Vector3 to)
    {
        var it = goal.World.Spawn("Shell Items/SNIPER_SHELL_1", from, Angles.Look(to - from));
        it.Add<Dart>(d => (d._from, d._to, d._target) = (from, to, goal));
    }

    protected override void OnFrame(float seconds)
    {
        if (_isStuck)
        {
            return;
        }

        _flownMetres += FlightMetresPerSecond * seconds;
        var way = _to - _from;
        float far = way.Length();
        if (_flownMetres < far)
        {
            // Computed from the whole flown distance, so errors don't add up: a path of 19 m takes
            // half a second.
            Transform.Position = _from + (way * (_flownMetres / far));
            return;
        }

        _isStuck = true;
        // Stops half a length short of the end point. The lower limit avoids a division by zero if
        // start and end are the same.
        Transform.Position = _to - (way / MathF.Max(far, 0.01f) * HalfLengthMetres);
        AudioManagerArchive.Instance.PlayAt("toyFoam", _to);
        if (!_target.IsDestroyed)
        {
            Transform.SetParent(_target.Transform);
        }

        Object.Destroy(StickSeconds);
    }
}
