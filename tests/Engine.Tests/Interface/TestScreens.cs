/*
 * Opens as a screen of the kind and with the widget a test sets, by default an empty page.
 */
using Kobura.Engine;

namespace Kobura.EngineTests.Interface;

internal sealed class TestPage : Screen
{
    public Func<Widget> Make { get; set; } = static () => new Widget();

    public ScreenKind GivenKind { get; set; } = ScreenKind.Page;

    public override ScreenKind Kind => GivenKind;

    protected override Widget Build() => Make();
}
