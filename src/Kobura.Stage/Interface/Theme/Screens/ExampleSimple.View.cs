/*
 * Lays out a small dialog that asks for a name of at most 20 letters; "Go in" starts disabled and
 * without a click action, while "Not now" closes the screen.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class ExampleSimple
{
    private readonly TextField _name = new("Your name") { Name = "name", MostLetters = 20 };
    private readonly Button _go = new("Go in", null, Roles.Primary) { Name = "go", Enabled = false };

    protected override Widget Build() => new Frame("New here?", Close)
    {
        Width = 440f,
        Body = { Children = { new Column { Gap = 12f, Children = { new Label("Tell the others what to call you. You can change it later."), _name } } } },
        ButtonRow = { Children = { new Button("Not now", Close), _go } },
    };
}
