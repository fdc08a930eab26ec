/*
 * Keeps the score of one target in a ring of ten hits. Hit zones call BeHit and balloons call
 * Burst; both end in Add, which stores the hit, redraws the text and reports good results to the
 * RangeLog. A speed above 0 means that a round is running, and only then does OnFrame move the
 * target and count the time. A zone worth no points starts everything afresh.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

/// <summary>A target on a spring. If it carries balloons, the first one that bursts starts a round, and the last one ends it.</summary>
public sealed class SpringTarget : Component
{
    private const int KeptHits = 10, GoodPoints = 80;

    private const float StartRadiansPerSecond = 1.2f, AddedRadiansPerSecond = 0.2f;

    private const float SideMetres = 1.3f;

    /// <summary>
    /// Points and distances share the index _nextHit, so they have to be written and cleared
    /// together.
    /// </summary>
    private readonly int[] _points = new int[KeptHits];
    private readonly float[] _distances = new float[KeptHits];
    private readonly List<SceneObject> _balloons = [];
    private int _nextHit;
    private int _lastPoints;
    private float _lastDistance;
    private float _tilt;
    private float _speed;
    private float _roundSeconds;
    private float _phase;
    private Vector3 _home;

    /// <summary>
    /// Stays at -1 until a first round has ended; the board shows that as 0.
    /// </summary>
    public float LastRoundSeconds { get; private set; } = -1f;

    public int Total => _points.Sum();

    public Transform TiltingBoard { get; set; } = null!;

    public TextLabel Text { get; set; } = null!;

    public void AddBalloon(SceneObject balloon)
    {
        _balloons.Add(balloon);
        // Needs a Breakable on the balloon. It has to come back, since BeHit wakes the same
        // balloons for the next round instead of making new ones.
        var it = balloon.Get<Breakable>()!;
        it.ComesBack = true;
        it.Burst += () => Burst(balloon);
    }

    internal void BeHit(HitZone zone)
    {
        // Without a RangeLog in the world hits still count, with a distance of 0.
        float distance = World.First<RangeLog>()?.DistanceTo(zone.Object) ?? 0f;
        if (zone.Points > 0)
        {
            _tilt = 1f;
            AudioManagerArchive.Instance.PlayAt("qev_metalimpact2", zone.Transform.Position);
            Add(zone.Points, distance);
            return;
        }

        AudioManagerArchive.Instance.PlayAt("qev_softimpact", zone.Transform.Position);
        (_speed, _roundSeconds) = (0f, 0f);
        // _nextHit can stay where it is, as a ring full of zeros is the same from any place.
        // LastRoundSeconds is kept, so the board goes on showing the last time.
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
        if (_tilt > 0.01f)
        {
            // The exponential makes the swing fade alike at any frame rate, by half in about 0.3
            // s. In the next line the sine starts at 0 when _tilt is 1, so the board swings out
            // from upright without a jump.
            _tilt *= MathF.Exp(-seconds * 2.2f);
            TiltingBoard.LocalAngles = new Vector3(24f * _tilt * MathF.Sin((1f - _tilt) * 26f), 0f, 0f);
        }

        if (_speed > 0f)
        {
            _roundSeconds += seconds;
            // The phase is added up instead of taken from the time, so a faster speed does not
            // make the target jump. It is kept between rounds, and the next one goes on from where
            // the target stopped.
            _phase += seconds * _speed;
            Transform.LocalPosition = _home + new Vector3(SideMetres * MathF.Sin(_phase), 0f, 0f);
            ShowBoard(RangeLog.Round(_roundSeconds));
        }
    }

    private void Burst(SceneObject balloon)
    {
        // The first balloon starts at 1.2 and each further one adds 0.2, so after the fifth of six
        // the speed is 2.0.
        _speed = _speed == 0f ? StartRadiansPerSecond : _speed + AddedRadiansPerSecond;
        float distance = World.First<RangeLog>()?.DistanceTo(balloon) ?? 0f;
        // The bursting balloon counts as gone even if it is still active at this moment.
        bool isLast = _balloons.TrueForAll(b => b == balloon || !b.ActiveSelf);
        if (isLast)
        {
            (LastRoundSeconds, _speed, _roundSeconds) = (RangeLog.Round(_roundSeconds), 0f, 0f);
            AudioManagerArchive.Instance.PlayAt("Checkpoint_2", Transform.Position);
        }

        // Comes after the round is closed, because Add shows and reports LastRoundSeconds.
        Add(10, distance, isLast);
    }

    private void Add(int points, float distance, bool endsRound = false)
    {
        (_points[_nextHit], _distances[_nextHit]) = (points, distance);
        // After place 9 comes place 0, so an eleventh hit replaces the oldest.
        _nextHit = (_nextHit + 1) % KeptHits;
        Show(points, distance);
        // Eight tens reach 80; from then on each hit reports the new total while it stays that
        // high. The end of a round reports any total.
        if (Total >= GoodPoints || endsRound)
        {
            World.First<RangeLog>()?.Score(Object.Name, "TARGET", "Sniping", Total, _distances.Average(), LastRoundSeconds);
        }
    }

    private void Show(int points, float distance)
    {
        (_lastPoints, _lastDistance) = (points, distance);
        ShowBoard(MathF.Max(0f, LastRoundSeconds));
    }

    private void ShowBoard(float time) => Text.Text = string.Create(
        CultureInfo.InvariantCulture, $"{Total}  {time:0.0} s\n+{_lastPoints}  {RangeLog.Round(_lastDistance)} m\n~{RangeLog.Round(_distances.Average())} m");
}
