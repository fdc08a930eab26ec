/*
 * Runs the settings menu. OnBuilt makes one keeper for the whole menu and shows the first page;
 * each change of tab then replaces the page with a new one that gets the same keeper. Each frame
 * moves the keeper's delay on.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

[Screen("settings")]
[MenuDoor("Settings", "settings", Order = 50, IsInStartMenu = true)]
public sealed partial class Settings : SideMenu
{
    private SettingsKeeper _keeper = null!;

    protected override string Title => "Settings";

    protected override string Icon => "settings";

    protected override void OnBuilt()
    {
        // Has to come before ShowPage, which hands the keeper to the page.
        _keeper = new SettingsKeeper(World);
        _tabs.Changed = _ =>
        {
            ShowPage();
            _page.ScrollToTop();
        };
        ShowPage();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _keeper.Advance(World.Time.RealDelta);

        // The key F11 switches full screen too.
        _page.Find<Toggle>(PicturePage.FullScreenName)?.SetSilently(World.Get<Graphics>().IsFullScreen);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        // Stores what is still waiting, as the delay no longer counts down once the menu's frames
        // stop.
        _keeper.Write();
    }

    private void ShowPage()
    {
        _page.Children.Clear();
        _page.Children.Add(SettingsPage.Create(Pages[_tabs.Index], _keeper, this));
    }
}
