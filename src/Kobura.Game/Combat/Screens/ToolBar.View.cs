/*
 * Builds a hidden panel at the left edge around an empty row, which is kept in a field to be
 * filled later.
 */
using Kobura.Engine;

namespace Kobura.Game.Combat;

public sealed partial class ToolBar
{
    private readonly Row _tools = new() { Gap = 6f };
    private readonly Panel _panel = new() { Name = "tools", Role = Roles.Hud, Anchor = Anchor.Left, Margin = new Edges(16f, 0f, 0f, 0f), Padding = 6f, Visible = false };

    protected override Widget Build()
    {
        _panel.Children.Add(_tools);
        return new Widget { Children = { _panel } };
    }
}
