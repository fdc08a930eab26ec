namespace Kobura.Game.Combat;

/// <param name="ReuseSeconds">Time from the beginning of one use until the next one can begin.</param>
public sealed record TimedSkill(string Icon, float DurationSeconds, float ReuseSeconds)
{
    private double _began = double.NegativeInfinity;
    private double _now;

    public float LeftShare => Math.Clamp(1f - ((float)(_now - _began) / DurationSeconds), 0f, 1f);

    public bool IsOn => _now < _began + DurationSeconds;

    public bool IsResting => _now < _began + ReuseSeconds;

    public bool Begin()
    {
        if (IsResting)
        {
            return false;
        }

        _began = _now;
        return true;
    }

    /// <summary>Ends the skill early, which also brings its next use forward.</summary>
    public void End() => _began = Math.Min(_began, _now - DurationSeconds);

    public bool UpdateTime(double now)
    {
        bool wasOn = IsOn;
        _now = now;
        return wasOn && !IsOn;
    }
}
