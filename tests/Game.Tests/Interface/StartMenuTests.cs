/*
 * Checks the start menu and the panels beside it: moving through them by mouse and keys, the
 * question on quitting, the place of notices and the change of language. The tests open SelIntro
 * or another menu in the fixture's interface, send clicks and keys, and read which screen or
 * widget is open or has the focus. Panels are SideMenu screens, and Escape leads back through them
 * one at a time.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class StartMenuTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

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

        screens.Find("Quit")!.Focus();
        screens.Press(Key.Tab);
        // Tab from "Quit" has to stay within the open panel and not run on into the menu behind
        // it.
        Assert.IsType<MoreMenu>(screens.Focused!.Screen);

        // A second click on the same entry closes its panel. With no panel left, Escape asks
        // whether to quit.
        Assert.True(screens.Click("More"));
        Assert.Null(screens.Screen<SideMenu>());
        screens.Press(Key.Escape);
        Assert.NotNull(screens.Screen<QuestionDialog>());
    }

    [Fact]
    public void A_player_who_quits_is_told_if_the_disk_could_not_store_the_game()
    {
        // Finishes earlier writing first, so that only the next save meets the obstacle.
        SaveGame.Instance.Flush();
        // A directory with the name of the file to be written makes the next save fail.
        Directory.CreateDirectory(_game.Storage.FullPath("SaveGameQuessaQZ.json.new"));
        SaveGame.Instance.autoSaveReturn();
        SaveGame.Instance.Flush();
        _game.World.Interface.Open<SelIntro>();
        _game.World.Interface.Press(Key.Escape);
        Assert.StartsWith("This machine can't store", _game.World.Interface.Screen<QuestionDialog>()!.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void Keys_go_into_a_panel_and_back_to_the_entry_that_opened_it()
    {
        var screens = _game.World.Interface;
        screens.Open<SelIntro>();
        // Ends only once Tab has brought the focus to "More", so that entry must be within reach
        // of the keys.
        while (screens.Focused?.Name != "More")
        {
            screens.Press(Key.Tab);
        }

        screens.Press(Key.Enter);
        screens.Press(Key.Down);
        // Remembered because the first Escape must return to this entry, and the second to "More"
        // in the start menu.
        string entry = screens.Focused!.Name;
        screens.Press(Key.Enter);
        Assert.IsNotType<MoreMenu>(screens.Focused!.Screen);
        Assert.IsAssignableFrom<SideMenu>(screens.Focused!.Screen);
        screens.Press(Key.Escape);
        Assert.Equal(entry, screens.Focused!.Name);
        screens.Press(Key.Escape);
        Assert.Equal("More", screens.Focused!.Name);
    }

    [Theory]
    [InlineData("start-menu", "")]
    [InlineData("start-menu", "settings")]
    [InlineData("footer-menu", "bag")]
    public void Notices_leave_the_name_of_the_game_free(string menu, string panel)
    {
        var screens = _game.World.Interface;
        var logo = ((Screen)screens.Open(menu)!).Root.Find<Logo>()!;
        // An empty panel name means that the menu stands alone.
        if (panel.Length > 0)
        {
            screens.Open(panel);
        }

        screens.Notice("This is a notice with many words, which takes as much room as a notice may take in a window");
        screens.Layout();
        Assert.DoesNotContain(screens.NoticeAreas, n => n.Touches(logo.Area));
    }

    [Fact]
    public void Another_language_shows_at_once_and_stays()
    {
        var screens = _game.World.Interface;
        screens.Open<SelIntro>();
        var play = screens.Find("Play")!;
        screens.Open<LanguageMenu>();
        screens.Click("Español");
        Assert.Equal("Jugar", screens.Language!("Play"));
        // The same widget is still there, so the change translates the open screen without
        // building it anew.
        Assert.Same(play, screens.Find("Play"));
        Assert.Equal("localization_es", SaveGame.Instance.newJSON.jsonConfig.LOCALIZATION);

        // The first screen of the next start needs the language before a save game is read.
        TranslationManager.Instance.Object.Destroy();
        // Lets the destruction take effect. The manager asked for next must then find the language
        // by itself.
        _game.World.Step(0.02f);
        Assert.Equal("localization_es", TranslationManager.Instance.Language);
        screens.Click("English");
        // English needs no translation, so the interface has no translating function at all.
        Assert.Null(screens.Language);
    }
}
