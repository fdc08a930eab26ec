using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Kobura.Engine;

public sealed partial class Input
{
    private static readonly (GamepadButton Button, Key Key)[] PadKeys =
    [
        (GamepadButton.RightFaceDown, Key.PadSouth),
        (GamepadButton.RightFaceRight, Key.PadEast),
        (GamepadButton.RightFaceLeft, Key.PadWest),
        (GamepadButton.RightFaceUp, Key.PadNorth),
        (GamepadButton.LeftFaceUp, Key.PadUp),
        (GamepadButton.LeftFaceDown, Key.PadDown),
        (GamepadButton.LeftFaceLeft, Key.PadLeft),
        (GamepadButton.LeftFaceRight, Key.PadRight),
        (GamepadButton.LeftTrigger1, Key.PadLeftShoulder),
        (GamepadButton.RightTrigger1, Key.PadRightShoulder),
        (GamepadButton.LeftTrigger2, Key.PadLeftTrigger),
        (GamepadButton.RightTrigger2, Key.PadRightTrigger),
        (GamepadButton.MiddleRight, Key.PadMenu),
    ];

    private static readonly Vector2 Nowhere = new(-1f, -1f);

    private Vector2 _lastMouse = new(float.NaN);
    private bool _isHeld;

    /// <summary>Takes what happened in the window since the last call. The window calls it once before each step.</summary>
    public void Poll()
    {
        HasFocus = Raylib.IsWindowFocused();
        PollPointer();
        PollKeys();
        PollGamepad();
    }

    private void PollPointer()
    {
        var mouse = Raylib.GetMousePosition();
        bool holds = HoldsPointer && World.Interface.Top is null && Raylib.IsWindowFocused();
        if (holds != _isHeld)
        {
            Hold(holds);
        }
        else if (holds)
        {
            PointerMoved += Raylib.GetMouseDelta() / World.Interface.Scale;
        }
        else if (mouse != _lastMouse)
        {
            _lastMouse = mouse;
            MovePointer(mouse / World.Interface.Scale);
        }

        for (var button = PointerButton.Left; button <= PointerButton.Middle; button++)
        {
            if (Raylib.IsMouseButtonPressed((MouseButton)button))
            {
                Press(button);
            }

            if (Raylib.IsMouseButtonReleased((MouseButton)button))
            {
                Release(button);
            }
        }

        float wheel = Raylib.GetMouseWheelMove();
        if (wheel != 0f)
        {
            TurnWheel(wheel);
        }
    }

    /// <summary>The window puts the pointer back to where it was; that is no movement of the player's.</summary>
    private void Hold(bool holds)
    {
        _isHeld = holds;
        if (holds)
        {
            Raylib.DisableCursor();
            World.Interface.MovePointer(Nowhere);
        }
        else
        {
            Raylib.EnableCursor();
            _lastMouse = new Vector2(float.NaN);
        }
    }

    private void PollKeys()
    {
        foreach (var key in _held.ToArray())
        {
            if (key < Key.PadSouth && Raylib.IsKeyUp((KeyboardKey)key))
            {
                Release(key);
            }
            else if (key < Key.PadSouth && Raylib.IsKeyPressedRepeat((KeyboardKey)key))
            {
                Repeat(key);
            }
        }

        // The queue also knows keys that were let go before this frame began; those stay down until the next one.
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            Press((Key)key);
        }

        for (int character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
        {
            if (Rune.IsValid(character))
            {
                Type(new Rune(character).ToString());
            }
        }
    }

    /// <summary>The pad's buttons are keys; its sticks are the axes "Pad" and "PadLook".</summary>
    private void PollGamepad()
    {
        if (!Raylib.IsGamepadAvailable(0))
        {
            return;
        }

        foreach (var (button, key) in PadKeys)
        {
            if (Raylib.IsGamepadButtonPressed(0, button))
            {
                Press(key);
            }

            if (Raylib.IsGamepadButtonReleased(0, button))
            {
                Release(key);
            }
        }

        SetAxis("Pad.X", Still(Raylib.GetGamepadAxisMovement(0, GamepadAxis.LeftX)));
        SetAxis("Pad.Y", -Still(Raylib.GetGamepadAxisMovement(0, GamepadAxis.LeftY)));
        SetAxis("PadLook.X", Still(Raylib.GetGamepadAxisMovement(0, GamepadAxis.RightX)));
        SetAxis("PadLook.Y", -Still(Raylib.GetGamepadAxisMovement(0, GamepadAxis.RightY)));
    }

    /// <summary>A stick at rest is never quite at zero.</summary>
    private static float Still(float value) => MathF.Abs(value) < 0.15f ? 0f : value;
}
