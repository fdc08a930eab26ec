/*
 * Lays out the loading screen as a centred column: title, a tip, the bar and the percentage.
 */
using Kobura.Engine;

namespace Kobura.Game.Interface;

public sealed partial class LoadingSceneActual
{
    private readonly ProgressBar _bar = new() { Width = 420f };
    private readonly Label _percent = new("", Roles.Caption);

    /// <summary>
    /// The tip is drawn once per build, so it stays the same while loading goes on.
    /// </summary>
    protected override Widget Build() => new Column
    {
        Anchor = Anchor.Center,
        Across = Align.Center,
        Gap = 18f,
        Children =
        {
            new Label("Kobura", Roles.Display),
            new Label(Tips.Next(), Roles.Text) { Width = 460f, TextAlign = Align.Center },
            _bar,
            _percent,
        },
    };
}
