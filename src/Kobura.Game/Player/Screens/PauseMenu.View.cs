using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places;

namespace Kobura.Game.Player;

public sealed partial class PauseMenu
{
    protected override Widget Build() => new Frame("Pause", Close)
    {
        Width = 420f,
        Body =
        {
            Children =
            {
                new Column
                {
                    Gap = 12f,
                    Children =
                    {
                        new Button("Continue", Close, Roles.Primary, "play") { Name = "continue" },
                        new Toggle("The day passes", SchoolClock.Instance.Passes, static on => SchoolClock.Instance.Passes = on) { Name = "day-passes" },
                        new Row
                        {
                            Gap = 8f,
                            Children =
                            {
                                Hour("Morning", SchoolClock.Morning),
                                Hour("Evening", SchoolClock.Evening),
                                Hour("Night", SchoolClock.Night),
                            },
                        },
                        new WeatherChoice(),
                        new Button("Settings", ShowSettings, icon: "settings") { Name = "settings" },
                        new Button("Leave this place", Leave, icon: "exit") { Name = "leave" },
                        new Label("Version " + WebApi.Version, Roles.Caption) { TextAlign = Align.Center },
                    },
                },
            },
        },
    };

    private static Button Hour(string name, float hour) => new(name, () => SetHour(hour)) { Name = name, Grow = 1f };
}
