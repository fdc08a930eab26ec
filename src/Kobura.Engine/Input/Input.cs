using System.Numerics;

namespace Kobura.Engine;

/// <summary>The player's input in this frame. The interface comes first, and the game gets the rest.</summary>
public sealed partial class Input : WorldSystem
{
    private readonly HashSet<Key> _down = [];
    private readonly HashSet<Key> _pressed = [];
    private readonly HashSet<Key> _released = [];
    private readonly HashSet<Key> _tapped = [];
    private readonly Dictionary<Key, Vector2> _dragged = [];

    /// <summary>In units of the interface.</summary>
    public Vector2 Pointer { get; private set; }

    public Vector2 PointerInView => Pointer / World.Interface.Size;

    public Vector2 PointerMoved { get; private set; }

    /// <summary>
    /// Whether the pointer is hidden and only <see cref="PointerMoved"/> reports the mouse. False while a menu or another window needs the pointer.
    /// </summary>
    public bool HoldsPointer { get => field && HasFocus && World.Interface.Top is null; set; }

    /// <summary>Notches turned in this frame while the pointer wasn't over a widget; up is positive.</summary>
    public float Wheel { get; private set; }

    public bool IsPointerTaken => World.Interface.HasPointer;

    public double LastInputTime { get; private set; } = double.NegativeInfinity;

    public bool IsDown(Key key) => _down.Contains(key);

    public bool WasPressed(Key key) => _pressed.Contains(key);

    public bool WasReleased(Key key) => _released.Contains(key);

    public bool IsDown(PointerButton button) => IsDown(KeyOf(button));

    public bool WasPressed(PointerButton button) => WasPressed(KeyOf(button));

    /// <summary>Unlike <see cref="IsDown(Key)"/>, this includes keys that the interface used.</summary>
    public bool IsHeld(Key key) => _held.Contains(key);

    public bool WasReleased(PointerButton button) => WasReleased(KeyOf(button));

    public bool HasFocus { get; set; } = true;

    public bool UsesGamepad { get; private set; }

    public bool HasUsedMouse { get; private set; }

    /// <summary>Raised for keys and gamepad buttons, even if the interface uses them, but not for mouse buttons.</summary>
    public event Action<Key>? Pressed;

    public void MarkActive() => LastInputTime = World.Time.RealNow;

    public void Press(Key key)
    {
        Pressed?.Invoke(key);
        _held.Add(key);
        _tapped.Remove(key);
        UsesGamepad = key is >= Key.PadSouth and < Key.MouseLeft;
        AwaitLetter(key);
        if (!World.Interface.Press(Labelled(key), IsShiftHeld, IsControlHeld) && _down.Add(key))
        {
            _pressed.Add(key);
        }
    }

    public void Repeat(Key key)
    {
        if (!_down.Contains(key))
        {
            World.Interface.Press(Labelled(key), IsShiftHeld, IsControlHeld, repeats: true);
        }
    }

    /// <summary>For the game, a key that went down in this same frame stays down until the next frame.</summary>
    public void Release(Key key)
    {
        _held.Remove(key);
        if (_pressed.Contains(key))
        {
            _tapped.Add(key);
        }
        else if (_down.Remove(key))
        {
            _released.Add(key);
        }
    }

    public void Type(string text)
    {
        Learn(text);
        World.Interface.Type(text);
    }

    public void MovePointer(Vector2 to)
    {
        foreach (var key in _down)
        {
            if (!_tapped.Contains(key))
            {
                _dragged[key] = _dragged.GetValueOrDefault(key) + to - Pointer;
            }
        }

        MarkActive();
        PointerMoved += to - Pointer;
        Pointer = to;
        World.Interface.MovePointer(to);
    }

    public void Press(PointerButton button)
    {
        var key = KeyOf(button);
        _tapped.Remove(key);
        (UsesGamepad, HasUsedMouse) = (false, true);
        bool taken = button == PointerButton.Left ? World.Interface.PressPointer() : World.Interface.PressFocused(key) || World.Interface.KeepsOtherButtons;
        if (!taken && _down.Add(key))
        {
            _pressed.Add(key);
        }
    }

    public void Release(PointerButton button)
    {
        if (button == PointerButton.Left)
        {
            World.Interface.ReleasePointer();
        }

        Release(KeyOf(button));
    }

    public void TurnWheel(float notches)
    {
        MarkActive();
        if (!World.Interface.ScrollPointer(new Vector2(0f, notches * 60f)))
        {
            Wheel += notches;
        }
    }

    protected internal override void OnLateFrame(float seconds)
    {
        if (_held.Count > 0 || _down.Count > 0 || PointerMoved != default)
        {
            MarkActive();
        }

        _pressed.Clear();
        _released.Clear();
        PointerMoved = Vector2.Zero;
        _dragged.Clear();
        Wheel = 0f;
        _down.ExceptWith(_tapped);
        _released.UnionWith(_tapped);
        _tapped.Clear();
        if (World.Interface.HasKeyboard)
        {
            _down.RemoveWhere(static k => k < Key.MouseLeft);
        }
    }

    private static Key KeyOf(PointerButton button) => Key.MouseLeft + (int)button;
}
