using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

public sealed class Life : Component
{
    public const int PersonPoints = 10;

    private readonly List<Func<Hit, Hit>> _guards = [];

    /// <summary>Raised for each hit, including blocked ones, in the games of all players who see the hit.</summary>
    public event Action<Hit>? Met;

    /// <summary>Raised only in the game that owns the target.</summary>
    public event Action<Hit>? Taken;

    public event Action<Hit>? RanOut;

    public long Most
    {
        get;
        set => Left = field = value;
    } = PersonPoints;

    public long Left { get; internal set; } = PersonPoints;

    public bool IsOut { get; private set; }

    internal float SecondsSinceHit { get; set; } = float.PositiveInfinity;

    /// <summary>Each can weaken or block a hit. They must not change anything, as every game that sees the hit calls them.</summary>
    public IList<Func<Hit, Hit>> Guards => _guards;

    public static Life? Of(Collider met) => Of(met.Object);

    public static Life? Of(SceneObject met) => met.GetAbove<Life>() ?? met.GetAbove<ThirdPersonCharacter>()?.Object.GetOrAdd<Dizziness>().Life;

    /// <summary>Gives true if the hit took life, and always false if another game owns the target.</summary>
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
        SecondsSinceHit = 0f;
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

    public void Renew() => (IsOut, Left, SecondsSinceHit) = (false, Most, 0f);

    private void ShowNumber(Hit hit)
    {
        string number = hit.Strength.ToString("n0", CultureInfo.CurrentCulture);
        if (hit.By?.Get<Avatar>() is { IsOwn: true })
        {
            MotionTextManager.Instance.instentiateTextWithMotion3d($"+{number}", (hit.Part ?? (Component)this).Transform, hit.NumberSize, hit.Color, doRandom: true);
        }
        else if (Object.Get<Avatar>() is { IsOwn: true })
        {
            MotionTextManager.Instance.instentiateTextWithMotion3d($"-{number}", Transform, hit.NumberSize, MotionTextManager.DoColor.Red, doRandom: true);
        }
    }
}
