using Kobura.Stage.Saves;

namespace Kobura.Game.Island;

/// <summary>Fills with each hit on a monster. Once full, it allows special blows until it is empty.</summary>
public sealed class LimitGauge(JSONConfig.FightingProgress kept)
{
    private const float DrainEvery = 0.3f;

    private float _drain, _untilDrain;

    public float Filled
    {
        get => float.IsFinite(kept.gauge) ? Math.Clamp(kept.gauge, 0f, 1f) : 0f;
        private set => kept.gauge = value;
    }

    public bool IsReady { get; private set; } = kept.gauge >= 1f;

    /// <param name="faster">Number of bought levels that fill the gauge faster.</param>
    public void Add(int faster)
    {
        Filled = Math.Clamp(Filled + PerHit(faster), 0f, 1f);
        IsReady |= Filled >= 1f;
    }

    public int HitsLeft(int faster) => Math.Max(1, (int)MathF.Round((1f - Filled) / PerHit(faster)));

    /// <param name="longer">Number of bought levels that make the special attack longer.</param>
    public void Begin(int longer) => _drain = MathF.Max(0.001f, 0.027f - (longer / 500f));

    private static float PerHit(int faster) => 0.001f + (faster / 2000f);

    public void Drain(float seconds)
    {
        if (_drain == 0f || (_untilDrain += seconds) < DrainEvery)
        {
            return;
        }

        _untilDrain -= DrainEvery;
        Filled = MathF.Max(0f, Filled - _drain);
        if (Filled == 0f)
        {
            (IsReady, _drain, _untilDrain) = (false, 0f, 0f);
        }
    }
}
