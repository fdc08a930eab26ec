/*
 * Keeps the list of what an avatar is doing and decides whether something new may start. Begin
 * calls Free to end whatever blocks the needed abilities, then starts the new action or keeps it
 * in _next while slow ones finish. OnFrame starts that waiting action later, or drops it after 3
 * seconds. A slow action stays in _current, and goes on blocking, until its owner calls
 * CompleteEnd.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Player;

/// <summary>The present actions of a player or student. A new action ends all conflicting actions, or is refused.</summary>
public sealed class Engagements : AvatarPart
{
    private const float MostWaitSeconds = 3f;

    /// <summary>A screen over the map uses the controls.</summary>
    public static readonly Engagement Reading = new("reads", Bars.None, Bars.Choices) { Yields = static () => false, Refusal = "" };

    public static readonly Engagement Talking = new("talks", Bars.Talking, Bars.Choices) { Yields = static () => false, Refusal = "" };

    /// <summary>
    /// Keeps the name of Talking, so Find and End treat both as one kind, but the listener can
    /// still walk and look around.
    /// </summary>
    public static readonly Engagement Listening = Talking with { Bars = Bars.Talking };

    private readonly List<Engagement> _current = [];
    /// <summary>
    /// Slow actions whose end has started. They are in _current as well.
    /// </summary>
    private readonly List<Engagement> _ending = [];
    private Engagement? _next;
    private float _waitSecondsLeft;

    [Listed]
    private static readonly ClaimWatcher Watcher = new(Lost: static (who, thing) => Of(who).Lose(thing));

    /// <summary>Raised when another player has taken a thing from this person.</summary>
    public event Action<SceneObject>? Lost;

    public static Engagements? Own => Avatar.Own(GameState.World)?.Object is { IsDestroyed: false } player ? Of(player) : null;

    public static Engagements Of(SceneObject who) => who.GetOrAdd<Engagements>();

    /// <summary>
    /// Without an own avatar the comparison is with null, so nothing is blocked.
    /// </summary>
    public static bool OwnCan(Bars wanted) => Own?.Can(wanted) != false;

    /// <summary>
    /// Reading, for example, blocks Choices, which contains View but not Hand: Can(Bars.View) is
    /// false meanwhile, and Can(Bars.Hand) isn't affected.
    /// </summary>
    public bool Can(Bars wanted)
    {
        foreach (var it in _current)
        {
            if ((it.Bars & wanted) != 0)
            {
                return false;
            }
        }

        return true;
    }

    public bool CanFree(Bars wanted) => _current.TrueForAll(e => (e.Bars & wanted) == 0 || e.Yields());

    public bool Does(Engagement kind) => Find(kind) is not null;

    public bool IsWith(SceneObject other) => _current.Exists(e => e.With == other);

    public Engagement? Find(Engagement kind)
    {
        foreach (var it in _current)
        {
            if (it.Name == kind.Name)
            {
                return it;
            }
        }

        return null;
    }

    /// <summary>Ends all conflicting actions. False, with a text for the player, if one of them can't end. Slow ones may still be ending.</summary>
    public bool Free(Bars wanted)
    {
        // All conflicting actions are asked before the first one ends, so a refusal leaves
        // everything as it was.
        foreach (var it in _current)
        {
            if ((it.Bars & wanted) != 0 && !it.Yields())
            {
                Tell(it.Refusal);
                return false;
            }
        }

        // A copy, because End and the callbacks it runs change _current.
        foreach (var it in _current.Where(e => (e.Bars & wanted) != 0).ToArray())
        {
            End(it);
        }

        return true;
    }

    /// <summary>False, with a text for the player, if a conflicting action can't end. The new action may begin a little later.</summary>
    public bool Begin(Engagement next)
    {
        // A new attempt replaces the waiting action, even if the new one is then refused.
        _next = null;
        if (!Free(next.Needs))
        {
            return false;
        }

        // False here mostly means that a slow action is still ending. The result is true all the
        // same, so callers must use Begins to learn of the real start.
        if (Can(next.Needs))
        {
            Start(next);
        }
        else
        {
            (_next, _waitSecondsLeft) = (next, MostWaitSeconds);
        }

        return true;
    }

    public void End(Engagement kind)
    {
        // An action that is still waiting is cancelled too, and its Ends isn't called, as it never
        // began.
        _next = _next?.Name == kind.Name ? null : _next;
        // A second call during a slow end does nothing, so Ends isn't called twice.
        if (Find(kind) is not { } it || _ending.Contains(it))
        {
            return;
        }

        if (it.EndsSlowly)
        {
            _ending.Add(it);
        }
        else
        {
            _current.Remove(it);
        }

        // Called after the lists have changed, so that it may itself begin another action or
        // complete a slow end at once.
        it.Ends?.Invoke();
    }

    public void Lose(SceneObject thing)
    {
        foreach (var it in _current.Where(e => e.With == thing && !_ending.Contains(e)).ToArray())
        {
            End(it);
            if (IsOwn)
            {
                World.Interface.Notice("Somebody was faster");
            }
        }

        // Raised even if no action used the thing.
        Lost?.Invoke(thing);
    }

    public void CompleteEnd(Engagement kind)
    {
        // Only now do the abilities that a slow action blocked become free.
        _current.RemoveAll(e => e.Name == kind.Name);
        _ending.RemoveAll(e => e.Name == kind.Name);
    }

    /// <summary>Whether an action holds the player until a button of its own is pressed.</summary>
    public bool IsHeld
    {
        get
        {
            foreach (var it in _current)
            {
                // Actions that would yield don't hold the player, since any conflicting action can
                // end them.
                if (it.EndButton.Length > 0 && !it.Yields())
                {
                    return true;
                }
            }

            return false;
        }
    }

    public bool HasEndButton(string button)
    {
        foreach (var it in _current)
        {
            if (it.EndButton == button)
            {
                return true;
            }
        }

        return false;
    }

    public void PressEndButton(string button)
    {
        foreach (var it in _current.Where(e => e.EndButton == button).ToArray())
        {
            End(it);
        }
    }

    public void EndAll()
    {
        // Cleared first, so that the waiting action doesn't start as soon as the others are gone.
        _next = null;
        foreach (var it in _current.ToArray())
        {
            End(it);
        }
    }

    protected override void OnFrame(float seconds)
    {
        for (int i = _current.Count - 1; i >= 0; i--)
        {
            if (_current[i].With is { IsDestroyed: true } && !_ending.Contains(_current[i]))
            {
                End(_current[i]);
                // Ends may have removed further entries, so the index can't be trusted any more;
                // other actions follow in the next frames.
                break;
            }
        }

        if (_next is { } next)
        {
            _waitSecondsLeft -= seconds;
            if (Can(next.Needs))
            {
                // Cleared before the start, because Begins may call Begin and set a new waiting
                // action.
                _next = null;
                Start(next);
            }
            else if (_waitSecondsLeft < 0f)
            {
                _next = null;
            }
        }
    }

    /// <summary>
    /// Gives each action the chance to clean up through Ends when the avatar disappears.
    /// </summary>
    protected override void OnDestroy() => EndAll();

    private void Start(Engagement it)
    {
        // Added before the callback, so that Begins already finds the action in the list and can
        // end it.
        _current.Add(it);
        it.Begins?.Invoke();
    }
}
