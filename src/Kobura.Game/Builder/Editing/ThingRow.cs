using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>A row in a list of what was built: a name to choose it by, how it sits, and what else can be done with it.</summary>
public sealed class ThingRow : Row
{
    /// <param name="name">Chooses it.</param>
    /// <param name="below">What players read of it besides.</param>
    /// <param name="more">Stands at the end.</param>
    public ThingRow(Button name, string below, Button more)
    {
        (Gap, Across) = (2f, Align.Center);
        (name.TextAlign, name.Padding, more.Padding) = (Align.Start, new Edges(8f, 2f), 6f);
        var caption = new Label(below, Roles.Caption) { Verbatim = true, TextSize = 12f, Smallest = 0.8f, Margin = new Edges(8f, 0f) };
        Children.Add(new Column { Grow = 1f, Gap = 0f, Children = { name, caption } });
        Children.Add(more);
    }
}
