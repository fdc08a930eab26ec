/*
 * Builds the mission card at the top right: a row with flag, title and time, then the instructions
 * and the creep count. The labels start empty; OnShown and OnFrame fill them.
 */
using Kobura.Engine;

namespace Kobura.Game.Npc;

public sealed partial class MissionPlay
{
    private readonly Label _title = new("") { Bold = true, Grow = 1f, Wrap = false };
    private readonly Label _tells = new("") { TextSize = 14f };
    private readonly Label _count = new("") { Name = "creeps", Bold = true, TextSize = 15f, Grow = 1f };
    private readonly Label _time = new("") { Verbatim = true, Bold = true, Wrap = false };

    /// <summary>
    /// Kept as a field because CoveredArea reports where the card lies on the screen.
    /// </summary>
    private readonly Panel _card = new() { Role = Roles.Hud, Anchor = Anchor.TopRight, Margin = new Edges(0f, 78f, 16f, 0f), Width = 320f, Padding = new Edges(14f, 10f) };

    protected override Widget Build()
    {
        _card.Children.Add(new Column
        {
            Gap = 3f,
            Children = { new Row { Gap = 8f, Across = Align.Center, Children = { new Icon("flag", 18f), _title, _time } }, _tells, _count },
        });
        return new Widget { Children = { _card } };
    }
}
