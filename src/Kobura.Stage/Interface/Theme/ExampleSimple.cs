using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// An example of a small screen, which asks for a name and greets. Behaviour is here, the layout in `Screens`. Open it with
/// <c>World.Interface.Open&lt;ExampleSimple&gt;()</c>.
/// </summary>
[Screen("example-simple")]
public sealed partial class ExampleSimple : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnBuilt()
    {
        _name.Changed = text => _go.Enabled = text.Trim().Length > 0;
        _name.Entered = _ => Greet();
        _go.Clicked = Greet;
    }

    private void Greet()
    {
        if (_go.Enabled)
        {
            Interface.Notice($"Welcome, {_name.Text.Trim()}!", Roles.Success);
            Close();
        }
    }
}
