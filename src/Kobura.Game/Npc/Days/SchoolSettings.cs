/*
 * Shows the school settings in a side menu. OnBuilt fills the scroll view with a tab tied to one
 * SettingsKeeper; OnFrame advances that keeper by the world's real time, and OnHidden lets it
 * write. OnBuilt must therefore run before the other two.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

[Screen("school-settings")]
[MenuDoor("A day at school", "school", "Who is there, and what they do")]
public sealed class SchoolSettings : SideMenu
{
    private readonly ScrollView _page = new() { Grow = 1f };
    private SettingsKeeper _keeper = null!;

    protected override string Title => "A day at school";

    protected override string Icon => "school";

    protected override Widget Content() => _page;

    protected override void OnBuilt()
    {
        _keeper = new SettingsKeeper(World);
        _page.Children.Add(SettingsPage.Create(new SettingsTab(Title, Icon, static () => new SchoolPage()), _keeper, this));
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _keeper.Advance(World.Time.RealDelta);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        _keeper.Write();
    }
}
