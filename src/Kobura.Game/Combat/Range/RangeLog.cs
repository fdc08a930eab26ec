using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

/// <summary>
/// Remembers what the player's last ten beams met at the paint range, and tells the server, which judges the challenges. There is one
/// report for each shot.
/// </summary>
public sealed class RangeLog : Component
{
    public const int Kept = 10;

    // Seconds until a report is told again that the server hasn't taken, and after how many refusals it is let go.
    private const double Again = 2d;
    private const int MostTries = 30;

    private readonly (string Name, float Distance)[] _last = new (string, float)[Kept];
    private readonly List<string> _broken = [];
    private readonly Queue<(string Func, ExtraParam[] Fields)> _untold = [];
    private Aiming? _aiming;
    private bool _isNew;
    private bool _asks;
    private double _againAt;
    private int _tries;

    /// <summary>Told when something was added.</summary>
    public event Action? Changed;

    /// <summary>How many there were so far; the last one is at this number less one, round the ring.</summary>
    public int Count { get; private set; }

    public IReadOnlyList<(string Name, float Distance)> Last => _last;

    /// <summary>Metres of the last ones, as many as there are.</summary>
    public float Average => Count == 0 ? 0f : Round(_last.Sum(static l => l.Distance) / Math.Min(Count, Kept));

    internal static float Round(float metres) => MathF.Round(metres * 10f) / 10f;

    /// <summary>A beam met something that counts, or nothing.</summary>
    public void Note(string name, float distance)
    {
        _last[Count++ % Kept] = (name, distance);
        _isNew = true;
        Changed?.Invoke();
    }

    /// <summary>Something of a group is gone.</summary>
    internal void Break(RangeGroup group, SceneObject it)
    {
        _broken.Add(group.Kind);
        if (group.IsAlive)
        {
            Score("RatID", group.Kind, "SnipingRat", -1, DistanceTo(it), -1f);
        }
    }

    /// <summary>All of a group is gone.</summary>
    internal void Clear(string scenario, RangeGroup group)
    {
        Report();
        Tell("accomplishSRangeQuest", new("scenario", scenario), new("challenge_type", group.Challenge), new("destroyable_type", group.Kind));
    }

    /// <summary>A spring target has given many points.</summary>
    internal void Score(string round, string target, string challenge, int total, float average, float time) => Tell(
        "accomplishSRangSniping",
        new("id", round),
        new("scenario", World.First<RangeShelves>()?.Scenario ?? "A"),
        new("challenge_type", challenge),
        new("destroyable_type", target),
        new("timeOfEvent", Text(time)),
        new("totalDistanceAverage", Text(average)),
        new("totalScore", total.ToString(CultureInfo.InvariantCulture)));

    internal float DistanceTo(SceneObject it) => Avatar.Own(World) is { } player ? Vector3.Distance(player.Transform.Position, it.Transform.Position) : 0f;

    protected override void OnFrame(float seconds)
    {
        if (_aiming is null && Avatar.Own(World)?.Object.Get<Aiming>() is { } aiming)
        {
            _aiming = aiming;
            aiming.Fired += Read;
        }

        // Whatever happens while an answer is on its way is told together.
        if (!_asks && _untold.Count == 0)
        {
            Report();
        }

        if (!_asks && World.Time.RealNow >= _againAt && _untold.TryPeek(out var next))
        {
            _asks = true;
            WebApi.Ask(this, next.Func, next.Fields, reply =>
            {
                _asks = false;
                if (!reply.IsHeard || (!reply.IsOk && ++_tries < MostTries))
                {
                    // Without it a cleared shelf would seem half full.
                    _againAt = World.Time.RealNow + Again;
                    return;
                }

                _tries = 0;
                _untold.Dequeue();
                if (reply.IsOk && reply[1].Length > 0)
                {
                    World.Interface.Notice(reply[1], Roles.Success);
                    AudioManagerArchive.Instance.Play("Bell_Star_2");
                }
            });
        }
    }

    /// <summary>Who goes while the server is away has done their challenges all the same.</summary>
    protected override void OnDestroy()
    {
        foreach (var (func, fields) in _untold)
        {
            QuessaStatistics.Instance.TellLater(func, fields);
        }
    }

    private void Read(IReadOnlyList<Shot> shots)
    {
        foreach (var shot in shots)
        {
            if (shot.Life is { } life && (life.Object.Get<RangeTarget>() is not null || life.Object.Get<HitZone>() is not null || life.Object.Get<SpinsWhenHit>() is not null))
            {
                Note(life.Object.Name, DistanceTo(life.Object));
            }
            else
            {
                Note("missed", 0f);
            }
        }
    }

    private void Report()
    {
        if (!_isNew && _broken.Count == 0)
        {
            return;
        }

        // A foam sword breaks things without a shot.
        _isNew = false;
        var (name, distance) = Count == 0 ? ("missed", 0f) : _last[(Count - 1) % Kept];
        Tell("accomplishSRangSnipingAnything",
        [
            new("scenario", World.First<RangeShelves>()?.Scenario ?? "A"),
            new("challenge_type", "SnipingAnything"),
            new("destroyable_type", name),
            new("distanceLastHit", Text(distance)),
            new("totalDistanceAverage", Text(Average)),
            new("broken", string.Join(',', _broken)),
            .. _last.Select(static (l, i) => new ExtraParam($"obj_hit_history_{i}", l.Name ?? "")),
        ]);
        _broken.Clear();
    }

    private void Tell(string func, params ExtraParam[] fields) => _untold.Enqueue((func, fields));

    private static string Text(float number) => Round(number).ToString(CultureInfo.InvariantCulture);
}
