using Kobura.Engine;

namespace Kobura.Game.Cards;

/// <summary>A figure that moves to another one once it is collected, and ends exactly there. A bar shows no more than its limit.</summary>
internal sealed class GainBar(int old, int gained, int limit)
{
    /// <summary>The part of the remaining way that it moves each second.</summary>
    private const float Speed = 3f;

    private float _value = old;
    private int _target = old + gained;

    public int Value => Math.Min(limit, (int)_value);

    public bool IsFull => _value >= limit;

    public void Follow(float seconds)
    {
        _value += (_target - _value) * Math.Clamp(Speed * seconds, 0f, 1f);

        // It would come ever nearer and never arrive.
        _value = _target - _value < 0.5f ? _target : _value;
    }

    public void Finish() => _value = _target;

    /// <summary>A full bar was spent: what is above its limit stays.</summary>
    public void Spend()
    {
        _target -= limit;
        Finish();
    }

    public void ShowIn(ProgressBar bar, Label text)
    {
        bar.Value = _value / Math.Max(1, limit);
        text.Text = $"{Value}/{limit}";
    }
}
