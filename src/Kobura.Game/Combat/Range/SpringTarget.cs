using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

/// <summary>A target on a spring. If it carries balloons, the first one that bursts starts a round, and the last one ends it.</summary>
public sealed class SpringTarget : Component
{
    private const int Kept = 10, Good = 80;

    private const float Usual = 1.2f, Faster = 0.2f;

    private const float Way = 1.3f;

    private readonly int[] _points = new int[Kept];
    private readonly float[] _distances = new float[Kept];
    private readonly List<SceneObject> _balloons = [];
    private int _next;
    private int _lastPoints;
    private float _lastDistance;
    private float _swing;
    private float _speed;
    private float _clock;
    private float _along;
    private Vector3 _home;

    /// <summary>Less than 0 before the end of the first round.</summary>
    public float Time { get; private set; } = -1f;

    public int Total => _points.Sum();

    public Transform Board { get; set; } = null!;

    public TextLabel Text { get; set; } = null!;

    public void Carry(SceneObject balloon)
    {
        _balloons.Add(balloon);
        var it = balloon.Get<Breakable>()!;
        it.ComesBack = true;
        it.Burst += () => Burst(balloon);
    }

    internal void BeHit(HitZone zone)
    {
        float distance = World.First<RangeLog>()?.DistanceTo(zone.Object) ?? 0f;
        if (zone.Points > 0)
        {
            _swing = 1f;
            AudioManagerArchive.Instance.PlayAt("qev_metalimpact2", zone.Transform.Position);
            Add(zone.Points, distance);
            return;
        }

        AudioManagerArchive.Instance.PlayAt("qev_softimpact", zone.Transform.Position);
        (_speed, _clock) = (0f, 0f);
        Array.Clear(_points);
        Array.Clear(_distances);
        foreach (var balloon in _balloons)
        {
            balloon.ActiveSelf = true;
            balloon.Get<Life>()!.Renew();
        }

        Show(0, 0f);
    }

    protected override void OnStart()
    {
        _home = Transform.LocalPosition;
        Show(0, 0f);
    }

    protected override void OnFrame(float seconds)
    {
        if (_swing > 0.01f)
        {
            _swing *= MathF.Exp(-seconds * 2.2f);
            Board.LocalAngles = new Vector3(24f * _swing * MathF.Sin((1f - _swing) * 26f), 0f, 0f);
        }

        if (_speed > 0f)
        {
            _clock += seconds;
            _along += seconds * _speed;
            Transform.LocalPosition = _home + new Vector3(Way * MathF.Sin(_along), 0f, 0f);
            ShowBoard(RangeLog.Round(_clock));
        }
    }

    private void Burst(SceneObject balloon)
    {
        _speed = _speed == 0f ? Usual : _speed + Faster;
        float distance = World.First<RangeLog>()?.DistanceTo(balloon) ?? 0f;
        bool isLast = _balloons.TrueForAll(b => b == balloon || !b.ActiveSelf);
        if (isLast)
        {
            (Time, _speed, _clock) = (RangeLog.Round(_clock), 0f, 0f);
            AudioManagerArchive.Instance.PlayAt("Checkpoint_2", Transform.Position);
        }

        Add(10, distance, isLast);
    }

    private void Add(int points, float distance, bool endsRound = false)
    {
        (_points[_next], _distances[_next]) = (points, distance);
        _next = (_next + 1) % Kept;
        Show(points, distance);
        if (Total >= Good || endsRound)
        {
            World.First<RangeLog>()?.Score(Object.Name, "TARGET", "Sniping", Total, _distances.Average(), Time);
        }
    }

    private void Show(int points, float distance)
    {
        (_lastPoints, _lastDistance) = (points, distance);
        ShowBoard(MathF.Max(0f, Time));
    }

    private void ShowBoard(float time) => Text.Text = string.Create(
        CultureInfo.InvariantCulture, $"{Total}  {time:0.0} s\n+{_lastPoints}  {RangeLog.Round(_lastDistance)} m\n~{RangeLog.Round(_distances.Average())} m");
}
