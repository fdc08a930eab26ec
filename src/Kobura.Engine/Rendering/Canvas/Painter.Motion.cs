/*
 * Holds the time of the current picture, moves gliding values and works out when the next picture
 * is due. SetTime comes before drawing, as it clears NextChange; what is drawn afterwards then
 * brings that time forward.
 */
using System.Runtime.CompilerServices;

namespace Kobura.Engine;

public sealed partial class Painter
{
    private const float GlideSeconds = 0.09f;

    /// <summary>
    /// Weak keys let an entry go together with its widget.
    /// </summary>
    private readonly ConditionalWeakTable<Widget, StrongBox<float>> _glides = [];
    private float _passedSeconds;

    /// <summary>Seconds of real time.</summary>
    public double Now { get; private set; }

    public float MotionSeconds => Theme.TransitionSeconds;

    /// <summary>Time at which the picture must be drawn again although no widget changed.</summary>
    public double NextChange { get; private set; }

    public void SetTime(double now)
    {
        _passedSeconds = (float)(now - Now);
        Now = now;
        NextChange = double.PositiveInfinity;
    }

    public void KeepMoving() => NextChange = Now;

    public void ChangeAt(double time) => NextChange = Math.Min(NextChange, time);

    /// <summary>Each widget has only one gliding value.</summary>
    public float Glide(Widget widget, float target)
    {
        if (!_glides.TryGetValue(widget, out var value))
        {
            _glides.Add(widget, new StrongBox<float>(target));
            return target;
        }

        if (value.Value != target)
        {
            // Covers the same share of the way per time at any frame rate, about 63 % in 0.09
            // seconds. The limit of 0.1 seconds keeps a long pause from becoming a jump: one step
            // covers 67 % at most.
            value.Value += (target - value.Value) * (1f - MathF.Exp(-Math.Clamp(_passedSeconds, 0f, 0.1f) / GlideSeconds));
            if (MathF.Abs(value.Value - target) < 0.003f || MotionSeconds <= 0f)
            {
                value.Value = target;
            }

            KeepMoving();
        }

        return value.Value;
    }

    public bool IsCaretVisible()
    {
        const double CaretPhaseSeconds = 0.53;
        // Asks for a picture at the next switch: at 1.2 seconds the phase is 2, so the caret shows
        // until 1.59.
        NextChange = Math.Min(NextChange, (Math.Floor(Now / CaretPhaseSeconds) + 1.0) * CaretPhaseSeconds);
        return (long)(Now / CaretPhaseSeconds) % 2 == 0;
    }
}
