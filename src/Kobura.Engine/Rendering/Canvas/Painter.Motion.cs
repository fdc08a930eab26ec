using System.Runtime.CompilerServices;

namespace Kobura.Engine;

public sealed partial class Painter
{
    /// <summary>Seconds in which a gliding value covers about two thirds of its way.</summary>
    private const float GlideTime = 0.09f;

    private readonly ConditionalWeakTable<Widget, StrongBox<float>> _glides = [];
    private float _passed;

    /// <summary>Seconds since the world began.</summary>
    public double Now { get; private set; }

    /// <summary>Seconds that a change of look takes.</summary>
    public float Motion => Theme.Motion;

    /// <summary>When the picture must be drawn again although nothing changed.</summary>
    public double NextChange { get; private set; }

    /// <summary>Tells the time of this picture.</summary>
    public void SetTime(double now)
    {
        _passed = (float)(now - Now);
        Now = now;
        NextChange = double.PositiveInfinity;
    }

    /// <summary>Something moves: draw the next frame too.</summary>
    public void KeepMoving() => NextChange = Now;

    /// <summary>Something changes by itself at that time: draw then, if not before.</summary>
    public void ChangeAt(double time) => NextChange = Math.Min(NextChange, time);

    /// <summary>A value that follows another one softly; each widget has one.</summary>
    public float Glide(Widget widget, float target)
    {
        if (!_glides.TryGetValue(widget, out var value))
        {
            _glides.Add(widget, new StrongBox<float>(target));
            return target;
        }

        if (value.Value != target)
        {
            value.Value += (target - value.Value) * (1f - MathF.Exp(-Math.Clamp(_passed, 0f, 0.1f) / GlideTime));
            if (MathF.Abs(value.Value - target) < 0.003f || Motion <= 0f)
            {
                value.Value = target;
            }

            KeepMoving();
        }

        return value.Value;
    }

    /// <summary>On and off twice a second or so, for carets.</summary>
    public bool Blink()
    {
        const double Half = 0.53;
        NextChange = Math.Min(NextChange, (Math.Floor(Now / Half) + 1.0) * Half);
        return (long)(Now / Half) % 2 == 0;
    }
}
