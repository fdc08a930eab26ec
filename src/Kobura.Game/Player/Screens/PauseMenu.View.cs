using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

public sealed partial class PauseMenu
{
    protected override Widget Build() => new Frame("Pause", Close)
    {
        Width = 360f,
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
                        new Button("Leave this place", Leave, icon: "exit") { Name = "leave" },
                    },
                },
            },
        },
    };
}
