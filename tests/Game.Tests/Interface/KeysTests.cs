/*
 * Checks how players reassign keys, how the choice is saved and how hints name the keys. Choose
 * clicks a button of the keys menu and then presses keys, which the waiting menu takes as input.
 * Controls.Apply carries the saved configuration into Input, so tests that open no menu first or
 * reload the save call it themselves.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class KeysTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    private Input Input => _game.World.Input;

    private UserInterface Screens => _game.World.Interface;

    [Fact]
    public void A_new_key_works_at_once_and_in_the_next_game()
    {
        var menu = Screens.Open<KeysMenu>();
        Choose("Jump-Key", Key.E);
        Choose("Jump-Gamepad", Key.PadEast);
        Choose("Run-Key", Key.MouseMiddle);
        menu.Close();
        // Writing and loading again proves that the keys come from the save and not from memory.
        SaveGame.Instance.Flush();
        SaveGame.Instance.Load();
        Controls.Apply(Input, SaveGame.Instance.newJSON.jsonConfig);

        Assert.Equal([Key.E, Key.PadEast], Input.Keys("Jump"));
        // Jump took E, and Use now has Space, Jump's default key: the two are exchanged so that
        // neither action is left without one.
        Assert.Equal([Key.Space, Key.PadWest], Input.Keys("Use"));
        Input.Press(PointerButton.Middle);
        Input.Press(Key.Up);
        Assert.True(Input.IsDown("Run"));
        Assert.Equal(1f, Input.Axis("Vertical"));

        Screens.Open<KeysMenu>();
        Screens.Click("reset-keys");
        Assert.Equal([Key.Space, Key.PadSouth], Input.Keys("Jump"));
    }

    [Fact]
    public void Hints_name_only_keys_of_the_device_in_use()
    {
        Controls.Apply(Input, SaveGame.Instance.newJSON.jsonConfig);
        Assert.Equal(("X", "F2", "F5"), (Hints("MenuCANCEL"), Hints("Panel"), Hints("Lesson")));
        Input.Press(Key.PadSouth);
        // The last press came from the gamepad, so its names are used. Panel has no gamepad key
        // and gives an empty hint.
        Assert.Equal(("Left trigger + D-pad left", "", "Press left stick"), (Hints("MenuCANCEL"), Hints("Panel"), Hints("Lesson")));

        string Hints(string action) => Controls.Hint(Input, action);
    }

    [Fact]
    public void No_key_does_two_things()
    {
        // Key.None marks a missing default and may occur repeatedly, so it is left out before
        // looking for duplicates.
        var keys = Controls.All.SelectMany(static c => c.DefaultKeys).Where(static k => k != Key.None).ToArray();
        Assert.Equal(keys.Distinct(), keys);
    }

    [Fact]
    public void Only_a_valid_key_is_accepted_and_Escape_ends_the_waiting()
    {
        Screens.Open<KeysMenu>();
        // F11 is refused and the menu goes on waiting; Escape then ends the waiting without
        // closing the menu.
        Choose("Jump-Key", Key.F11, Key.Escape);
        Screens.Press(Key.Enter);
        Screens.Press(Key.PadWest);
        Screens.Press(Key.Enter);
        // A held Enter repeats, and the repeat must not be taken for the chosen key.
        Screens.Press(Key.Enter, repeats: true);
        Screens.Press(Key.J);
        Assert.Equal([Key.J, Key.PadSouth], Input.Keys("Jump"));
        Screens.Press(Key.Enter);
        Screens.Press(Key.Delete);
        // Delete removes only the keyboard key; the gamepad key stays.
        Assert.Equal([Key.PadSouth], Input.Keys("Jump"));
        Assert.NotNull(Screens.Screen<KeysMenu>());
    }

    [Fact]
    public void A_direction_of_the_gamepad_is_chosen_by_holding_it_and_a_tap_moves_on()
    {
        Controls.Apply(Input, SaveGame.Instance.newJSON.jsonConfig);
        Screens.Open<KeysMenu>();
        Screens.Click("Jump-Gamepad");
        // The D-pad also moves the focus, so 0.1 seconds counts as a tap and goes to the next
        // button, while 0.7 seconds assigns the direction.
        Hold(0.1f);
        Assert.Equal((Key.PadSouth, "Crawl-Gamepad"), (Input.Keys("Jump")[^1], Screens.Focused?.Name));
        Screens.Click("Jump-Gamepad");
        Hold(0.7f);
        Assert.Equal((Key.PadDown, "Jump-Gamepad"), (Input.Keys("Jump")[^1], Screens.Focused?.Name));

        void Hold(float seconds)
        {
            Input.Press(Key.PadDown);
            _game.World.Run(seconds);
            Input.Release(Key.PadDown);
            _game.World.Run(0.1f);
        }
    }

    private void Choose(string button, params Key[] keys)
    {
        Screens.Click(button);
        foreach (var key in keys)
        {
            if (key >= Key.MouseLeft)
            {
                // Turns a mouse key into a pointer button by its distance from MouseLeft. This
                // holds only while both enums list the buttons in the same order and no other key
                // follows the mouse keys.
                Input.Press(key - Key.MouseLeft + PointerButton.Left);
            }
            else
            {
                Input.Press(key);
                Input.Release(key);
            }
        }
    }
}
