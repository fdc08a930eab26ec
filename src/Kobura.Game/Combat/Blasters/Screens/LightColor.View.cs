/*
 * Lays out the dialog for the light's colour; the picker and the keep button are fields, so the
 * class can reach them after Build.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

public sealed partial class LightColor
{
    private readonly ColorPicker _picker = new() { Name = "light" };
    private readonly Button _keep = new("Keep", null, Roles.Primary) { Name = "keep-light" };

    protected override Widget Build() => new Frame("Colour of the light", Close)
    {
        Width = 420f,
        Body = { Children = { _picker } },
        ButtonRow = { Children = { new Button("Not now", Close), _keep } },
    };
}
