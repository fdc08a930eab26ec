/*
 * Arranges the wheel screen from top to bottom: the counts, the wheel, the result, the spin button
 * and the switch for repeated spins. The other half of the class fills and enables these widgets
 * as replies arrive.
 */
using Kobura.Engine;

namespace Kobura.Game.Accounts;

public sealed partial class WheelOfFortune
{
    private readonly FortuneWheel _wheel = new() { Name = "wheel", Height = 396f };
    private readonly Label _spins = new() { Name = "spins", Bold = true, Grow = 1f };
    private readonly Label _unlocked = new() { Name = "unlocked", Bold = true };
    private readonly Label _result = new("", Roles.Heading) { Name = "result", TextAlign = Align.Center, MinHeight = 28f };
    private readonly Button _spin = new("Spin", null, Roles.Primary, "refresh") { Name = "spin" };
    private readonly Toggle _keep = new("Keep spinning") { Name = "keep-spinning", Anchor = Anchor.Center };
    private readonly Widget _state = new();
    private readonly Column _content = new() { Gap = 12f };

    protected override Widget Content()
    {
        _content.Children.Add(new Row { Children = { _spins, _unlocked } });
        _content.Children.Add(_wheel);
        _content.Children.Add(_result);
        _content.Children.Add(_spin);
        _content.Children.Add(new Widget { Children = { _keep } });
        // The state widget stays outside _content, so the spinner or failure message can show
        // while the wheel and its controls are hidden.
        return new Widget { Children = { _content, _state } };
    }
}
