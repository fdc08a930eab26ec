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
        var ways = new Grid { Columns = 2, Gap = 12f };
        ways.Children.Add(made.OfType<Button>());
        rows.Children.Add(made.Where(static w => w is not Button));
        rows.Children.Add(ways);

        // However much the game offers here, the way out stays in sight.
        return new Frame("Pause", Close)
        {
            Width = PanelWidth,
            Body =
            {
                Children =
                {
                    new Column
                    {
                        Gap = 12f,
                        Children =
                        {
                            new ScrollView { Grow = 1f, Children = { rows } },
                            new Button("Settings", ShowSettings, icon: "settings") { Name = "settings" },
                            new Button("Leave this place", Leave, icon: "exit") { Name = "leave" },
                            new Label("Version " + WebApi.Version, Roles.Caption) { TextAlign = Align.Center },
                        },
                    },
                },
            },
        };
    }
}
