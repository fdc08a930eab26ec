using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// What the player does with keys, pointer and gamepad, as the game sees it in this frame: what the interface uses is not
/// in it. The window fills it before each step; a test calls the same methods.
/// </summary>
public sealed partial class Input : WorldSystem
{
    private readonly HashSet<Key> _down = [];
    private readonly HashSet<Key> _pressed = [];
    private readonly HashSet<Key> _released = [];
    private readonly HashSet<PointerButton> _buttons = [];
    private readonly HashSet<PointerButton> _buttonsPressed = [];
    private readonly HashSet<PointerButton> _buttonsReleased = [];

    /// <summary>Where the pointer is in units of the interface; see <see cref="PointerInView"/> for casting rays.</summary>
    public Vector2 Pointer { get; private set; }

    /// <summary>The pointer from (0, 0) at the top left of the window to (1, 1), as <see cref="Camera.Ray"/> takes it.</summary>
    public Vector2 PointerInView => Pointer / World.Interface.Size;

    /// <summary>How far the pointer moved in this frame.</summary>
    public Vector2 PointerMoved { get; private set; }

    /// <summary>How far the wheel was turned over the game in this frame; up is positive.</summary>
    public float Wheel { get; private set; }

    /// <summary>True while the pointer is over a widget.</summary>
    public bool IsPointerTaken => World.Interface.HasPointer;

    public bool IsDown(Key key) => _down.Contains(key);

    /// <summary>True in the frame in which it went down.</summary>
    public bool WasPressed(Key key) => _pressed.Contains(key);

    public bool WasReleased(Key key) => _released.Contains(key);

    public bool IsDown(PointerButton button) => _buttons.Contains(button);

    public bool WasPressed(PointerButton button) => _buttonsPressed.Contains(button);

    public bool WasReleased(PointerButton button) => _buttonsReleased.Contains(button);

    /// <summary>A key goes down. The interface has it first.</summary>
    public void Press(Key key)
    {
        _held.Add(key);
        AwaitLetter(key);
        if (!World.Interface.Press(Labelled(key), IsShiftHeld, IsControlHeld) && _down.Add(key))
        {
            _pressed.Add(key);
        }
    }

    /// <summary>A held key repeats: for moving through text and lists, never for the game.</summary>
    public void Repeat(Key key)
    {
        if (!_down.Contains(key))
        {
            World.Interface.Press(Labelled(key), IsShiftHeld, IsControlHeld);
        }
    }

    public void Release(Key key)
    {
        _held.Remove(key);
        if (_down.Remove(key))
        {
            _released.Add(key);
        }
    }

    /// <summary>Text as the player's keyboard layout makes it.</summary>
    public void Type(string text)
    {
        Learn(text);
        World.Interface.Type(text);
    }

    /// <summary>Moves the pointer to a place in units of the interface.</summary>
    public void MovePointer(Vector2 to)
    {
        PointerMoved += to - Pointer;
        Pointer = to;
        World.Interface.MovePointer(to);
    }

    public void Press(PointerButton button)
    {
        bool taken = button == PointerButton.Left ? World.Interface.PressPointer() : World.Interface.HasPointer;
        if (!taken && _buttons.Add(button))
        {
            _buttonsPressed.Add(button);
        }
    }

    public void Release(PointerButton button)
    {
        if (button == PointerButton.Left)
        {
            World.Interface.ReleasePointer();
        }

        if (_buttons.Remove(button))
        {
            _buttonsReleased.Add(button);
        }
    }

    /// <summary>Turns the wheel by so many notches; up is positive.</summary>
    public void TurnWheel(float notches)
    {
        if (!World.Interface.ScrollPointer(new Vector2(0f, notches * 60f)))
        {
            Wheel += notches;
        }
    }

    protected internal override void OnLateFrame(float seconds)
    {
        _pressed.Clear();
        _released.Clear();
        _buttonsPressed.Clear();
        _buttonsReleased.Clear();
        PointerMoved = Vector2.Zero;
        Wheel = 0f;
        if (World.Interface.HasKeyboard)
        {
            _down.Clear();
        }
    }
}
