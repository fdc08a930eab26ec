/*
 * Builds a panel with one tip above a progress bar. The tip is drawn during the build, so it stays
 * the same while the player waits.
 */
using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Stage.Interface;

namespace Kobura.Game.Accounts;

public sealed partial class AdvertPanel
{
    private readonly ProgressBar _progress = new();

    protected override Widget Build() => new Frame("Did you know?", Close, "star")
    {
        Width = 480f,
        Body =
        {
            Children =
            {
                new Column { Gap = 20f, Children = { new Label(Tips.Next()) { TextSize = 18f }, _progress, new Label("Read on until the bar is full", Roles.Caption) } },
            },
        },
    };
}
