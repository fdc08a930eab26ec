/*
 * Checks how the editions VW and QEV start and how the footer handles its side panels. At most one
 * panel is open: another footer button replaces it, and the same button closes it. Press requires
 * that the click was accepted and then runs the world briefly, so that the change is complete
 * before the next step.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class FooterMenuTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    private UserInterface Screens => _game.World.Interface;

    [Theory]
    [InlineData(AllStaticMemberVariable.GAME_SET.VW)]
    [InlineData(AllStaticMemberVariable.GAME_SET.QEV)]
    public void Other_editions_begin_with_the_footer(AllStaticMemberVariable.GAME_SET edition)
    {
        // The terms are agreed to beforehand, so the start can reach the footer without an answer
        // from the player.
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        _game.Web.Replies["getBasicInformationV3"] = """{"userName":"Mika"}""";
        EditionStart.Begin(_game.World, edition);
        Assert.True(_game.World.RunUntil(() => Screens.Screen<MimzuFooterNavigationManager>() is not null, 30f, 0.05f));
        Assert.Equal(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN(), _game.World.ActiveScene.Name);
    }

    [Fact]
    public void Only_one_panel_is_open_and_it_comes_back_with_its_tab()
    {
        Screens.Open<MimzuFooterNavigationManager>();
        Press("Settings");
        Press("tab-privacy");
        Press("Play");
        Assert.IsType<JourneyMenu>(Assert.Single(Screens.Screens.OfType<SideMenu>()));
        Press("Settings");
        // Settings was left on its privacy tab, so it returns as MyPrivacy and not on its first
        // tab.
        Assert.IsType<MyPrivacy>(Screens.Screen<SideMenu>());
        Press("Settings");
        Assert.Null(Screens.Screen<SideMenu>());
        Assert.False(Screens.Find<Button>("Settings")!.Selected);
    }

    private void Press(string name)
    {
        Assert.True(Screens.Click(name));
        _game.World.Run(0.1f);
    }
}
