using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

/// <summary>
/// Decides what a creature does of its own will: it follows the strongest of its urges to the end, then chooses anew. While
/// others want something of it (see <see cref="Engagements"/>) it rests, and goes on a moment afterwards.
/// </summary>
public sealed class Mind : Component
{
    // Seconds between two looks at what doesn't wait, and after something that others wanted.
    private const float LookEvery = 0.25f;
    private const float Breath = 1.8f;

    // Height in metres below which somebody has fallen out of the map, and metres around a favourite place within which there is ground.
    private const float Abyss = -40f, Wide = 30f;

    private readonly Dictionary<Urge, double> _restsUntil = [];
    private Urge[] _urges = [];
    private Engagements _engagements = null!;
    private Routine? _doing;
    private float _strength;
    private float _untilLook;
    private bool _isHeld;

    public Nature Nature
    {
        get;
        set => (field, _urges) = (value, [.. Doors.All<Urge>().Where(u => (u.Of & value) != 0)]);
    }

    public Habits Habits { get; set; } = new();

    /// <summary>Number of what it has said last; -1 for nothing.</summary>
    internal int LastLine { get; set; } = -1;

    /// <summary>What it follows now; null while it rests.</summary>
    public Urge? Now { get; private set; }

    /// <summary>It stands about without talks.</summary>
    public bool HasTime => IsIdle && Claims.HolderOf(Object) is null;

    /// <summary>Found no roof and gets an umbrella in the rain.</summary>
    internal bool IsKeptDry { get; set; }

    /// <summary>Set by urges that a chat may interrupt.</summary>
    internal bool IsIdle { get; set; }

    /// <summary>
    /// Has it do what somebody asks, in place of its own urges, until that has ended or something else ends the engagement.
    /// False if it holds on to something that can't go with it.
    /// </summary>
    public bool Ask(Engagement favour, IEnumerable<Wait> steps)
    {
        Routine? doing = null;
        if (!_engagements.Begin(favour with { Begins = Begin, Ends = () => doing?.Stop() }))
        {
            return false;
        }

        if (doing is null)
        {
            // After getting up first it begins nothing else.
            Stop();
            _untilLook = Breath;
        }

        return true;

        void Begin()
        {
            Stop();
            doing = StartRoutine(Do(favour, steps));
        }
    }

    protected override void OnWake()
    {
        _engagements = Engagements.Of(Object);
        _untilLook = World.Random.NextSingle() * 6f;
    }

    protected override void OnFrame(float seconds)
    {
        if (Transform.Position.Y < Abyss && Object.Get<CharacterBody>() is { Gravity: null } body && World.Get<Navigation>().NearestPoint(Habits.Heart, out var ground, Wide))
        {
            // A person who has slipped through the ground is back at a favourite place.
            Stop();
            (Transform.Position, body.Momentum) = (ground, Vector3.Zero);
        }

        if (_isHeld != !_engagements.Can(Bars.Walking | Bars.Talking))
        {
            _isHeld = !_isHeld;
            _untilLook = Breath;
            Stop();
        }

        _untilLook -= seconds;
        if (_isHeld || _untilLook > 0f)
        {
            return;
        }

        _untilLook = LookEvery;
        if (_doing?.IsDone != false)
        {
            (Now, _strength) = (null, 0f);
        }

        if (Strongest() is { } next)
        {
            Stop();
            (Now, _strength) = next;
            _restsUntil[next.Urge] = World.Time.Now + next.Urge.Rests;
            _doing = StartRoutine(next.Urge.Follow(this));
        }
    }

    private IEnumerable<Wait> Do(Engagement favour, IEnumerable<Wait> steps)
    {
        yield return Wait.Run(steps);
        _engagements.End(favour);
    }

    private void Stop()
    {
        _doing?.Stop();
        (_doing, Now, _strength) = (null, null, 0f);
    }

    /// <summary>What it should do next; null to go on.</summary>
    private (Urge Urge, float Strength)? Strongest()
    {
        (Urge Urge, float Strength)? best = null;
        float most = _strength;
        foreach (var urge in _urges)
        {
            if (urge != Now && (Now is null || urge.Insists) && _restsUntil.GetValueOrDefault(urge) <= World.Time.Now
                && urge.Strength(this) is var strength && strength > most)
            {
                (best, most) = ((urge, strength), strength);
            }
        }

        return best;
    }
}
