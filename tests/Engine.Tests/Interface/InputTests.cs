/*
 * Feeds keys, pointer moves and axis values into a world's input and checks what the game then
 * reads. World.Step ends a frame and with it the pressed and dragged states, so the tests ask
 * before and after it. Some tests open a screen as well, because a widget under the pointer or
 * with the focus takes input before the game does.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Interface;

public sealed class InputTests
{
    [Fact]
    public void Actions_and_axes_follow_their_keys_and_the_joystick()
    {
        using var world = new World();
        var input = world.Input;
        input.Bind("jump", Key.Space, Key.PadSouth);
        input.Bind("left", Key.A);
        input.BindAxis("Movement.X", "left", "right", "Pad.X");
        input.Press(Key.PadSouth);
        input.Press(Key.A);
        Assert.True(input.WasPressed("jump"));
        Assert.Equal(-1f, input.Axis("Movement.X"));
        // Without this step the press would be of the same frame as the release, and WasPressed
        // would still be true below.
        world.Step(0.02f);
        input.Release(Key.PadSouth);
        input.Release(Key.A);
        Assert.True(input.WasReleased("jump") && !input.WasPressed("jump") && !input.IsDown("jump"));

        // The joystick's name is the stem of the axes it drives. Pulling it 500 aside gives 1, so
        // its value is limited.
        var stick = new Joystick("Movement") { Anchor = Anchor.BottomLeft };
        world.Interface.Open<TestPage>(p => (p.GivenKind, p.Make) = (ScreenKind.Hud, () => stick));
        world.Interface.Layout();
        input.MovePointer(stick.Area.Center);
        input.Press(PointerButton.Left);
        input.MovePointer(stick.Area.Center + new Vector2(500f, 0f));
        Assert.Equal((1f, 0f), (input.Axis("Movement.X"), input.Axis("Movement.Y")));
        Assert.False(input.IsDown(PointerButton.Left));
        input.Release(PointerButton.Left);
        input.SetAxis("Pad.X", 0.5f);
        Assert.Equal(0.5f, input.Axis("Movement.X"));
    }

    /// <summary>
    /// The right button is down from 100 to 130, so those 30 count and the 370 after the release do
    /// not.
    /// </summary>
    [Fact]
    public void Only_pointer_movement_while_a_key_is_held_is_a_drag_even_within_one_frame()
    {
        using var world = new World();
        var input = world.Input;
        input.Bind("turn", Key.MouseRight);
        input.MovePointer(new Vector2(100f, 0f));
        input.Press(PointerButton.Right);
        input.MovePointer(new Vector2(130f, 0f));
        input.Release(PointerButton.Right);
        input.MovePointer(new Vector2(500f, 0f));
        Assert.Equal(30f, input.Dragged("turn").X);
        world.Step(0.08f);
        Assert.Equal(0f, input.Dragged("turn").X);
    }

    /// <summary>
    /// A game that asks once a frame would miss a tap between two steps. The key therefore reads as
    /// down until the step, and the release is reported in the frame after.
    /// </summary>
    [Fact]
    public void A_key_tapped_within_one_frame_is_down_in_that_frame_and_held_if_pressed_again()
    {
        using var world = new World();
        world.Input.Press(Key.W);
        world.Input.Release(Key.W);
        Assert.True(world.Input.IsDown(Key.W) && world.Input.WasPressed(Key.W));
        world.Step(0.02f);
        Assert.True(!world.Input.IsDown(Key.W) && world.Input.WasReleased(Key.W));

        world.Input.Press(Key.W);
        world.Input.Release(Key.W);
        world.Input.Press(Key.W);
        world.Step(0.02f);
        Assert.True(world.Input.IsDown(Key.W));
    }

    [Fact]
    public void Clicks_beside_a_panel_over_the_game_belong_to_the_game()
    {
        using var world = new World();
        var panel = new Panel { Anchor = Anchor.TopLeft, Width = 200f, Height = 100f };
        world.Interface.Open<TestPage>(p => (p.GivenKind, p.Make) = (ScreenKind.Hud, () => panel));
        world.Input.MovePointer(new Vector2(100f, 50f));
        world.Input.Press(PointerButton.Left);
        Assert.False(world.Input.WasPressed(PointerButton.Left));
        world.Input.Release(PointerButton.Left);
        world.Input.MovePointer(new Vector2(640f, 360f));
        world.Input.Press(PointerButton.Left);
        Assert.True(world.Input.WasPressed(PointerButton.Left));
        Assert.Equal(new Vector2(0.5f), world.Input.PointerInView);
    }

    [Fact]
    public void Shortcuts_follow_the_letters_that_the_keyboard_writes()
    {
        using var world = new World();
        var field = new TextField();
        world.Interface.Open<TestPage>(p => p.Make = () => field);
        field.Focus();
        void Write(Key key, string letter)
        {
            world.Input.Press(key);
            world.Input.Type(letter);
            world.Input.Release(key);
        }

        // A German keyboard has Z in the place of Y.
        Write(Key.Y, "z");
        Write(Key.A, "a");
        world.Input.Press(Key.LeftControl);
        world.Input.Press(Key.Y);
        // The text was "za": Control with the key that writes z has undone the last letter.
        Assert.Equal("z", field.Text);

        // AltGr types letters, although some systems also report Control.
        world.Input.Press(Key.RightAlt);
        world.Input.Press(Key.Y);
        // Control is still held, so without the rule for AltGr this would be another undo.
        Assert.Equal("z", field.Text);
    }
}
