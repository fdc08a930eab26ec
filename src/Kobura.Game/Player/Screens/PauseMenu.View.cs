/*
 * Builds the pause menu from its own buttons and from the widgets that the PauseRow entries make.
 * Continue and the entries go into the scrolling part, while Settings and Leave stand in the foot
 * outside it, so they stay in view however many entries there are.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

public sealed partial class PauseMenu
{
    private readonly ScrollView _rows = new() { Grow = 1f };

    private readonly Column _foot = new() { Gap = 12f };

    protected override Widget Build()
    {
        var rows = new Column { Gap = 12f, Children = { new Button("Continue", Close, Roles.Primary, "play") { Name = "continue" } } };
        // The array makes each widget once. It is read twice below, and a lazy query would call
        // Make again for the second reading.
        var made = Doors.All<PauseRow>().Select(r => r.Make(this)).ToArray();
        var ways = new Grid { Columns = 2, Gap = 12f };
        // Buttons share a grid of two columns below the other widgets: button, slider, button
        // becomes the slider, then both buttons side by side.
        ways.Children.Add(made.OfType<Button>());
        rows.Children.Add(made.Where(static w => w is not Button));
        rows.Children.Add(ways);
        _rows.Children.Add(rows);
        _foot.Children.Add(new Button("Settings", ShowSettings, icon: "settings") { Name = "settings" });
        _foot.Children.Add(new Button("Leave this place", Leave, icon: "exit") { Name = "leave" });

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
                            _rows,
                            _foot,
                            new Label("Version " + WebApi.Version, Roles.Caption) { TextAlign = Align.Center },
                        },
                    },
                },
            },
        };
    }
}
