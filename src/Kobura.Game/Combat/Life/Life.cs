using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <summary>
/// The life points of a person, an animal or a thing. Listeners to <see cref="RanOut"/> decide what happens when none are left; for people this is
/// <see cref="Dizziness"/>.
/// </summary>
public sealed class Life : Component
{
    /// <summary>Life points of a person.</summary>
    public const int Full = 10;

    private readonly List<Func<Hit, Hit>> _guards = [];

    /// <summary>Raised for each hit, including blocked ones, in the games of all players who see the hit.</summary>
    public event Action<Hit>? Met;

    /// <summary>Raised for each hit that took life points, in the game that owns the target.</summary>
    public event Action<Hit>? Taken;

    /// <summary>Raised for the hit that took the last life point.</summary>
    public event Action<Hit>? RanOut;

    /// <summary>Life points at the start. Change this only while none are missing.</summary>
    public long Most
    {
        get;
        set => Left = field = value;
    } = Full;

    /// <summary>Life points left. For avatars of other players, their own games send this value.</summary>
    public long Left { get; internal set; } = Full;

    /// <summary>Whether no points are left. Further hits have no effect until <see cref="Renew"/>.</summary>
    public bool IsOut { get; private set; }

    /// <summary>Seconds since the last hit. Healing sets it back, so that the next point takes a while.</summary>
    internal float SinceHit { get; set; } = float.PositiveInfinity;

    /// <summary>
    /// Shields and rules: each can weaken or block a hit. They must not change anything, since every game that sees the hit
    /// calls them.
    /// </summary>
    public IList<Func<Hit, Hit>> Guards => _guards;

    /// <summary>The life that a hit on this collider reduces; null if the object has none.</summary>
    public static Life? Of(Collider met) => Of(met.Object);

    /// <inheritdoc cref="Of(Collider)"/>
    public static Life? Of(SceneObject met) => met.GetAbove<Life>() ?? met.GetAbove<ThirdPersonCharacter>()?.Object.GetOrAdd<Dizziness>().Life;

    /// <summary>Applies a hit. Gives true if it took life, and always false if another game owns the target.</summary>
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

    public void Refill() => Left = IsOut ? Left : Most;

    public void Heal(long points) => Left = IsOut ? Left : Math.Min(Most, Left + points);

    /// <summary>Restores all life points, also if none were left.</summary>
    public void Renew() => (IsOut, Left, SinceHit) = (false, Most, 0f);

    /// <summary>Shows the damage of hits by the player and on the player.</summary>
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
