/*
 * Builds the panel at the bottom with a spinner, a status text and two buttons. The buttons start
 * hidden: OfferToSkip shows them after a wait, and Take does so at once if the game must be
 * updated.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Accounts;

public sealed partial class QevCanvasStepZero
{
    private readonly Label _status = new("Just a moment - your data is being loaded ... ", Roles.Heading) { Name = "status", TextAlign = Align.Center };

    private readonly Spinner _spinner = new();
    private readonly Row _ways = new() { Gap = 10f, Visible = false };

    protected override Widget Build()
    {
        _ways.Children.Add(new Button("Play without the server", GoOnAlone, Roles.Primary) { Name = "skip" });
        _ways.Children.Add(new Button("Quit", GameState.Quit) { Name = "quit" });
        return Status();
    }

    private Panel Status() => new Panel
    {
        Anchor = Anchor.Bottom,
        Margin = new Edges(0f, 0f, 0f, 72f),
        MinWidth = 420f,
        Children = { new Column { Across = Align.Center, Gap = 16f, Children = { _spinner, _status, _ways } } },
    };
}
