/*
 * Plays the action menu through keys, gamepad and clicks, and checks which page or list is open
 * afterwards. The constructor builds a game with controls, HUD and menu for each test, as xUnit
 * creates a new instance every time, and Dispose ends it. Press runs frames around each key, so
 * the menu has reacted before a test looks at it.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests.Actions;

public sealed class ActionMenuTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly ActionMenu _menu;

    public ActionMenuTests()
    {
        Controls.Apply(World.Input, new());
        World.Interface.Open<MapHud>();
        World.Create("ActionMenu").Add<ActionMenu>();
        _menu = ActionMenu.Instance;
        World.Run(0.1f);
    }

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Keys_and_clicks_lead_through_the_pages_and_back()
    {
        Press(Key.Digit2);
        Assert.Equal("MORE", _menu.Page.Word);
        Assert.True(World.Interface.Click("V3"));
        Assert.Equal("GROW", _menu.Page.Word);
        Press(Key.R);
        Assert.Equal(ActionMenu.UsualPage, _menu.Page.Word);
    }

    [Fact]
    public void The_gamepad_belongs_to_the_menu_while_its_trigger_is_held_and_to_an_open_list()
    {
        World.Input.Press(Key.PadLeftTrigger);
        World.Run(0.05f);
        Press(Key.PadSouth);
        Assert.Equal("POSE", _menu.Page.Word);
        Press(Key.PadUp);
        Assert.True(_menu.IsListOpen);
        // With the trigger released, the open list alone still claims the gamepad, so PadEast
        // closes it. The next PadEast finds neither trigger nor list and makes the player crawl.
        World.Input.Release(Key.PadLeftTrigger);
        World.Run(0.05f);
        Press(Key.PadEast);
        Assert.False(_menu.IsListOpen);
        World.Input.Press(Key.PadEast);
        Assert.True(World.Input.IsDown("Crawl"));
    }

    [Fact]
    public void A_button_closes_its_own_list_and_takes_the_place_of_any_other()
    {
        ActionRow inner = new("Inner", static () => { }), outer = new("Outer", static () => { }) { Rows = () => [inner] }, other = new("Other", static () => { });
        _menu.ToggleList("One", () => [outer]);
        // Using a row that has Rows opens those in the same list. The button "Two" must then
        // replace even this inner list, and only its second use closes it.
        _menu.Bar.List.Entries[0].Use();
        Assert.Equal([inner], _menu.Bar.List.Entries);
        _menu.ToggleList("Two", () => [other]);
        Assert.Equal([other], _menu.Bar.List.Entries);
        _menu.ToggleList("Two", () => [other]);
        Assert.False(_menu.IsListOpen);
    }

    [Fact]
    public void Every_way_through_the_menu_leads_to_something_to_do()
    {
        var seen = new HashSet<string>();
        // FLY has no button leading to it in the walk below, yet the list opened with Q may name
        // it.
        string[] reachedByActing = ["FLY"];
        var open = new Queue<string>([ActionMenu.UsualPage]);
        while (open.TryDequeue(out string? page))
        {
            if (!seen.Add(page))
            {
                continue;
            }

            foreach (string button in ActionMenu.PageButtons)
            {
                // Enters the page anew for every button, because following the previous one has
                // moved the menu elsewhere.
                _menu.Enter(page);
                if (_menu.WayOf(button) is { } go)
                {
                    go();
                    // V2 doesn't count as something to do, so a page offering an action only there
                    // would fail.
                    Assert.Contains(ActionMenu.PageButtons, b => b != "V2" && _menu.ActionOf(b) is not null);
                    open.Enqueue(_menu.Page.Key);
                }
            }
        }

        // Guards against a walk that ends early and so proves nothing.
        Assert.True(seen.Count > 5);
        Press(Key.Q);
        Assert.NotEmpty(_menu.Bar.List.Entries);
        Assert.All(_menu.Bar.List.Entries, e => Assert.Contains(seen.Concat(reachedByActing), key => ActionPage.Of(key)!.Title == e.Text));
        Press(Key.Q);
        Assert.False(_menu.IsListOpen);
    }

    [Fact]
    public void Every_button_with_a_mark_exists()
    {
        Assert.All(MenuMarks.Buttons, static b =>
        {
            // A mark is a page key, one separating character and a two-character button such as
            // V3. A missing page or text becomes "" and fails.
            Assert.NotEqual("", ActionPage.Of(b[..^3])?[b[^2..]].Text ?? "");
        });
    }

    private void Press(Key key)
    {
        // The first run lets a frame see the key down, the second lets one see it released, so the
        // same key can be pressed again.
        World.Input.Press(key);
        World.Run(0.05f);
        World.Input.Release(key);
        World.Run(0.05f);
    }
}
