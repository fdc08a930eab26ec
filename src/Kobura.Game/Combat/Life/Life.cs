using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <summary>
/// Points of life of players, students, puppets, monsters and vases. Listeners to <see cref="RanOut"/> say what
/// happens when none is left; for people that is their <see cref="Dizziness"/>.
/// </summary>
public sealed class Life : Component
{
    /// <summary>What people have.</summary>
    public const int Full = 10;

    private readonly List<Func<Hit, Hit>> _guards = [];

    /// <summary>Raised for each hit, also of warded ones, in the games of all who see it.</summary>
    public event Action<Hit>? Met;

    /// <summary>Raised with the life lost by a hit, in the game that owns the target.</summary>
    public event Action<Hit>? Taken;

    /// <summary>Raised for the hit that took the last point.</summary>
    public event Action<Hit>? RanOut;

    /// <summary>Set it while all of it is there.</summary>
    public long Most
    {
        get;
        set => Left = field = value;
    } = Full;

    /// <summary>For avatars of other players: the value that their own games send.</summary>
    public long Left { get; internal set; } = Full;

    /// <summary>Nothing more can be taken, until all of it is given back.</summary>
    public bool IsOut { get; private set; }

    /// <summary>Seconds since the last hit that took something, also in the games of others.</summary>
    internal float SinceHit { get; set; } = float.PositiveInfinity;

    /// <summary>
    /// Shields, rules and the like: each may weaken a hit or block it. They must have no side effects, since every game that sees the hit
    /// calls them.
    /// </summary>
    public IList<Func<Hit, Hit>> Guards => _guards;

    /// <summary>The life that a hit on this thing or any part of it takes; null if it has none.</summary>
    public static Life? Of(Collider met) => Of(met.Object);

    /// <inheritdoc cref="Of(Collider)"/>
    public static Life? Of(SceneObject met) => met.GetAbove<Life>() ?? met.GetAbove<ThirdPersonCharacter>()?.Object.GetOrAdd<Dizziness>().Life;

    /// <summary>Applies a hit. True if it took life; always false if another game owns the target.</summary>
    public bool Take(Hit hit)
    {
        Met?.Invoke(hit);
        if (IsOut || IsDestroyed || hit.Strength <= 0)
        {
            return false;
        }

        foreach (var guard in _guards)
        {
            hit = guard(hit);
            if (hit.Strength <= 0)
            {
                return false;
            }
        }

        ShowNumber(hit);
        SinceHit = 0f;
        if (Object.Get<Animator>() is { IsLed: true })
        {
            return false;
        }

        Left = Math.Max(0, Left - hit.Strength);
        IsOut = Left == 0;
        Taken?.Invoke(hit);
        if (IsOut)
        {
            RanOut?.Invoke(hit);
        }

        return true;
    }

    /// <summary>Gives all of it back, unless somebody rests already.</summary>
    public void Refill() => Left = IsOut ? Left : Most;

    /// <summary>Gives some of it back, unless somebody rests already.</summary>
    public void Heal(long points) => Left = IsOut ? Left : Math.Min(Most, Left + points);

    /// <summary>Its owner is back with all of it.</summary>
    public void Renew() => (IsOut, Left, SinceHit) = (false, Most, 0f);

    /// <summary>Players see what they do to others, and what is done to them.</summary>
    private void ShowNumber(Hit hit)
    {
        string number = hit.Strength.ToString("n0", CultureInfo.CurrentCulture);
        if (hit.By?.Get<Avatar>() is { IsOwn: true })
        {
            MotionTextManager.Instance.instentiateTextWithMotion3d($"+{number}", (hit.Part ?? (Component)this).Transform, hit.Size, hit.Color, doRandom: true);
        }
        else if (Object.Get<Avatar>() is { IsOwn: true })
        {
            MotionTextManager.Instance.instentiateTextWithMotion3d($"-{number}", Transform, hit.Size, MotionTextManager.DoColor.Red, doRandom: true);
        }
    }
}
