/*
 * Lays out one thing as a row: the name button above a small caption, in a column that grows to
 * push the second button to the end.
 */
using Kobura.Engine;

namespace Kobura.Game.Builder;

public sealed class ThingRow : Row
{
    public ThingRow(Button name, string below, Button more)
    {
        (Gap, Across) = (2f, Align.Center);
        (name.TextAlign, name.Padding, more.Padding) = (Align.Start, new Edges(8f, 2f), 6f);
        var caption = new Label(below, Roles.Caption) { Verbatim = true, TextSize = 12f, LeastTextScale = 0.8f, Margin = new Edges(8f, 0f) };
        Children.Add(new Column { Grow = 1f, Gap = 0f, Children = { name, caption } });
        Children.Add(more);
    }
}
