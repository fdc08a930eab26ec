using Kobura.Engine;

namespace Kobura.Game.Accounts;

public sealed partial class QevCanvasStepZero
{
    private readonly Label _status = new("Just a moment - your data is being loaded ... ", Roles.Heading) { Name = "status", TextAlign = Align.Center };

    protected override Widget Build() => new Panel
    {
        Anchor = Anchor.Bottom,
        Margin = new Edges(0f, 0f, 0f, 72f),
        MinWidth = 420f,
        Children = { new Column { Across = Align.Center, Gap = 16f, Children = { new Spinner(), _status } } },
    };
}
