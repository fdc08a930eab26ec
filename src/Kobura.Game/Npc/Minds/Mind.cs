/*
 * Decides what a person or animal does next. At short intervals OnFrame picks the strongest urge
 * that has rested long enough and runs its routine, replacing the present one if the new urge may
 * interrupt. Other activities come in through Ask, which registers them with the object's
 * Engagements; while these don't allow walking and talking, OnFrame holds the urges back. Nature
 * has to be set first, because its setter fills the list of urges.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

/// <summary>Lets a person or animal follow the strongest of its urges while no other activity holds it.</summary>
public sealed class Mind : Component
{
    private const float ChoiceSeconds = 0.25f;

    private const float FirstChoiceSeconds = 1.8f;

    private const float LeastHeightMetres = -40f;

    private const float GroundSearchMetres = 30f;

    private readonly Dictionary<Urge, double> _restsUntil = [];
    private Urge[] _urges = [];
    private Engagements _engagements = null!;
    private Routine? _doing;
    private float _strength;
    private float _secondsUntilChoice;
    private bool _isHeld;

    public Nature Nature
    {
        get;
        set => (field, _urges) = (value, [.. Doors.All<Urge>().Where(u => (u.Of & value) != 0)]);
    }

    public Habits Habits { get; set; } = new();

    internal int LastLineIndex { get; set; } = -1;

    public Urge? CurrentUrge { get; private set; }

    public bool HasTime => IsIdle && Claims.HolderOf(Object) is null;

    internal bool HasGotUmbrella { get; set; }

    /// <summary>Whether it may be interrupted for a conversation. Urges set this.</summary>
    internal bool IsIdle { get; set; }

    /// <summary>Runs steps instead of the urges. Returns false if a present activity doesn't allow it.</summary>
    public bool Ask(Engagement favour, IEnumerable<Wait> steps)
    {
        Routine? doing = null;
        // Begin may be called during this call or later, once the person is ready. The variable
        // doing is shared by both callbacks, so Ends stops the routine if it has started and does
        // nothing otherwise.
        if (!_engagements.Begin(favour with { Begins = Begin, Ends = () => doing?.Stop() }))
        {
            return false;
        }

        if (doing is null)
        {
            // The steps begin when the person has got up. Until then no urge should begin.
            Stop();
            _secondsUntilChoice = FirstChoiceSeconds;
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
        // Spreads the first choices over six seconds, so people who wake together don't all choose
        // in the same frame.
        _secondsUntilChoice = World.Random.NextSingle() * 6f;
    }

    protected override void OnFrame(float seconds)
    {
        // Brings back somebody who has fallen below the ground, if there is walkable ground within
        // 30 m of the favourite place. The speed is cleared too, or the fall would go on from
        // there.
        if (Transform.Position.Y < LeastHeightMetres && Object.Get<CharacterBody>() is { Gravity: null } body
            && World.Get<Navigation>().NearestPoint(Habits.FavouritePlace, out var ground, GroundSearchMetres))
        {
            Stop();
            (Transform.Position, body.ExtraVelocity) = (ground, Vector3.Zero);
        }

        // Runs when the hold begins and when it ends. Both stop the present urge and put off the
        // next choice by 1.8 s.
        if (_isHeld != !_engagements.Can(Bars.Walking | Bars.Talking))
        {
            _isHeld = !_isHeld;
            _secondsUntilChoice = FirstChoiceSeconds;
            Stop();
        }

        _secondsUntilChoice -= seconds;
        if (_isHeld || _secondsUntilChoice > 0f)
        {
            return;
        }

        _secondsUntilChoice = ChoiceSeconds;
        // With nothing running, the strength to beat goes back to 0; otherwise a finished urge
        // would keep weaker ones out.
        if (_doing?.IsDone != false)
        {
            (CurrentUrge, _strength) = (null, 0f);
        }

        if (ChooseUrge() is { } next)
        {
            // Has to come before the new values are set, since Stop clears them.
            Stop();
            (CurrentUrge, _strength) = next;
            // The rest counts from the beginning of the urge: one with 60 s that begins at 100
            // can't be chosen again before 160.
            _restsUntil[next.Urge] = World.Time.Now + next.Urge.LeastRepeatSeconds;
            _doing = StartRoutine(next.Urge.Follow(this));
        }
    }

    private IEnumerable<Wait> Do(Engagement favour, IEnumerable<Wait> steps)
    {
        yield return Wait.Run(steps);
        // Reached only when the steps have run to their end; it then releases the engagement.
        _engagements.End(favour);
    }

    private void Stop()
    {
        _doing?.Stop();
        (_doing, CurrentUrge, _strength) = (null, null, 0f);
    }

    /// <summary>Null to continue the present urge.</summary>
    private (Urge Urge, float Strength)? ChooseUrge()
    {
        (Urge Urge, float Strength)? best = null;
        // The present urge keeps the strength it had when chosen. If that was 0.5, an interrupting
        // urge needs more than 0.5; at equal strength nothing changes. With no present urge, a
        // strength of 0 is never chosen.
        float most = _strength;
        foreach (var urge in _urges)
        {
            if (urge != CurrentUrge && (CurrentUrge is null || urge.CanInterrupt) && _restsUntil.GetValueOrDefault(urge) <= World.Time.Now
                && urge.Strength(this) is var strength && strength > most)
            {
                (best, most) = ((urge, strength), strength);
            }
        }

        return best;
    }
}
