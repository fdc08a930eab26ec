/*
 * Answers questions about named actions and axes from the keys bound to them. A query looks up the
 * name, then checks its keys against the key sets shared with the rest of the class. An axis adds
 * up a value set directly, a stick and two opposing actions.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed partial class Input
{
    private readonly HashSet<Key> _held = [];
    private readonly Dictionary<string, Key[]> _actions = [];
    private readonly Dictionary<string, (string Less, string More, string Stick)> _axisActions = [];
    private readonly Dictionary<string, float> _axes = [];

    /// <summary>
    /// A second call for the same action replaces its keys.
    /// </summary>
    public void Bind(string action, params Key[] keys) => _actions[action] = keys;

    public IReadOnlyList<Key> Keys(string action) => _actions.GetValueOrDefault(action, []);

    /// <param name="stick">Axis of a gamepad's stick that moves this one too, such as "Pad.X"; empty for none.</param>
    public void BindAxis(string axis, string less, string more, string stick = "") => _axisActions[axis] = (less, more, stick);

    public bool IsDown(string action) => Any(Keys(action), _down);

    public bool WasPressed(string action) => Any(Keys(action), _pressed);

    public bool WasReleased(string action) => Any(Keys(action), _released);

    public Vector2 Dragged(string action)
    {
        // If several bound keys were dragged, the last one in the binding wins; if none was, the
        // result is zero.
        var moved = Vector2.Zero;
        foreach (var key in Keys(action))
        {
            moved = _dragged.TryGetValue(key, out var way) ? way : moved;
        }

        return moved;
    }

    public float Axis(string name)
    {
        float value = _axes.GetValueOrDefault(name);
        if (_axisActions.TryGetValue(name, out var by))
        {
            // While a screen uses the keyboard, the stick belongs to the screen too.
            value += (World.Interface.HasKeyboard ? 0f : _axes.GetValueOrDefault(by.Stick)) + (IsDown(by.More) ? 1f : 0f) - (IsDown(by.Less) ? 1f : 0f);
        }

        // A stick at 0.6 plus the action for more gives 1.6, which becomes 1. Both actions held
        // together cancel out.
        return Math.Clamp(value, -1f, 1f);
    }

    /// <summary>The value stays until the next call.</summary>
    public void SetAxis(string name, float value)
    {
        _axes[name] = Math.Clamp(value, -1f, 1f);
        // A gamepad's resting stick sets zero at each poll, which must not count as activity.
        if (value != 0f)
        {
            MarkActive();
        }
    }

    private static bool Any(IReadOnlyList<Key> keys, HashSet<Key> set)
    {
        for (int i = 0; i < keys.Count; i++)
        {
            if (set.Contains(keys[i]))
            {
                return true;
            }
        }

        return false;
    }
}
