using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

public sealed partial class PauseMenu
{
    protected override Widget Build()
    {
        var rows = new Column { Gap = 12f, Children = { new Button("Continue", Close, Roles.Primary, "play") { Name = "continue" } } };
        rows.Children.Add(Doors.All<PauseRow>().Select(r => r.Make(this)));
        rows.Children.Add(
        [
            new Button("Settings", ShowSettings, icon: "settings") { Name = "settings" },
            new Button("Leave this place", Leave, icon: "exit") { Name = "leave" },
            new Label("Version " + WebApi.Version, Roles.Caption) { TextAlign = Align.Center },
        ]);
        return new Frame("Pause", Close) { Width = 420f, Body = { Children = { rows } } };
    }
}
