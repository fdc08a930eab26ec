using Kobura.Engine;
using Kobura.Game.Interface;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class StartMenuTests : IDisposable
{
    private readonly GameFixture _game = new(new Catalogue(typeof(SelIntro).Assembly));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Side_menus_leave_the_start_menu_at_hand_and_Escape_goes_back_step_by_step()
    {
        var screens = _game.World.Interface;
        screens.Open<SelIntro>();
        screens.Click("More");
        Assert.True(screens.Click("News and tips"));
        Assert.IsType<PatchNotesManager>(screens.Screen<SideMenu>());

        screens.Press(Key.Escape);
        Assert.IsType<MoreMenu>(screens.Screen<SideMenu>());

        // Keys go through both: after the menu's last entry comes the panel.
        screens.Find("Quit")!.Focus();
        screens.Press(Key.Tab);
        Assert.IsType<MoreMenu>(screens.Focused!.Screen);

        Assert.True(screens.Click("More"));
        Assert.Null(screens.Screen<SideMenu>());
        screens.Press(Key.Escape);
        Assert.NotNull(screens.Screen<QuestionDialog>());
    }
}
