/*
 * Arranges a small mark at the centre and, to its right, a panel with a key badge beside a label
 * and a caption. Both start invisible; Build only places them in the tree, and the fields keep
 * them within reach for later changes.
 */
using Kobura.Engine;

namespace Kobura.Game.Player;

public sealed partial class PromptLabel
{
    private readonly KeyMark _key = new() { Role = Roles.Badge, TextAlign = Align.Center, TextSize = 16f, MinWidth = 30f, MinHeight = 28f };
    private readonly Label _label = new() { Name = "prompt", Bold = true, Wrap = false, TextSize = 17f };
    private readonly Label _extra = new("", Roles.Caption) { Name = "prompt-extra", Wrap = false, Verbatim = true };
    private readonly Panel _panel = new() { Role = Roles.Hud, Anchor = Anchor.Left, Margin = new Edges(0f, 40f, 0f, 0f), Padding = new Edges(12f, 8f, 18f, 8f), Visible = false };
    private readonly Panel _mark = new() { Role = Roles.Badge, Anchor = Anchor.Center, Padding = 0f, Width = 12f, Height = 12f, Visible = false };

    protected override Widget Build()
    {
        _panel.Children.Add(new Row { Gap = 12f, Across = Align.Center, Children = { _key, new Column { Children = { _label, _extra } } } });
        // Two children with equal Grow halve the row, so the second begins at the middle of the
        // width. Its margin of 72 then keeps the panel clear of the mark, which reaches only 6
        // from the centre.
        return new Widget
        {
            IsClickThrough = true,
            Children =
            {
                _mark,

                new Row
                {
                    Children =
                    {
                        new Widget { Grow = 1f },
                        new Widget { Grow = 1f, Children = { new Widget { Margin = new Edges(72f, 0f, 0f, 0f), Children = { _panel } } } },
                    },
                },
            },
        };
    }
}
