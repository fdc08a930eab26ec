/*
 * Plays a person with mouse, keyboard or gamepad against small pages and checks who gets the
 * clicks, where the focus goes and what is shown. The usual path is to build widgets, open them in
 * a TestPage, either as a page or with another ScreenKind, send input and read the result. Input
 * goes to the interface directly, or through world.Input, where the game gets what the interface
 * leaves. Tips and hasty clicks depend on time, which passes in World.Run.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Interface;

public sealed class InteractionTests
{
    /// <summary>
    /// Tell puts a dialog on top, so three screens are stacked and a click on the lowest returns
    /// false. Each Escape takes off the top screen, at last the page itself, and Press returns
    /// false once nothing is left to close.
    /// </summary>
    [Fact]
    public void Only_the_topmost_dialog_takes_clicks_and_Escape_leaves_one_at_a_time()
    {
        using var world = new World();
        var ui = world.Interface;
        int clicks = 0;
        var below = new Button("below", () => clicks++) { Anchor = Anchor.Center };
        ui.Open<TestPage>(p => p.Make = () => below);
        ui.Tell("one", "first");
        ui.Tell("two", "second");
        Assert.False(ui.Click(below));
        Assert.Equal(0, clicks);
        Assert.Equal(3, ui.Screens.Count);

        ui.Press(Key.Escape);
        Assert.Equal("one", ui.Screen<QuestionDialog>()!.Title);
        ui.Press(Key.Escape);
        Assert.True(ui.Click(below));
        Assert.Equal(1, clicks);
        Assert.True(ui.Press(Key.Escape));
        Assert.Empty(ui.Screens);
        Assert.False(ui.Press(Key.Escape));
    }

    /// <summary>
    /// The game needs its keys back after a button was used, so nothing is focused then, whereas a
    /// person who was writing goes on in the same field.
    /// </summary>
    [Fact]
    public void After_a_dialog_the_focus_returns_to_a_text_field_over_the_game_but_not_to_a_button()
    {
        using var world = new World();
        var ui = world.Interface;
        var (field, button) = (new TextField(), new Button("pressed", () => { }));
        ui.Open<TestPage>(p => (p.GivenKind, p.Make) = (ScreenKind.Hud, () => new Column { Anchor = Anchor.Center, Width = 300f, Children = { field, button } }));
        foreach (var (was, then) in (ReadOnlySpan<(Widget, Widget?)>)[(field, field), (button, null)])
        {
            ui.Click(was);
            ui.Tell("by itself", "in between");
            Assert.Null(ui.Focused);
            ui.Press(Key.Escape);
            Assert.Equal(then, ui.Focused);
        }
    }

    /// <summary>
    /// The badge is a child lying on the button, so the click has to be passed up to the parent.
    /// </summary>
    [Fact]
    public void A_click_on_a_badge_presses_its_button()
    {
        using var world = new World();
        int clicks = 0;
        var badge = new Badge("NEW") { Anchor = Anchor.Center };
        world.Interface.Open<TestPage>(p => p.Make = () => new Button("", () => clicks++) { Width = 200f, Height = 80f, Children = { badge } });
        Assert.True(world.Interface.Click(badge));
        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// The first Down lands on "0", the 39 after it lead to "39", and one more leaves the list for
    /// "below". The button "menu" on the page behind must not be chosen.
    /// </summary>
    [Fact]
    public void Arrows_go_through_a_whole_list_before_they_leave_it_and_scroll_pages_without_buttons()
    {
        using var world = new World();
        var ui = world.Interface;
        var list = new ScrollList { MaxHeight = 200f };
        var text = new ScrollView { MaxHeight = 120f, Children = { new Widget { MinHeight = 2000f } } };
        ui.Open<TestPage>(static p => p.Make = static () => new Button("menu", () => { }) { Anchor = Anchor.BottomLeft });
        ui.Open<TestPage>(p => (p.GivenKind, p.Make) = (ScreenKind.Side, () => new Column { Width = 300f, Children = { list, new Button("below", () => { }), text } }));
        list.Show([.. Enumerable.Range(0, 40)], static i => new Button($"{i}", () => { }));
        ui.Press(Key.Down);
        for (int i = 0; i < 39; i++)
        {
            ui.Press(Key.Down);
        }

        Assert.Equal("39", ((Button)ui.Focused!).Text);
        ui.Press(Key.Down);
        Assert.Equal("below", ((Button)ui.Focused!).Text);
        // Nothing in the text can take the focus yet, so Down scrolls it and the focus stays on
        // "below", from where Up returns to the last row.
        ui.Press(Key.Down);
        Assert.True(text.Offset > 0f);
        ui.Press(Key.Up);
        Assert.Equal("39", ((Button)ui.Focused!).Text);

        // If the focused button has been scrolled out of view, the next key press moves the focus into the visible part.
        text.Offset = 0f;
        text.Children.Add(new Column { Children = { Enumerable.Range(0, 30).Select(static i => new Button($"Row {i}", () => { })) } });
        world.Run(0.1f);
        text.Tree().First(static w => w.CanFocus).Focus();
        text.Offset = 900f;
        world.Run(0.1f);
        ui.Press(Key.Down);
        Assert.True(text.Area.Touches(ui.Focused!.Area) && text.Offset >= 880f, $"{((Button)ui.Focused!).Text} at {text.Offset}");
    }

    /// <summary>
    /// Nothing stands to the right of the row, so Right can serve as a way out. With Down the
    /// person would first have to pass the remaining 98 rows.
    /// </summary>
    [Fact]
    public void The_right_key_leads_from_a_long_list_to_what_stands_below_it()
    {
        using var world = new World();
        var ui = world.Interface;
        var rows = new Column { Children = { Enumerable.Range(0, 100).Select(static i => new Button($"{i}", static () => { })) } };
        var below = new Button("colours", static () => { });
        ui.Open<TestPage>(p => p.Make = () => new Column { Width = 300f, Children = { new ScrollView { Height = 200f, Children = { rows } }, below } });
        ui.Press(Key.Down);
        ui.Press(Key.Down);
        Assert.Equal(rows.Children[1], ui.Focused);
        ui.Press(Key.Right);
        Assert.Equal(below, ui.Focused);
    }

    /// <summary>
    /// The pointer has to rest on the button before the tip opens, hence the run of two seconds.
    /// The tip must then go for either reason, although the pointer stays where it was: the
    /// button's screen turns invisible, or another page opens over it.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tip_says_what_is_true_now_and_goes_when_its_button_hides_or_is_covered(bool hides)
    {
        using var world = new World();
        var ui = world.Interface;
        var button = new Button("told", () => { }) { Anchor = Anchor.Center, Tip = "what it does" };
        var hud = ui.Open<TestPage>(p => (p.GivenKind, p.Make) = (ScreenKind.Hud, () => new Panel { Children = { button } }));
        world.Run(0.1f);
        ui.MovePointer(button.Area.Center);
        world.Run(2f);
        Assert.NotNull(ui.Find("tip"));
        button.Tip = "what it does now";
        world.Run(0.1f);
        Assert.Equal(button.Tip, ui.Find<Label>("tip")?.Text);

        if (hides)
        {
            hud.Root.Visible = false;
        }
        else
        {
            ui.Open<TestPage>();
        }

        world.Run(2f);
        Assert.Null(ui.Find("tip"));
    }

    /// <summary>
    /// A button 200 wide leaves room for the tip at its side. At 1280 both buttons span the whole
    /// view, and as the tip may lie on neither, none is shown.
    /// </summary>
    [Theory]
    [InlineData(200f, true)]
    [InlineData(1280f, false)]
    public void A_tip_over_the_game_covers_no_button(float width, bool isShown)
    {
        using var world = new World();
        var ui = world.Interface;
        var button = new Button("told", () => { }) { Anchor = Anchor.Bottom, Tip = "what it does", Width = width };
        var row = new Button("row", () => { }) { Anchor = Anchor.Bottom, Margin = new Edges(0f, 0f, 0f, 50f), Width = width, Height = 60f };
        ui.Open<TestPage>(p => (p.GivenKind, p.Make) = (ScreenKind.Hud, () => new Widget { Children = { row, button } }));
        world.Run(0.1f);
        ui.MovePointer(button.Area.Center);
        world.Run(2f);

        var tip = ui.Find("tip");
        Assert.Equal(isShown, tip is not null);
        Assert.False(tip is not null && (tip.Area.Touches(row.Area) || tip.Area.Touches(button.Area)));
    }

    /// <summary>
    /// The gap of 4 is too small for a tip, so one placed right below the button would lie on the
    /// heading or the bar.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tip_covers_no_heading_and_no_bar(bool isHeading)
    {
        using var world = new World();
        var ui = world.Interface;
        var button = new Button("told", () => { }) { Tip = "what it does" };
        Widget below = isHeading ? new Label("Heading", Roles.Heading) : new ProgressBar();
        ui.Open<TestPage>(p => p.Make = () => new Column { Anchor = Anchor.Center, Gap = 4f, Children = { button, below } });
        world.Run(0.1f);
        ui.MovePointer(button.Area.Center);
        world.Run(2f);

        Assert.False(ui.Find("tip")!.Area.Touches(below.Area));
    }

    /// <summary>
    /// The places above and to the right of the button are taken, so the tip has to begin where the
    /// row ends. A missing tip fails too, because comparing null with a number gives false.
    /// </summary>
    [Fact]
    public void A_tip_stands_behind_the_row_if_there_is_no_place_beside_its_button()
    {
        using var world = new World();
        var ui = world.Interface;
        var button = new Button("told", () => { }) { Tip = "what it does" };
        var other = new Button("other", () => { });
        var above = new Button("above", () => { }) { Anchor = Anchor.BottomLeft, Margin = new Edges(0f, 0f, 0f, 50f), Width = 300f, Height = 60f };
        ui.Open<TestPage>(p => (p.GivenKind, p.Make) = (ScreenKind.Hud, () => new Widget { Children = { above, new Row { Anchor = Anchor.BottomLeft, Children = { button, other } } } }));
        world.Run(0.1f);
        ui.MovePointer(button.Area.Center);
        world.Run(2f);

        Assert.True(ui.Find("tip")?.Area.X >= other.Area.Right);
    }

    /// <summary>
    /// If the button kept the focus after the click, Enter or Space would press it again: Press
    /// would return true and the count would rise to 2.
    /// </summary>
    [Fact]
    public void The_game_has_the_keys_again_after_a_click_on_a_button_over_it()
    {
        using var world = new World();
        var ui = world.Interface;
        int clicks = 0;
        var button = new Button("over the game", () => clicks++) { Anchor = Anchor.Center };
        ui.Open<TestPage>(p => (p.GivenKind, p.Make) = (ScreenKind.Hud, () => button));
        Assert.True(ui.Click(button));
        Assert.False(ui.Press(Key.Enter) || ui.Press(Key.Space));
        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// The buttons form a square, a and b over c and d, with a disabled one below. Up from a goes
    /// round to c and Down from c to a, both passing over the disabled button, and Shift with Tab
    /// goes back from a to d.
    /// </summary>
    [Fact]
    public void Tab_and_arrows_move_the_keyboard_and_Enter_presses()
    {
        using var world = new World();
        var ui = world.Interface;
        string pressed = "";
        Button Make(string name) => new(name, () => pressed += name) { Name = name };
        ui.Open<TestPage>(p => p.Make = () => new Column
        {
            Children = { new Row { Children = { Make("a"), Make("b") } }, new Row { Children = { Make("c"), Make("d") } }, new Button("off") { Enabled = false } },
        });

        // The focus carries over from one call to the next, so the order of the calls matters.
        void Expect(string name, params Key[] keys)
        {
            foreach (var key in keys)
            {
                ui.Press(key);
            }

            Assert.Equal(name, ui.Focused?.Name);
        }

        Expect("a", Key.Tab);
        Expect("b", Key.Tab);
        Expect("d", Key.Down);
        Expect("c", Key.Left);
        Expect("a", Key.Up);
        Expect("c", Key.Up);
        Expect("a", Key.Down);
        ui.Press(Key.Tab, shift: true);
        Assert.Equal("d", ui.Focused?.Name);
        ui.Press(Key.Enter);
        Assert.Equal("d", pressed);
    }

    /// <summary>
    /// With nothing focused, a direction chooses the first button and North the one with the
    /// primary role. When the focused button hides, the focus falls back to the first, whose tip
    /// opens without a pointer.
    /// </summary>
    [Fact]
    public void A_gamepad_shows_its_focus_moves_it_by_the_stick_and_can_write()
    {
        using var world = new World();
        var ui = world.Interface;
        var field = new TextField { Width = 300f };
        Button first = new("first", () => { }) { Tip = "what it does" }, leads = new("leads on", () => { }, Roles.Primary);
        void Push(Key key)
        {
            world.Input.Press(key);
            world.Input.Release(key);
            world.Run(0.1f);
        }

        ui.Open<TestPage>(p => p.Make = () => new Column { Children = { first, leads } });
        world.Run(0.1f);
        Assert.Null(ui.Focused);
        Push(Key.PadUp);
        Assert.Same(first, ui.Focused);
        ui.Focus(null);
        Push(Key.PadNorth);
        Assert.Same(leads, ui.Focused);
        leads.Visible = false;
        world.Run(0.7f);
        Assert.Equal((first, first.Tip), (ui.Focused, ui.Find<Label>("tip")?.Text));

        // On a new page the stick chooses nothing until the player has let go of it.
        world.Input.BindAxis("Walk", "", "", "Pad.Y");
        ui.Close(ui.Top!);
        world.Input.SetAxis("Pad.Y", -1f);
        world.Run(0.1f);
        // With no page open the stick belongs to the game. Under the next page the same held stick
        // reads 0 there.
        Assert.Equal(-1f, world.Input.Axis("Walk"));
        ui.Open<TestPage>(p => p.Make = () => new Column { Children = { field, new Button("below", () => { }) } });
        world.Run(1f);
        Assert.Equal((field, 0f), (ui.Focused, world.Input.Axis("Walk")));

        field.Text = "old";
        field.Select(0, 3);
        // The five pushes replace the selected "old" with "q ". West held for a second then
        // empties the field, and East ends the writing with the field still focused.
        Push(Key.PadSouth);
        Push(Key.PadSouth);
        Push(Key.PadNorth);
        Push(Key.PadSouth);
        Push(Key.PadWest);
        Assert.Equal("q ", field.Text);
        world.Input.SetAxis("Pad.Y", 0f);
        world.Run(0.1f);
        world.Input.Press(Key.PadWest);
        world.Run(1f);
        world.Input.Release(Key.PadWest);
        Push(Key.PadEast);
        Assert.Equal(("", field), (field.Text, ui.Focused));
        world.Input.SetAxis("Pad.Y", -1f);
        world.Run(0.1f);
        Assert.Equal("below", (ui.Focused as Button)?.Text);
    }

    /// <summary>
    /// Down from the last button of the side panel neither leaves for "quit" on the page behind nor
    /// goes round. A focused button that is disabled keeps the focus, so that the gamepad does not
    /// lose its place and Up leads on from there.
    /// </summary>
    [Fact]
    public void A_gamepads_focus_stays_in_its_panel_and_on_a_disabled_button_and_starts_a_grave_question_at_no()
    {
        using var world = new World();
        var ui = world.Interface;
        Button pressed = new("pressed", () => { }), other = new("other", () => { });
        ui.Open<TestPage>(static p => p.Make = static () => new Button("quit", () => { }) { Anchor = Anchor.BottomLeft });
        ui.Open<TestPage>(p => (p.GivenKind, p.Make) = (ScreenKind.Side, () => new Column { Anchor = Anchor.TopRight, Children = { other, pressed } }));
        pressed.Focus();
        Push(Key.PadDown);
        Assert.Same(pressed, ui.Focused);
        pressed.Enabled = false;
        world.Run(1f);
        Assert.Same(pressed, ui.Focused);
        Push(Key.PadUp);
        Assert.Same(other, ui.Focused);

        bool agreed = false;
        // DefaultsToNo is set after Ask has returned but before time runs, which is early enough
        // for the focus to begin at "no".
        ui.Ask("Leave?", "", "Quit", () => agreed = true, "Stay").DefaultsToNo = true;
        world.Run(0.1f);
        Assert.Equal("no", ui.Focused?.Name);
        Push(Key.PadSouth);
        Assert.Equal((false, null), (agreed, world.Interface.Screen<QuestionDialog>()));

        void Push(Key key)
        {
            world.Input.Press(key);
            world.Input.Release(key);
            world.Run(0.1f);
        }
    }

    /// <summary>
    /// Enter is still down when the question opens, so the repeats of the held key arrive at the
    /// dialog. They must not count, while a release and a fresh press do.
    /// </summary>
    [Fact]
    public void Holding_Enter_does_not_answer_the_question_that_it_opened()
    {
        using var world = new World();
        bool agreed = false;
        var leave = new Button("Leave", () => world.Interface.Ask("Leave?", "", "Quit", () => agreed = true));
        world.Interface.Open<TestPage>(p => p.Make = () => leave);
        leave.Focus();
        world.Input.Press(Key.Enter);
        world.Run(0.1f);
        world.Input.Repeat(Key.Enter);
        Assert.False(agreed);
        world.Input.Release(Key.Enter);
        world.Input.Press(Key.Enter);
        Assert.True(agreed);
    }

    /// <summary>
    /// Both keys lead from the first of 99 rows to the foot: Up goes round from the top of the page
    /// to its end, and the trigger leaves the list at once.
    /// </summary>
    [Theory]
    [InlineData(Key.PadRightTrigger)]
    [InlineData(Key.PadUp)]
    public void A_gamepad_needs_one_press_to_get_from_a_long_list_to_what_follows_it(Key key)
    {
        using var world = new World();
        var ui = world.Interface;
        var rows = new Column { Children = { Enumerable.Range(0, 99).Select(static i => new Button($"{i}", () => { })) } };
        ui.Open<TestPage>(p => p.Make = () => new Column { Height = 400f, Children = { new ScrollView { Grow = 1f, Children = { rows } }, new Button("foot", () => { }) } });
        world.Run(0.1f);
        ui.FocusByKey(rows.Children[0]);
        world.Input.Press(key);
        Assert.Equal("foot", (ui.Focused as Button)?.Text);
    }

    /// <summary>
    /// At -1 there is no chosen tab to receive the focus, yet Up must land on one of the tabs,
    /// whose parent is the Tabs widget.
    /// </summary>
    [Fact]
    public void Keys_lead_to_a_row_of_tabs_of_which_none_is_chosen()
    {
        using var world = new World();
        var ui = world.Interface;
        var tabs = new Tabs(["low", "high"]);
        var below = new Button("below", () => { });
        tabs.SetSilently(-1);
        ui.Open<TestPage>(p => p.Make = () => new Column { Children = { tabs, below } });
        world.Run(0.1f);
        ui.FocusByKey(below);
        world.Input.Press(Key.Up);
        Assert.Same(tabs, ui.Focused?.Parent);
    }

    /// <summary>
    /// The field stands over the game, so a W typed into it must not read as down there. Shift with
    /// Left twice selects "ет", which Control with X moves to the clipboard.
    /// </summary>
    [Fact]
    public void A_text_field_edits_like_any_other_and_keeps_keys_from_the_game()
    {
        using var world = new World();
        var ui = world.Interface;
        var field = new TextField { Width = 300f, MostLetters = 12 };
        ui.Open<TestPage>(p => (p.GivenKind, p.Make) = (ScreenKind.Hud, () => new Panel { Anchor = Anchor.TopLeft, Children = { field } }));
        ui.Click(field);
        world.Input.Press(Key.W);
        world.Input.Type("Привет");
        Assert.False(world.Input.IsDown(Key.W));
        ui.Press(Key.Left, shift: true);
        ui.Press(Key.Left, shift: true);
        ui.Press(Key.X, control: true);
        Assert.Equal(("Прив", "ет"), (field.Text, ui.Clipboard.Text));
        ui.Press(Key.Home);
        ui.Press(Key.V, control: true);
        // After the paste the text has 6 letters of the 12 allowed, so the first 6 typed here,
        // "かな漢字 t", go in behind "ет" and the rest is dropped.
        ui.Type("かな漢字 too long");
        Assert.Equal("етかな漢字 tПрив", field.Text);
        // Undo takes back the typed piece as a whole and leaves "етПрив" with the caret behind
        // "ет", so Backspace removes the "т".
        ui.Press(Key.Z, control: true);
        ui.Press(Key.Backspace);
        Assert.Equal("еПрив", field.Text);

        (field.Multiline, field.Text) = (true, "ab\nlonger");
        // The caret goes to the end of the text, at column 6. The line above has 2 letters, so Up
        // stops behind the b, where the c is added.
        ui.Press(Key.End, control: true);
        ui.Press(Key.Up);
        ui.Type("c");
        Assert.Equal("abc\nlonger", field.Text);

        ui.Press(Key.Escape);
        // The earlier press of W belonged to the field. The key has to come up first, so that the
        // next press is a new one for the game.
        world.Input.Release(Key.W);
        world.Input.Press(Key.W);
        Assert.True(world.Input.WasPressed(Key.W));
        world.Step(0.02f);
        Assert.True(world.Input.IsDown(Key.W) && !world.Input.WasPressed(Key.W));
    }

    /// <summary>
    /// The button fills the view and would take the click. IsClickThrough on its parent holds for
    /// the children too, and the game then sees the press as Key.MouseLeft.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Clicks_pass_through_a_picture_to_the_game(bool isPicture)
    {
        using var world = new World();
        world.Interface.Open<TestPage>(p => (p.GivenKind, p.Make) = (ScreenKind.Hud, () => new Widget { IsClickThrough = isPicture, Children = { new Button("") { Anchor = Anchor.Fill } } }));
        world.Input.MovePointer(world.Interface.Size / 2f);
        world.Input.Press(PointerButton.Left);
        Assert.Equal(isPicture, world.Input.IsDown(Key.MouseLeft));
    }

    [Fact]
    public void A_password_never_reaches_the_clipboard()
    {
        using var world = new World();
        var field = new TextField { Password = true };
        world.Interface.Open<TestPage>(p => p.Make = () => field);
        field.Focus();
        world.Interface.Type("secret");
        world.Interface.Press(Key.A, control: true);
        world.Interface.Press(Key.C, control: true);
        Assert.Equal("", world.Interface.Clipboard.Text);
    }

    /// <summary>
    /// The lower row is 90 + 6 + 90 = 186, just the width of the column. The wide button above also
    /// reaches to the right of "more", but the one at the same height must win.
    /// </summary>
    [Fact]
    public void The_right_key_chooses_the_neighbour_and_not_the_wide_row_above()
    {
        using var world = new World();
        var ui = world.Interface;
        Button wide = new("wide", () => { }), more = new("more", () => { }) { Width = 90f }, quit = new("quit", () => { }) { Width = 90f };
        ui.Open<TestPage>(p => p.Make = () => new Column { Width = 186f, Gap = 0f, Children = { wide, new Row { Gap = 6f, Children = { more, quit } } } });
        ui.Layout();
        ui.FocusByKey(more);
        ui.Press(Key.Right);
        Assert.Same(quit, ui.Focused);
    }

    /// <summary>
    /// Scrolling replaces the rows, the focused one among them, so the interface has to find a new
    /// widget inside the list. The empty log shows that nothing was reported on the way.
    /// </summary>
    [Fact]
    public void Keys_go_on_through_a_list_that_makes_its_rows_anew_as_it_scrolls()
    {
        using var world = new World();
        var ui = world.Interface;
        var list = new GrowingList { MaxHeight = 120f };
        ui.Open<TestPage>(p => p.Make = () => new Column { Width = 300f, Children = { list } });
        for (int i = 0; i < 8; i++)
        {
            ui.Press(Key.Down);
            Assert.True(ui.Focused?.IsInside(list), $"lost at step {i}");
        }

        Assert.Empty(world.Log.Recent);
    }

    /// <summary>
    /// A height of 400 holds 10 rows of 40, and the range leaves room for 2 more at the edges.
    /// </summary>
    [Fact]
    public void A_list_of_ten_thousand_makes_only_the_rows_in_view()
    {
        using var world = new World();
        var ui = world.Interface;
        int made = 0;
        int clicked = -1;
        var list = new ScrollList { Height = 400f, RowHeight = 40f, Gap = 0f };
        ui.Open<TestPage>(p => p.Make = () => list);
        list.Show(Enumerable.Range(0, 10_000).ToArray(), i =>
        {
            made++;
            return new Button($"row {i}", () => clicked = i);
        });
        ui.Layout();
        Assert.InRange(made, 10, 12);

        ui.MovePointer(list.Area.Center);
        // The rows are 400,000 high together, so this goes about a quarter of the way down. The
        // start, this place and row 7777 are three views of 10 to 12 rows, hence at least 30 made,
        // and the limit of 60 rules out building the rows in between.
        ui.ScrollPointer(new Vector2(0f, -100_000f));
        Assert.True(ui.Click(list.Reveal(7777)!));
        Assert.Equal(7777, clicked);
        Assert.InRange(list.Children.Count, 10, 12);
        Assert.InRange(made, 30, 60);
    }

    /// <summary>
    /// The pointer goes up from 150 to 60 with the button held, and the view follows by those 90.
    /// The press has become a drag, so the release does not click.
    /// </summary>
    [Fact]
    public void A_drag_over_buttons_scrolls_and_presses_none()
    {
        using var world = new World();
        var ui = world.Interface;
        int clicks = 0;
        var view = new ScrollView { Height = 200f, Children = { new Column { Children = { Enumerable.Range(0, 30).Select(i => new Button($"{i}", () => clicks++)) } } } };
        ui.Open<TestPage>(p => p.Make = () => view);
        ui.MovePointer(new Vector2(600f, 150f));
        ui.PressPointer();
        ui.MovePointer(new Vector2(600f, 100f));
        ui.MovePointer(new Vector2(600f, 60f));
        ui.ReleasePointer();
        Assert.Equal((90f, 0), (view.Offset, clicks));
    }

    /// <summary>
    /// A person may be about to click when a page opens by itself. A click 0.2 seconds after that
    /// is ignored, one after 0.7 seconds counts.
    /// </summary>
    [Fact]
    public void A_click_right_after_a_page_has_opened_by_itself_chooses_nothing()
    {
        using var world = new World();
        var ui = world.Interface;
        int clicks = 0;
        void Click()
        {
            ui.PressPointer();
            ui.ReleasePointer();
        }

        void Open() => ui.Open<TestPage>(p => p.Make = () => new Button("Leave", () => clicks++) { Anchor = Anchor.Fill });
        ui.MovePointer(new Vector2(600f, 150f));
        Open();
        world.Run(0.2f);
        Click();
        Assert.Equal(0, clicks);
        world.Run(0.5f);
        Click();
        Assert.Equal(1, clicks);

        // A page that the player's own click has opened takes the next click at once.
        Open();
        Click();
        Assert.Equal(2, clicks);
    }

    /// <summary>
    /// Without a gap, removing a row brings the next one under the resting pointer, where the
    /// second half of a double click would remove it too. A click 0.2 seconds after the first is
    /// therefore ignored, and one 0.5 seconds later removes row 1.
    /// </summary>
    [Fact]
    public void A_double_click_on_a_grave_button_does_not_press_the_one_that_takes_its_place()
    {
        using var world = new World();
        var ui = world.Interface;
        var removed = new List<int>();
        var rows = new Column { Gap = 0f };
        rows.Children.Add(Enumerable.Range(0, 7).Select(i =>
        {
            var row = new Button($"{i}") { Name = $"{i}", IgnoresHastyClicks = true };
            row.Clicked = () =>
            {
                removed.Add(i);
                row.Remove();
            };
            return row;
        }));
        var list = new ScrollView { Height = 60f, Children = { rows } };
        ui.Open<TestPage>(p => p.Make = () => list);
        ui.Click("0");
        foreach (var (pause, gone) in ((float, int[])[])[(0.2f, [0]), (0.5f, [0, 1])])
        {
            world.Run(pause);
            ui.PressPointer();
            ui.ReleasePointer();
            Assert.Equal(gone, removed);
        }

        // After scrolling by wheel or by a drag the player has seen the next row, and can click it at once.
        ui.ScrollPointer(new Vector2(0f, -rows.Children[0].Area.Height));
        ui.PressPointer();
        ui.ReleasePointer();
        Assert.Equal([0, 1, 3], removed);
        world.Run(1f);
        ui.PressPointer();
        // Dragging by 0.8 of a row moves the rows along with the pointer, so row 4 stays under it.
        // The drag itself presses nothing, and the click soon after it removes that row.
        ui.MovePointer(ui.Pointer + new Vector2(0f, rows.Children[0].Area.Height * 0.8f));
        ui.ReleasePointer();
        world.Run(0.1f);
        ui.PressPointer();
        ui.ReleasePointer();
        Assert.Equal([0, 1, 3, 4], removed);
    }

    /// <summary>
    /// The pauses add up, so the clicks fall at 0, 0.2, 0.6 and 1.2 seconds. The third comes 0.4
    /// after the one before it and must still delete nothing; the last one answers.
    /// </summary>
    [Fact]
    public void A_double_click_does_not_answer_the_question_that_it_opens()
    {
        using var world = new World();
        var ui = world.Interface;
        int deleted = 0;
        ui.Open<TestPage>(p => p.Make = () => new Button("Delete", () => ui.Ask("Delete it?", "", "Delete", () => deleted++)) { Anchor = Anchor.Fill });
        // This question is laid out and closed again just to learn where "yes" stands. The pointer
        // can then rest on that spot before the tested question opens.
        ui.Ask("", "", "Yes", static () => { });
        ui.Layout();
        var yes = ui.Find("yes")!.Area.Center;
        ui.Close(ui.Top!);
        ui.MovePointer(yes);
        foreach (var (pause, answered) in ((float, int)[])[(0f, 0), (0.2f, 0), (0.4f, 0), (0.6f, 1)])
        {
            world.Run(pause);
            ui.PressPointer();
            ui.ReleasePointer();
            Assert.Equal(answered, deleted);
        }
    }

    /// <summary>
    /// The move is (1180, 10), and the handler adds it to the card's margin, so the card ends at
    /// 1180, on the slot at the right edge of the 1280 wide view. Dropped has to name the slot and
    /// not the card itself, which is also under the pointer.
    /// </summary>
    [Fact]
    public void A_dragged_widget_reports_where_it_was_dropped()
    {
        using var world = new World();
        var ui = world.Interface;
        Widget? target = null;
        var slot = new Panel { Anchor = Anchor.TopRight, Width = 100f, Height = 100f };
        var card = new Panel { Anchor = Anchor.TopLeft, Width = 100f, Height = 100f };
        card.Dragged = by => card.Margin = new Edges(card.Margin.Left + by.X, card.Margin.Top + by.Y, 0f, 0f);
        card.Dropped = on => target = on;
        ui.Open<TestPage>(p => p.Make = () => new Widget { Children = { slot, card } });
        ui.MovePointer(new Vector2(50f, 50f));
        ui.PressPointer();
        ui.MovePointer(new Vector2(1230f, 60f));
        ui.ReleasePointer();
        ui.Layout();
        Assert.Same(slot, target);
        Assert.Equal(1180f, card.Area.X);
    }

    /// <summary>
    /// The toggle was silently set to true, so its click tells false. A click on the middle of the
    /// slider from 0 to 10 gives 5, and "c" has the index 2. The values are compared as objects, so
    /// their types must match as well.
    /// </summary>
    [Fact]
    public void Inputs_report_their_changes_unless_set_silently()
    {
        using var world = new World();
        var ui = world.Interface;
        var told = new List<object>();
        var toggle = new Toggle("on", changed: v => told.Add(v));
        var slider = new Slider(0f, 10f, 0f, v => told.Add(v)) { Step = 1f, Width = 222f };
        var choice = new DropDown(["a", "b", "c"], 0, i => told.Add(i));
        ui.Open<TestPage>(p => p.Make = () => new Column { Children = { toggle, slider, choice } });
        toggle.SetSilently(true);
        slider.SetSilently(3f);
        choice.SetSilently(1);
        Assert.Empty(told);

        ui.Click(toggle);
        ui.Click(slider);
        ui.Click(choice);
        ui.Click("c");
        Assert.Equal([false, 5f, 2], told);
        Assert.Null(ui.Find("options"));
    }

    /// <summary>
    /// While its object is inactive the screen is hidden and not closed, so the same one comes back
    /// on top. Destroying the object takes it off the stack, which is checked after a step.
    /// </summary>
    [Fact]
    public void A_screen_goes_and_hides_with_its_object()
    {
        using var world = new World();
        var home = world.Create("CANVAS");
        var screen = home.Add<TestPage>(p => p.Make = static () => new Label("hello") { Name = "hello" });
        Assert.NotNull(world.Interface.Find("hello"));
        home.ActiveSelf = false;
        Assert.Null(world.Interface.Find("hello"));
        home.ActiveSelf = true;
        Assert.Same(screen, world.Interface.Top);
        home.Destroy();
        world.Step(0.02f);
        Assert.Empty(world.Interface.Screens);
    }

    /// <summary>
    /// A page whose Make throws must not stay on top and keep input from the game. It is destroyed,
    /// its Closed handler still runs, and the notice that tells of it does not count as the top
    /// screen.
    /// </summary>
    [Fact]
    public void A_screen_that_can_not_be_built_says_so_and_leaves_the_game_to_the_player()
    {
        using var world = new World();
        bool isClosed = false;
        var screen = world.Interface.Open<TestPage>(p => (p.Make, p.Closed) = (static () => throw new InvalidOperationException("no layout"), () => isClosed = true));
        world.Step(0.02f);
        world.Interface.Paint();
        Assert.True(isClosed && screen.IsDestroyed);
        Assert.Null(world.Interface.Top);
        Assert.NotNull(world.Interface.Find("notice"));
    }

    /// <summary>
    /// The files stand for three cases: a real picture, a file with the right ending but no picture
    /// in it, which can be chosen but not used, and one with another ending, which is not listed.
    /// Leaving with Escape still calls Done, with null.
    /// </summary>
    [Fact]
    public void The_file_picker_gives_a_readable_picture_or_nothing()
    {
        string folder = Directory.CreateTempSubdirectory("kobura-").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "inner"));
        string good = Path.Combine(folder, "inner", "good.png");
        File.WriteAllBytes(good, PictureFiles.EncodePng(new Picture(4, 3)));
        File.WriteAllText(Path.Combine(folder, "inner", "broken.png"), "no picture");
        File.WriteAllText(Path.Combine(folder, "notes.txt"), "no picture");
        using var world = new World();
        var ui = world.Interface;
        var given = new List<string?>();
        void Open() => ui.Open<PictureDialog>(d => (d.StartFolder, d.Done) = (folder, given.Add));

        Open();
        Assert.Null(ui.Find("notes.txt"));
        ui.Click("inner");
        ui.Click("broken.png");
        Assert.False(ui.Find("use")!.Enabled);
        ui.Click("good.png");
        ui.Click("use");
        Open();
        ui.Press(Key.Escape);
        Assert.Equal([good, null], given);
        Assert.Empty(ui.Screens);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// A click on the middle of the hue bar goes half way round the colours from red, which gives
    /// cyan. The number is typed as one piece and told as one change, and the silent start value is
    /// not told.
    /// </summary>
    [Fact]
    public void A_colour_is_picked_by_field_bar_or_number()
    {
        using var world = new World();
        var told = new List<string>();
        var picker = new ColorPicker { Width = 240f, Changed = c => told.Add(c.ToHex()) };
        world.Interface.Open<TestPage>(p => p.Make = () => picker);
        picker.SetSilently(Color.FromHex("#FF0000"));
        world.Interface.Click("hue");
        Assert.Equal("#00FFFF", picker.Value.ToHex());
        world.Interface.Click("number");
        world.Interface.Press(Key.A, control: true);
        world.Interface.Type("#3366CC");
        Assert.Equal(["#00FFFF", "#3366CC"], told);
    }

    /// <summary>
    /// Builds its rows anew at each scroll, so a focused button does not outlive it. The filler 900
    /// high makes the content taller than the view, as there would otherwise be little to scroll.
    /// </summary>
    private sealed class GrowingList : ScrollView
    {
        public GrowingList() => Fill();

        protected override bool OnScroll(Vector2 by)
        {
            // The base class scrolls first, and its answer is kept, because replacing the rows
            // must not change what is reported.
            bool hasMoved = base.OnScroll(by);
            Fill();
            return hasMoved;
        }

        private void Fill()
        {
            var rows = Enumerable.Range(0, 3).Select(static i => new Button($"{i}", () => { }));
            Children.Set([new Column { Children = { rows, new Widget { MinHeight = 900f } } }]);
        }
    }
}
