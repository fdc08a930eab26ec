/*
 * Gives the settings pages their rows and the way they are built. Create makes a page, hands it
 * its tab name, keeper and menu, and only then fills it. Refill can run again at any later time:
 * it clears the page, calls Fill of the derived class and adds the rows that are listed for the
 * same tab. Controls get their value when built and report changes through the given action.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public abstract class SettingsPage : Column
{
    private string _tabName = "";

    protected SettingsPage() => Gap = 6f;

    /// <summary>
    /// Still null while the constructor runs, so derived pages may use it from Fill on but not in
    /// their constructors.
    /// </summary>
    public SettingsKeeper Keeper { get; private set; } = null!;

    protected SideMenu Menu { get; private set; } = null!;

    public static SettingsPage Create(SettingsTab tab, SettingsKeeper keeper, SideMenu menu)
    {
        var page = tab.Make();
        (page._tabName, page.Keeper, page.Menu) = (tab.Name, keeper, menu);
        page.Refill();
        return page;
    }

    protected void Refill()
    {
        Children.Clear();
        Fill();
        // The name of the tab is the only link, so rows under a name that no tab has don't appear.
        foreach (var rows in Doors.All<SettingsRows>().Where(r => r.TabName == _tabName))
        {
            rows.Add(this);
        }
    }

    protected abstract void Fill();

    /// <summary>
    /// The space above sets a heading off from the rows before it; the first one on a page needs
    /// none.
    /// </summary>
    public void AddHeading(string text) =>
        Children.Add(new Label(text, Roles.Heading) { Margin = new Edges(0f, Children.Count > 0 ? 18f : 0f, 0f, 0f) });

    public void AddSwitch(string name, bool on, Action<bool> changed, string caption = "") =>
        Children.Add(new SettingRow(name, new Toggle("", on, value => changed(value))
        { Name = name }, caption));

    public void AddSlider(string name, (float Least, float Most, float Step) range, float value, Func<float, string> say, Action<float> changed, string caption = "")
    {
        var said = new Label(say(value), Roles.Caption) { Width = 48f, TextAlign = Align.End, Wrap = false };
        // The label beside the slider doesn't follow it by itself, so its text is set here before
        // the change is passed on.
        var slider = new Slider(range.Least, range.Most, value, v =>
        {
            said.Text = say(v);
            changed(v);
        })
        { Name = name, Step = range.Step, Width = 150f };
        Children.Add(new SettingRow(name, new Row { Gap = 6f, Children = { slider, said } }, caption));
    }

    public void AddChoice(string name, IReadOnlyList<string> options, int index, Action<int> changed, string caption = "") =>
        Children.Add(new SettingRow(name, new DropDown(options, index, value => changed(value))
        { Name = name, Width = 180f }, caption));

    public void AddDoor(MenuDoor door) =>
        Children.Add(new ListRow(door.Icon, door.Title, door.Caption, () => SideMenu.Open(Keeper.World, door, Menu), new Icon("forward", 18f)) { MinHeight = 60f });

    /// <summary>
    /// Turns a part into whole percent: 0.35 gives 35 % and 2 gives 200 %.
    /// </summary>
    public static string Percent(float part) => $"{MathF.Round(part * 100f)} %";
}
