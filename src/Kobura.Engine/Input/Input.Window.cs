/*
 * Reads the window's mouse, keyboard and first gamepad through Raylib and turns what changed into
 * calls such as Press, Release and Type. Poll is the entry point: it passes on waiting window
 * events step by step and reads the devices after each step, then reads the gamepad once. The set
 * of held keys is compared with the state of the devices to find changes. The last mouse position
 * serves the same purpose for movements.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Kobura.Engine;

public sealed partial class Input
{
    // Buttons that change the meaning of others come first, so that they already count for a button that goes down in the same frame.
    private static readonly (GamepadButton Button, Key Key)[] PadKeys =
    [
        (GamepadButton.LeftTrigger2, Key.PadLeftTrigger),
        (GamepadButton.RightTrigger2, Key.PadRightTrigger),
        (GamepadButton.LeftTrigger1, Key.PadLeftShoulder),
        (GamepadButton.RightTrigger1, Key.PadRightShoulder),
        (GamepadButton.RightFaceDown, Key.PadSouth),
        (GamepadButton.RightFaceRight, Key.PadEast),
        (GamepadButton.RightFaceLeft, Key.PadWest),
        (GamepadButton.RightFaceUp, Key.PadNorth),
        (GamepadButton.LeftFaceUp, Key.PadUp),
        (GamepadButton.LeftFaceDown, Key.PadDown),
        (GamepadButton.LeftFaceLeft, Key.PadLeft),
        (GamepadButton.LeftFaceRight, Key.PadRight),
        (GamepadButton.MiddleRight, Key.PadMenu),
        (GamepadButton.MiddleLeft, Key.PadView),
        (GamepadButton.LeftThumb, Key.PadLeftStick),
        (GamepadButton.RightThumb, Key.PadRightStick),
    ];

    private static readonly Vector2 OutsideWindow = new(-1f, -1f);

    /// <summary>
    /// NaN equals nothing, not even itself, so the first position read counts as a movement.
    /// </summary>
    private Vector2 _lastMouse = new(float.NaN);
    private X11Events? _events;
    private bool _isPolled, _isGamepadPlugged, _hadGamepad;
    private bool _isPointerHeld;

    internal bool AsksToClose { get; private set; }

    public void Poll()
    {
        if (!_isPolled)
        {
            _isPolled = true;
            _events = X11Events.OfWindow();
        }

        // Reading after each message keeps short presses apart that would otherwise merge into one
        // state. Repeats are taken only if the message was one.
        while (WindowsMessages.PassNext(out bool isRepeat))
        {
            PollButtons();
            PollKeys(isRepeat);
        }

        bool hasMore;
        // The body runs at least once, so Raylib is polled even without X11 events.
        do
        {
            hasMore = _events?.PassNext(isPointerFree: !_isPointerHeld) == true;
            Raylib.PollInputEvents();
            // Once set, the request stays, even if a later pass of the loop reports none.
            AsksToClose |= Raylib.WindowShouldClose();
            PollPointer();
            PollKeys(takesRepeats: true);
        }
        while (hasMore);

        PollGamepad();
    }

    /// <summary>
    /// The wheel's value belongs to one call of PollInputEvents, so it is read once after each.
    /// </summary>
    private void PollPointer()
    {
        PollButtons();
        float wheel = Raylib.GetMouseWheelMove();
        if (wheel != 0f)
        {
            TurnWheel(wheel);
        }
    }

    private void PollButtons()
    {
        var mouse = Raylib.GetMousePosition();
        HasFocus = Raylib.IsWindowFocused();
        // On a change between held and free, this pass reports no movement.
        if (HoldsPointer != _isPointerHeld)
        {
            HoldPointer(HoldsPointer);
        }
        else if (_isPointerHeld)
        {
            // At 2 pixels per unit, a movement of 30 pixels adds 15 units. The sum grows over
            // several passes of one poll.
            PointerMoved += (mouse - _lastMouse) / World.Interface.PixelsPerUnit;
            _lastMouse = mouse;
        }
        else if (mouse != _lastMouse)
        {
            _lastMouse = mouse;
            MovePointer(mouse / World.Interface.PixelsPerUnit);
        }

        for (var button = PointerButton.Left; button <= PointerButton.Middle; button++)
        {
            bool isDown = Raylib.IsMouseButtonDown((MouseButton)button);
            // Add returns false for a button already held, so a press is reported once, not at
            // each poll.
            if (isDown && _held.Add(KeyOf(button)))
            {
                Press(button);
            }
            else if (!isDown && _held.Contains(KeyOf(button)))
            {
                Release(button);
            }
        }
    }

    private void HoldPointer(bool holds)
    {
        _isPointerHeld = holds;
        if (holds)
        {
            Raylib.DisableCursor();
            // DisableCursor moves the pointer, which must not count as a movement by the player.
            _lastMouse = Raylib.GetMousePosition();
            World.Interface.MovePointer(OutsideWindow);
        }
        else
        {
            Raylib.EnableCursor();
            // Makes the next pass report the pointer's position even if the mouse rests, because
            // the interface still has it outside the window.
            _lastMouse = new Vector2(float.NaN);
        }
    }

    private void PollKeys(bool takesRepeats)
    {
        // The copy lets the calls in the loop change the held set during the enumeration.
        foreach (var key in _held.ToArray())
        {
            // The cast needs keys below PadSouth to have Raylib's numbers. Gamepad keys are
            // released in PollGamepad instead.
            if (key < Key.PadSouth && Raylib.IsKeyUp((KeyboardKey)key))
            {
                Release(key);
            }
            else if (takesRepeats && key < Key.PadSouth && Raylib.IsKeyPressedRepeat((KeyboardKey)key))
            {
                Repeat(key);
            }
        }

        // Raylib queues the presses and returns 0 when the queue is empty, so several keys in one
        // pass all arrive in order.
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            Press((Key)key);
            // Only F11 flips the value; for other keys the right side is false and changes
            // nothing.
            World.Get<Graphics>().IsFullScreen ^= (Key)key == Key.F11;
        }

        for (int character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
        {
            // Half of a surrogate pair, such as 0xD800, is no character, and the constructor of
            // Rune would throw.
            if (Rune.IsValid(character))
            {
                Type(new Rune(character).ToString());
            }
        }
    }

    private void PollGamepad()
    {
        // A gamepad that was just unplugged is read once more, which releases its sticks and buttons.
        bool wasPlugged = _isGamepadPlugged;
        _isGamepadPlugged = Raylib.IsGamepadAvailable(0);
        if (!_isGamepadPlugged && !wasPlugged)
        {
            return;
        }

        if (_isGamepadPlugged)
        {
            // The first gamepad counts as used at once, so that the focus shows.
            (UsesGamepad, _hadGamepad) = (UsesGamepad || !_hadGamepad, true);
        }

        foreach (var (button, key) in PadKeys)
        {
            if (Raylib.IsGamepadButtonPressed(0, button))
            {
                Press(key);
            }

            if (_held.Contains(key) && !Raylib.IsGamepadButtonDown(0, button))
            {
                Release(key);
            }
        }

        SetAxis("Pad.X", ApplyDeadZone(Raylib.GetGamepadAxisMovement(0, GamepadAxis.LeftX)));
        // Raylib's stick axes grow downwards, so the sign is turned to make up positive.
        SetAxis("Pad.Y", -ApplyDeadZone(Raylib.GetGamepadAxisMovement(0, GamepadAxis.LeftY)));
        SetAxis("PadLook.X", ApplyDeadZone(Raylib.GetGamepadAxisMovement(0, GamepadAxis.RightX)));
        SetAxis("PadLook.Y", -ApplyDeadZone(Raylib.GetGamepadAxisMovement(0, GamepadAxis.RightY)));
    }

    /// <summary>
    /// Worn sticks rarely rest at exactly zero. 0.1 becomes 0, while 0.15 and more pass unscaled,
    /// so the value jumps at the edge.
    /// </summary>
    private static float ApplyDeadZone(float value) => MathF.Abs(value) < 0.15f ? 0f : value;
}
