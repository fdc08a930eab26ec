using Kobura.Stage.Saves;

namespace Kobura.Game.Island;

/// <summary>Fills with each hit on a monster. Once full, it allows special blows until it is empty.</summary>
public sealed class LimitGauge(JSONConfig.FightingProgress kept)
{
    private const float DrainStepSeconds = 0.3f;

    private float _drainShare, _secondsSinceDrain;

    public float FilledShare
    {
        get => float.IsFinite(kept.gauge) ? Math.Clamp(kept.gauge, 0f, 1f) : 0f;
        private set => kept.gauge = value;
    }

    public bool IsReady { get; private set; } = kept.gauge >= 1f;

    /// <param name="faster">Number of bought levels that fill the gauge faster.</param>
    public void Add(int faster)
    {
        FilledShare = Math.Clamp(FilledShare + PerHit(faster), 0f, 1f);
        IsReady |= FilledShare >= 1f;
    }

    public int HitsLeft(int faster) => Math.Max(1, (int)MathF.Round((1f - FilledShare) / PerHit(faster)));

    /// <param name="longer">Number of bought levels that make the special attack longer.</param>
    public void Begin(int longer) => _drainShare = MathF.Max(0.001f, 0.027f - (longer / 500f));

    private static float PerHit(int faster) => 0.001f + (faster / 2000f);

    public void Drain(float seconds)
    {
        if (_drainShare == 0f || (_secondsSinceDrain += seconds) < DrainStepSeconds)
        {
            return;
        }

        _secondsSinceDrain -= DrainStepSeconds;
        FilledShare = MathF.Max(0f, FilledShare - _drainShare);
        if (FilledShare == 0f)
        {
            (IsReady, _drainShare, _secondsSinceDrain) = (false, 0f, 0f);
        }
    }
}
