/*
 * Builds a hidden panel at the right edge of the screen: a caption with the average beside it, and
 * below them one row for each of the RangeLog.KeptShots shots. The labels are made once, as
 * fields, and Build only hangs them into the tree, so their texts can change later without
 * building rows again.
 */
using System.Globalization;
using Kobura.Engine;

namespace Kobura.Game.Combat;

public sealed partial class LastHitsBoard
{
    private readonly (Label Name, Label Distance)[] _rows = [.. Enumerable.Range(0, RangeLog.KeptShots)
        .Select(
            static _ => (new Label("") { Wrap = false, Width = 150f }, new Label("") { Verbatim = true, Wrap = false, Width = 60f, TextAlign = Align.End }))];
    private readonly Label _average = new("") { Bold = true, Verbatim = true, Wrap = false };
    private readonly Panel _panel = new()
    {
        Name = "last-hits", Role = Roles.Hud, Anchor = Anchor.Right, Margin = new Edges(0f, 0f, 16f, 60f), Padding = new Edges(16f, 10f), Visible = false,
    };

    protected override Widget Build()
    {
        var rows = new Column
        {
            Gap = 3f,
            Children = { new Row { Gap = 12f, Children = { new Label("Your last ten hits", Roles.Caption) { Wrap = false, Grow = 1f }, _average } } },
        };
        // Players count from 1 and the array from 0, so _rows[0] stands beside "1".
        rows.Children.Add(_rows.Select(static (r, i) => new Row
        {
            Gap = 8f,
            Children = { new Label((i + 1).ToString(CultureInfo.InvariantCulture), Roles.Caption) { Verbatim = true, Wrap = false, Width = 20f }, r.Name, r.Distance },
        }));
        _panel.Children.Add(rows);
        return new Widget { Children = { _panel } };
    }
}
