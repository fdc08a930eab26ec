using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

public sealed partial class PauseMenu
{
    protected override Widget Build()
    {
        var rows = new Column { Gap = 12f, Children = { new Button("Continue", Close, Roles.Primary, "play") { Name = "continue" } } };
        var made = Doors.All<PauseRow>().Select(r => r.Make(this)).ToArray();

        // Many ways stand closer, or the menu would be higher than the lowest window.
        bool isWide = made.OfType<Button>().Count() > 6;
        var ways = new Grid { Columns = isWide ? 3 : 2, Gap = 12f };
        ways.Children.Add(made.OfType<Button>());
        rows.Children.Add(made.Where(static w => w is not Button));
        rows.Children.Add(
        [
            ways,
            new Button("Settings", ShowSettings, icon: "settings") { Name = "settings" },
            new Button("Leave this place", Leave, icon: "exit") { Name = "leave" },
            new Label("Version " + WebApi.Version, Roles.Caption) { TextAlign = Align.Center },
        ]);
        return new Frame("Pause", Close) { Width = isWide ? 600f : 460f, Body = { Children = { rows } } };
    }
}
