/*
 * Lays out the loading view: a picture that fills the screen and, near its lower edge, a panel
 * with a title, a tip and a progress row. The title starts hidden and empty, while the tip is
 * picked once, when Build runs.
 */
using Kobura.Engine;

namespace Kobura.Game.Start;

public sealed partial class LoadingSceneActual
{
    private readonly ProgressBar _bar = new() { Grow = 1f };
    /// <summary>
    /// The fixed width keeps the growing bar beside it from changing its length as the number gains
    /// digits.
    /// </summary>
    private readonly Label _percent = new("", Roles.Caption) { Width = 44f, TextAlign = Align.End };

    private readonly Label _title = new("", Roles.Heading) { Name = "target", TextAlign = Align.Center, Visible = false };
    private readonly Image _picture = new() { Anchor = Anchor.Fill, Fit = Fit.Cover };

    protected override Widget Build() => new Widget { Children = { _picture, Progress() } };

    private Panel Progress() => new()
    {
        Anchor = Anchor.Bottom,
        Margin = new Edges(0f, 0f, 0f, 72f),
        Width = 520f,
        Children =
        {
            new Column
            {
                Gap = 14f,
                Children =
                {
                    _title,
                    new Label(Tips.Next()) { TextAlign = Align.Center },
                    new Row { Gap = 14f, Children = { _bar, _percent } },
                },
            },
        },
    };
}
