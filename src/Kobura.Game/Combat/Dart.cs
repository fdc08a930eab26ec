using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

/// <summary>A foam dart that sticks to what it hits.</summary>
public sealed class Dart : Component
{
    private const float Speed = 38f;

    private const float Sticks = 15f;

    private const float Half = 0.06f;

    private Vector3 _from, _to;
    private SceneObject _goal = null!;
    private float _flown;
    private bool _sticks;

    public static void Shoot(SceneObject goal, Vector3 from, Vector3 to)
    {
        var it = goal.World.Spawn("Shell Items/SNIPER_SHELL_1", from, Angles.Look(to - from));
        it.Add<Dart>(d => (d._from, d._to, d._goal) = (from, to, goal));
    }

    protected override void OnFrame(float seconds)
    {
        if (_sticks)
        {
            return;
        }

        _flown += Speed * seconds;
        var way = _to - _from;
        float far = way.Length();
        if (_flown < far)
        {
            Transform.Position = _from + (way * (_flown / far));
            return;
        }

        _sticks = true;
        Transform.Position = _to - (way / MathF.Max(far, 0.01f) * Half);
        AudioManagerArchive.Instance.PlayAt("toyFoam", _to);
        if (!_goal.IsDestroyed)
        {
            Transform.SetParent(_goal.Transform);
        }

        Object.Destroy(Sticks);
    }
}
