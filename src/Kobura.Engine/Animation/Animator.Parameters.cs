/*
 * Keeps this animator's parameter values, all as floats, in the order of the shared controller's
 * Parameters. Names are turned into places by Find; bools and triggers are stored as 0 or 1. Reset
 * sizes the array when a controller is set, so parameters must be added to the controller before
 * that.
 */
namespace Kobura.Engine;

public sealed partial class Animator
{
    private float[] _parameters = [];

    public float GetFloat(string name) => Find(name) is >= 0 and int i ? _parameters[i] : 0f;

    public bool GetBool(string name) => GetFloat(name) != 0f;

    public void SetFloat(string name, float value)
    {
        if (Find(name) is >= 0 and int i)
        {
            _parameters[i] = value;
        }
    }

    /// <param name="damping">Seconds after which about two thirds of the way to the value are done.</param>
    public void SetFloat(string name, float value, float damping, float seconds)
    {
        if (Find(name) is >= 0 and int i)
        {
            // The result doesn't depend on the frame rate: with damping 0.2, two steps of 0.1 s
            // each cover 39% of the remaining way, together 63%, just as one step of 0.2 s does.
            float t = damping > 0f ? 1f - MathF.Exp(-seconds / damping) : 1f;
            _parameters[i] += (value - _parameters[i]) * t;
        }
    }

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1f : 0f);

    public void SetTrigger(string name) => SetBool(name, true);

    internal void UseTriggers(AnimatorCondition[] conditions)
    {
        foreach (var condition in conditions)
        {
            // Only triggers fall back to 0; other kinds keep their value after a transition has
            // used them.
            if (Controller!.Parameters.All[condition.Parameter].Kind == AnimatorParameterKind.Trigger)
            {
                _parameters[condition.Parameter] = 0f;
            }
        }
    }

    private int Find(string name)
    {
        int index = Controller?.Parameters.IndexOf(name) ?? -1;
        // An unknown name is logged, then reads as 0 and ignores writes. Without a controller the
        // same happens silently.
        if (index < 0 && Controller is not null)
        {
            World.Log.WarnOnce($"The animator has no parameter \"{name}\"");
        }

        return index;
    }
}
