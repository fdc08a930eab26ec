/*
 * Runs the settings menu: OnBuilt makes one SettingsKeeper, and ShowPage hands it to the page of
 * the chosen tab. Pages are not kept; each change of tab clears the area and builds a new one from
 * the present values. The keeper is advanced in each frame and told to write when the menu is
 * hidden.
 */
using Kobura.Engine;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>All settings, in the start menu and in maps. The game stays in view beside them and changes at once.</summary>
[Screen("settings")]
[MenuDoor("Settings", "settings", Order = 50, IsFirst = true)]
public sealed partial class Settings : SideMenu
{
    /// <summary>
    /// Null until OnBuilt has run; ShowPage, OnFrame and OnHidden all need it.
    /// </summary>
    private SettingsKeeper _keeper = null!;

    protected override string Title => "Settings";

    protected override string Icon => "settings";

    protected override void OnBuilt()
    {
        _keeper = new SettingsKeeper(World);
        _tabs.Changed = _ =>
        {
            AudioManagerArchive.Instance.playAudioClick();
            ShowPage();
            _page.ScrollToTop();
        };
        // The first page is shown by hand, without the click that a change of tab plays.
        ShowPage();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // The keeper gets the real time that has passed, not the seconds handed to this method.
        _keeper.Advance(World.Time.RealDelta);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        _keeper.Write();
    }

    private void ShowPage()
    {
        _page.Children.Clear();
        // The numbers are positions in Pages. Index 0 has no case of its own and falls to the
        // picture page, as would any index not listed.
        _page.Children.Add(_tabs.Index switch
        {
            1 => new SoundPage(_keeper),
            2 => new ControlsPage(_keeper, this),
            3 => new GamePage(_keeper, this, Reset, RestartStory),
            4 => new LanguageList(),
            _ => new PicturePage(_keeper),
        });
    }

    private void RestartStory()
    {
        AudioManagerArchive.Instance.playAudioClick();
        // Nothing is deleted until the player confirms; the action runs only from the dialog.
        Interface.Ask("Begin the story anew?", "Quests, what you know and your reputation go back to the first day. Your looks and things stay.", "Begin anew", () =>
        {
            SaveGame.Instance.deleteStoryModeProgress();
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice("The story begins anew", Roles.Success);
        }, destroys: true);
    }

    private void Reset()
    {
        AudioManagerArchive.Instance.playAudioClick();
        Interface.Ask("Reset all settings?", "Everything that you have set goes back to how it was at first. Your progress and your things stay.", "Reset", () =>
        {
            _keeper.Reset();
            // The controls took their values when the page was built, so it is built again to show
            // the reset ones.
            ShowPage();
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice("All settings are back at the start", Roles.Success);
        }, destroys: true);
    }
}
