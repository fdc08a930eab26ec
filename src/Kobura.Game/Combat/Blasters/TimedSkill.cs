namespace Kobura.Game.Combat;

/// <summary>Something that works for a while and then needs a pause.</summary>
/// <param name="Lasts">Seconds for which it works.</param>
/// <param name="Pause">Seconds from its beginning until it can begin again.</param>
public sealed record TimedSkill(string Icon, float Lasts, float Pause)
{
    private double _began = double.NegativeInfinity;
    private double _now;

    /// <summary>What is left of it, from 1 to 0.</summary>
    public float Left => Math.Clamp(1f - ((float)(_now - _began) / Lasts), 0f, 1f);

    public bool IsOn => _now < _began + Lasts;

    public bool IsResting => _now < _began + Pause;

    /// <summary>False while it still needs its pause.</summary>
    public bool Begin()
    {
        if (IsResting)
        {
            return false;
        }

        _began = _now;
        return true;
    }

    /// <summary>It works no longer; the pause stays.</summary>
    public void End() => _began = Math.Min(_began, _now - Lasts);

    /// <summary>Tells it the time; true when it has just ended.</summary>
    public bool Pass(double now)
    {
        bool wasOn = IsOn;
        _now = now;
        return wasOn && !IsOn;
    }
}
