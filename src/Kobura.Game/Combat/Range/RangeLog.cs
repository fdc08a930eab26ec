/*
 * Keeps the latest shots in a ring and the kinds of broken things in a list, and sends both
 * through the Outbox. OnFrame subscribes to the own avatar's Aiming, whose shots Read turns into
 * calls of Note, and calls Report whenever no shot report is waiting. RangeShelves calls Break for
 * each lost target and ReportCleared for the last of a group. Replies to all three messages end in
 * TellOfReward.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

/// <summary>Stores the player's last shots at the paint range, and reports them to the server, which checks the challenges.</summary>
public sealed class RangeLog : Component
{
    public const int KeptShots = 10;

    private const string Shot = "accomplishSRangSnipingAnything", Cleared = "accomplishSRangeQuest", Scored = "accomplishSRangSniping";

    [Listed]
    private static readonly OutboxAnswer[] Answers = [new(Shot, TellOfReward), new(Cleared, TellOfReward), new(Scored, TellOfReward)];

    /// <summary>
    /// A ring: shot n, counted from 0, lies at n % 10, so after ten shots the order is no longer by
    /// age. Unused slots have a null Name.
    /// </summary>
    private readonly (string Name, float Distance)[] _last = new (string, float)[KeptShots];
    private readonly List<string> _broken = [];
    private Aiming? _aiming;
    private bool _isNew;

    public event Action? Changed;

    public int ShotCount { get; private set; }

    public IReadOnlyList<(string Name, float Distance)> Last => _last;

    /// <summary>A miss counts as 0.</summary>
    public float AverageMetres => ShotCount == 0 ? 0f : Round(_last.Sum(static l => l.Distance) / Math.Min(ShotCount, KeptShots));

    /// <summary>
    /// Rounds to one decimal, so 12.34 becomes 12.3.
    /// </summary>
    internal static float Round(float metres) => MathF.Round(metres * 10f) / 10f;

    public void Note(string name, float distance)
    {
        // The slot comes from the count before it is raised: the 11th shot finds 10 and overwrites
        // slot 0.
        _last[ShotCount++ % KeptShots] = (name, distance);
        _isNew = true;
        Changed?.Invoke();
    }

    /// <summary>
    /// The kind waits in _broken for the next report; a mouse also sends a score of its own at
    /// once, with its distance as the average.
    /// </summary>
    internal void Break(RangeGroup group, SceneObject it)
    {
        _broken.Add(group.Kind);
        if (group.IsMouse)
        {
            Score("RatID", group.Kind, "SnipingRat", -1, DistanceTo(it), -1f);
        }
    }

    internal void ReportCleared(string scenario, RangeGroup group)
    {
        // Sends what is pending first, so the last broken thing is queued before the message that
        // its group is cleared.
        Report();
        Outbox.Instance.Send(Cleared, new("scenario", scenario), new("challenge_type", group.Challenge), new("destroyable_type", group.Kind));
    }

    internal void Score(string round, string target, string challenge, int total, float average, float time) => Outbox.Instance.Send(
        Scored,
        new("id", round),
        new("scenario", World.First<RangeShelves>()?.Scenario ?? "A"),
        new("challenge_type", challenge),
        new("destroyable_type", target),
        new("timeOfEvent", Text(time)),
        new("totalDistanceAverage", Text(average)),
        new("totalScore", total.ToString(CultureInfo.InvariantCulture)));

    /// <summary>
    /// Gives 0 while there is no own avatar.
    /// </summary>
    internal float DistanceTo(SceneObject it) => Avatar.Own(World) is { } player ? Vector3.Distance(player.Transform.Position, it.Transform.Position) : 0f;

    protected override void OnFrame(float seconds)
    {
        // Tried each frame until the avatar and its Aiming exist; from then on _aiming is set, so
        // Fired is subscribed only once.
        if (_aiming is null && Avatar.Own(World)?.Object.Get<Aiming>() is { } aiming)
        {
            _aiming = aiming;
            aiming.Fired += Read;
        }

        // Reports are collected while a request is running, and sent together.
        if (!Outbox.Instance.Contains(Shot))
        {
            Report();
        }
    }

    private static void TellOfReward(World world, OutboxMessage told, ApiReply reply)
    {
        if (reply.IsOk && reply[1].Length > 0)
        {
            world.Interface.Notice(reply[1], Roles.Success);
            AudioManagerArchive.Instance.Play("Bell_Star_2");
        }
    }

    private void Read(IReadOnlyList<Shot> shots)
    {
        foreach (var shot in shots)
        {
            // A shot counts as a hit only on a range target, a hit zone or a spinning thing; one
            // that met any other Life is noted as a miss.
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
        // OnFrame calls this on nearly every frame, so it must stay silent when nothing has
        // happened.
        if (!_isNew && _broken.Count == 0)
        {
            return;
        }

        _isNew = false;

        // A foam sword can break things without a shot.
        var (name, distance) = ShotCount == 0 ? ("missed", 0f) : _last[(ShotCount - 1) % KeptShots];
        // The history goes out in slot order, not by age, with an empty text for each unused slot.
        Outbox.Instance.Send(Shot,
        [
            new("scenario", World.First<RangeShelves>()?.Scenario ?? "A"),
            new("challenge_type", "SnipingAnything"),
            new("destroyable_type", name),
            new("distanceLastHit", Text(distance)),
            new("totalDistanceAverage", Text(AverageMetres)),
            new("broken", string.Join(',', _broken)),
            .. _last.Select(static (l, i) => new ExtraParam($"obj_hit_history_{i}", l.Name ?? "")),
        ]);
        // The kinds are already joined into a string, so clearing the list doesn't touch the
        // message.
        _broken.Clear();
    }

    private static string Text(float number) => Round(number).ToString(CultureInfo.InvariantCulture);
}
