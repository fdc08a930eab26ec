/*
 * Lays out the view shown while the game gets ready to start. A panel at the bottom stacks a
 * spinner, the status text, the progress and two buttons that start hidden. Editions with a footer
 * menu also get a title in the top left corner.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Start;

public sealed partial class MainRegistrationCanvas
{
    private readonly Label _status = new("", Roles.Heading) { Name = "status", TextAlign = Align.Center };
    private readonly StartProgress _step = new() { Name = "progress", Visible = EditionHas.FooterMenu };
    private readonly Button _skip = new("Play without the server") { Name = "skip", Visible = false };
    private readonly Button _update = new("How to update", null, Roles.Primary) { Name = "update", Visible = false };

    protected override Widget Build() => new Widget { Children = { Title(), Status() } };

    /// <summary>
    /// Gives null without a footer menu, and Build hands that null to Children as it is. The same
    /// switch decides whether _step starts visible.
    /// </summary>
    private static EditionTitle? Title() => !EditionHas.FooterMenu ? null : new EditionTitle(72f)
    {
        Anchor = Anchor.TopLeft,
        Margin = new Edges(32f, 24f, 0f, 0f),
    };

    private Panel Status() => new()
    {
        Anchor = Anchor.Bottom,
        Margin = new Edges(0f, 0f, 0f, 72f),
        MinWidth = 420f,
        Children =
        {
            new Column
            {
                Across = Align.Center,
                Gap = 16f,
                Children = { new Spinner(), _status, _step, _update, _skip },
            },
        },
    };
}
