/*
 * Lays out the blaster display: title, load, aimed-at target with its distance, skill bars and a
 * list of what a puppet's parts can take. Build joins widgets that live in fields, and both panels
 * start hidden. ShowParts and ShowBars create their rows on first use and afterwards change just
 * values, colours and visibility.
 */
using System.Globalization;
using Kobura.Engine;

namespace Kobura.Game.Combat;

public sealed partial class BlasterHud
{
    private const float LeastBottomMargin = 84f, OfferGap = 8f;

    private static readonly Color LostPartColor = Color.FromHex("#E0483C");

    private readonly Label _title = new("", Roles.Caption) { Wrap = false };
    private readonly Label _loaded = new("") { Bold = true, Wrap = false };
    private readonly Label _target = new("") { Name = "aimed-at", Bold = true, Wrap = false, Visible = false };
    private readonly Label _distance = new("") { Verbatim = true, Bold = true, Wrap = false, Visible = false };
    /// <summary>
    /// Three slots whose rows stay empty until ShowBars puts an icon and the bar into them.
    /// </summary>
    private readonly (Row Row, ProgressBar Bar)[] _bars =
    [
        .. Enumerable.Range(0, 3).Select(static _ => (new Row { Gap = 6f, Across = Align.Center, Visible = false }, new ProgressBar { Width = 90f })),
    ];
    private readonly Panel _panel = new()
    {
        Name = "blaster", Role = Roles.Hud, Anchor = Anchor.Bottom, Margin = new Edges(0f, 0f, 0f, LeastBottomMargin), Padding = new Edges(16f, 8f), Visible = false,
    };

    private readonly Panel _parts = new()
    {
        Name = "puppet-parts", Role = Roles.Hud, Anchor = Anchor.Left, Margin = new Edges(16f, 0f, 0f, 0f), Padding = new Edges(14f, 10f), Visible = false,
        Children = { new Column { Gap = 2f } },
    };

    protected override Widget Build()
    {
        var bars = new Row { Gap = 14f };
        bars.Children.Add(_bars.Select(static b => b.Row));
        _panel.Children.Add(new Column
        {
            Gap = 4f,
            Across = Align.Center,
            Children = { new Row { Gap = 8f, Children = { _target, _distance } }, new Row { Gap = 12f, Across = Align.Center, Children = { _title, _loaded } }, bars },
        });
        return new Widget { Children = { _panel, _parts } };
    }

    private void ShowParts(Puppet? puppet)
    {
        // Null hides the panel but keeps its rows for the next puppet.
        _parts.Visible = puppet is not null;
        if (puppet is null)
        {
            return;
        }

        var rows = _parts.Find<Column>()!.Children;
        if (rows.Count == 0)
        {
            // The rows are made once, in the order of PuppetPart.All, on which the loop below
            // relies.
            rows.Add(new Label("What its parts can take", Roles.Caption) { Wrap = false });
            rows.Add(
                PuppetPart.All.Select(
                    static p => new Row
                    {
                        Gap = 12f,
                        Children = { new Label(p.Title) { Wrap = false, Grow = 1f }, new Label("") { Bold = true, Verbatim = true, Wrap = false } },
                    }));
        }

        // Zip pairs by position, so PartLife must follow the order of PuppetPart.All.
        foreach (var (i, (part, left)) in PuppetPart.All.Zip(puppet.PartLife).Index())
        {
            // Row 0 is the heading, so part 0 sits in row 1.
            var row = rows[i + 1];
            // Below zero means lost: a lost protection disappears, whereas another part with -1
            // stays and reads 0 in red. A part with exactly 0 also reads 0, but in the usual
            // colour.
            row.Visible = left >= 0 || !part.IsProtection;
            ((Label)row.Children[1]).Text = Math.Max(0, left).ToString(CultureInfo.InvariantCulture);
            ((Label)row.Children[0]).Color = ((Label)row.Children[1]).Color = left < 0 ? LostPartColor : null;
        }
    }

    private void ShowBars(ReadOnlySpan<TimedSkill> skills)
    {
        // Needs at least as many skills as there are bars, or the index runs out of range.
        for (int i = 0; i < _bars.Length; i++)
        {
            var (row, bar) = _bars[i];
            // The icon is set on the first call and then kept, so a skill must hold its position
            // in later calls.
            if (row.Children.Count == 0)
            {
                row.Children.Add(new Icon(skills[i].Icon, 16f));
                row.Children.Add(bar);
            }

            (row.Visible, bar.Value) = (skills[i].IsOn, skills[i].LeftShare);
        }
    }
}
