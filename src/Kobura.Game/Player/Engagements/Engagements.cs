using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Player;

/// <summary>
/// Everything that a player or student is busy with. Ask here whether they may begin something. Whatever begins
/// ends everything that conflicts with it.
/// </summary>
public sealed class Engagements : AvatarPart
{
    // Seconds to wait for something that ends slowly.
    private const float MostSeconds = 3f;

    /// <summary>A screen over the map has the controls for itself.</summary>
    public static readonly Engagement Reading = new("reads", Bars.None, Bars.Choices) { Yields = static () => false, Refusal = "" };

    /// <summary>In a conversation there is nothing else.</summary>
    public static readonly Engagement Talking = new("talks", Bars.Talking, Bars.Choices) { Yields = static () => false, Refusal = "" };

    /// <summary>The student in a conversation has no time for others.</summary>
    public static readonly Engagement Listening = Talking with { Bars = Bars.Talking };

    private readonly List<Engagement> _now = [];
    private readonly List<Engagement> _ending = [];
    private Engagement? _next;
    private float _waits;

    [Listed]
    private static readonly ClaimWatcher Watcher = new(Lost: static (who, thing) => Of(who).Lose(thing));

    /// <summary>Raised when another player has taken a thing.</summary>
    public event Action<SceneObject>? Lost;

    /// <summary>Those of the player at this machine; null between two maps.</summary>
    public static Engagements? Own => Avatar.Own(GameState.World)?.Object is { IsDestroyed: false } player ? Of(player) : null;

    public static Engagements Of(SceneObject who) => who.GetOrAdd<Engagements>();

    /// <summary>Nothing bars it for the player at this machine.</summary>
    public static bool OwnCan(Bars wanted) => Own?.Can(wanted) != false;

    /// <summary>Nothing that they are busy with bars it.</summary>
    public bool Can(Bars wanted)
    {
        foreach (var it in _now)
        {
            if ((it.Bars & wanted) != 0)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Nothing bars it that wouldn't end for it, such as sitting.</summary>
    public bool CanMakeWay(Bars wanted) => _now.TrueForAll(e => (e.Bars & wanted) == 0 || e.Yields());

    public bool Does(Engagement kind) => Find(kind) is not null;

    /// <summary>Whether it does something together with somebody, or with a thing.</summary>
    public bool IsWith(SceneObject other) => _now.Exists(e => e.With == other);

    /// <summary>The present one of that kind, which knows its partner or thing.</summary>
    public Engagement? Find(Engagement kind)
    {
        foreach (var it in _now)
        {
            if (it.Name == kind.Name)
            {
                return it;
            }
        }

        return null;
    }

    /// <summary>
    /// Ends everything that conflicts, for something short that needs no engagement of its own. False, with a text for the
    /// player, if one of them can't be ended; then none ends. Something that ends slowly may still be ending.
    /// </summary>
    public bool Free(Bars wanted)
    {
        foreach (var it in _now)
        {
            if ((it.Bars & wanted) != 0 && !it.Yields())
            {
                Tell(it.Refusal);
                return false;
            }
        }

        foreach (var it in _now.Where(e => (e.Bars & wanted) != 0).ToArray())
        {
            End(it);
        }

        return true;
    }

    /// <summary>Begins it as soon as everything that conflicts has ended. False, with a text for the player, if that can't be ended.</summary>
    public bool Begin(Engagement next)
    {
        _next = null;
        if (!Free(next.Needs))
        {
            return false;
        }

        if (Can(next.Needs))
        {
            Start(next);
        }
        else
        {
            (_next, _waits) = (next, MostSeconds);
        }

        return true;
    }

    /// <summary>Ends what they do of that kind, if they do.</summary>
    public void End(Engagement kind)
    {
        _next = _next?.Name == kind.Name ? null : _next;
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
            _now.Remove(it);
        }

        it.Ends?.Invoke();
    }

    /// <summary>Ends what they do with a thing that another one has now.</summary>
    public void Lose(SceneObject thing)
    {
        foreach (var it in _now.Where(e => e.With == thing && !_ending.Contains(e)).ToArray())
        {
            End(it);
            if (IsOwn)
            {
                World.Interface.Notice("Somebody was faster");
            }
        }

        Lost?.Invoke(thing);
    }

    /// <summary>Something that ends slowly has ended.</summary>
    public void Over(Engagement kind)
    {
        _now.RemoveAll(e => e.Name == kind.Name);
        _ending.RemoveAll(e => e.Name == kind.Name);
    }

    /// <summary>Something holds on that the player can only leave by a button of its own.</summary>
    public bool IsHeld
    {
        get
        {
            foreach (var it in _now)
            {
                if (it.WayOut.Length > 0 && !it.Yields())
                {
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>Whether a button of the action menu ends something now.</summary>
    public bool HasWayOut(string button)
    {
        foreach (var it in _now)
        {
            if (it.WayOut == button)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Ends everything that such a button ends.</summary>
    public void TakeWayOut(string button)
    {
        foreach (var it in _now.Where(e => e.WayOut == button).ToArray())
        {
            End(it);
        }
    }

    /// <summary>Ends all, also what holds on, as when a map ends.</summary>
    public void EndAll()
    {
        _next = null;
        foreach (var it in _now.ToArray())
        {
            End(it);
        }
    }

    protected override void OnFrame(float seconds)
    {
        for (int i = _now.Count - 1; i >= 0; i--)
        {
            if (_now[i].With is { IsDestroyed: true } && !_ending.Contains(_now[i]))
            {
                End(_now[i]);
                break;
            }
        }

        if (_next is { } next)
        {
            _waits -= seconds;
            if (Can(next.Needs))
            {
                _next = null;
                Start(next);
            }
            else if (_waits < 0f)
            {
                _next = null;
            }
        }
    }

    protected override void OnDestroy() => EndAll();

    private void Start(Engagement it)
    {
        _now.Add(it);
        it.Begins?.Invoke();
    }
}
