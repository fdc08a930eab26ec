/*
 * Eases a shown number toward old plus gained, a little with each Follow, until Finish or Spend
 * jumps it there.
 */
using Kobura.Engine;

namespace Kobura.Game.Cards;

/// <summary>A number that counts up from its old value to the new one.</summary>
internal sealed class GainBar(int old, int gained, int limit)
{
    private const float GapSharePerSecond = 3f;

    private float _value = old;
    private int _target = old + gained;

    public int Value => Math.Min(limit, (int)_value);

    public bool IsFull => _value >= limit;

    public void Follow(float seconds)
    {
        _value += (_target - _value) * Math.Clamp(GapSharePerSecond * seconds, 0f, 1f);

        // Shrinking by a share never quite closes the gap, so it snaps below half a point.
        _value = _target - _value < 0.5f ? _target : _value;
    }

    public void Finish() => _value = _target;

    public void Spend()
    {
        // Carries the surplus over: 130 with a limit of 100 leaves 30.
        _target -= limit;
        Finish();
    }

    public void ShowIn(ProgressBar bar, Label text)
    {
        bar.Value = _value / Math.Max(1, limit);
        text.Text = $"{Value}/{limit}";
    }
}
