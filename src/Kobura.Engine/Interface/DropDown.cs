/*
 * Shows the chosen option of a list and opens a popup with all of them when clicked. Each row of
 * the popup leads to Choose, which closes it and sets Index, and that raises Changed if the index
 * differs. The index isn't checked against the options, so Text copes with one that is out of
 * range.
 */
using System.Numerics;

namespace Kobura.Engine;

public class DropDown : Widget
{
    private const float ExtraListWidth = 24f;

    private int _index;
    private IReadOnlyList<string> _options = [];

    public DropDown()
    {
    }

    public DropDown(IReadOnlyList<string> options, int index = 0, Action<int>? changed = null)
    {
        _options = options;
        _index = index;
        Changed = changed;
    }

    public IReadOnlyList<string> Options
    {
        get => _options;
        // Leaves the index as it is, so the same number may now stand for another text.
        set
        {
            _options = value;
            InvalidateLayout();
        }
    }

    public Action<int>? Changed { get; set; }

    public int Index
    {
        get => _index;
        set
        {
            if (_index != value)
            {
                // Stored before the callback, so a handler that reads Index sees the new value.
                SetSilently(value);
                Changed?.Invoke(value);
            }
        }
    }

    public string Text => _index >= 0 && _index < _options.Count ? _options[_index] : "";

    public override bool CanFocus => true;

    protected override string DefaultRole => Roles.Field;

    protected internal override bool TakesPointer => true;

    public void SetSilently(int index)
    {
        _index = index;
        Repaint();
    }

    protected internal override void OnClick()
    {
        var list = new ScrollList { RowHeight = 36f, Gap = 0f, MaxHeight = 300f, Name = "options" };
        // At least as wide as the closed field, and wide enough for the measured options plus some
        // extra.
        var popup = new Panel { Padding = 6f, Width = MathF.Max(Area.Width, MeasureContent(Area.Size).X + ExtraListWidth), Children = { list } };

        // The options can change while the list is open, for example when a friend leaves. The player still gets the option with
        // the text that they clicked.
        var options = _options;
        // The row captures this list, not the field, so its index keeps matching the text it shows
        // even if Options is replaced.
        list.MakeRow = i => new Button(options[i], () => Choose(options, i), Roles.Item) { Name = options[i], TextAlign = Align.Start, Selected = i == _index };
        list.Refresh(options.Count);
        Interface?.OpenPopup(popup, this);
        // Focus starts on the current option, if Reveal returns a row for it.
        list.Reveal(_index)?.Focus();
        base.OnClick();
    }

    protected override bool IsClickedByKeys => true;

    protected override Vector2 MeasureContent(Vector2 room)
    {
        float widest = 0f;
        if (Interface is { } host)
        {
            // Only the first 40 options are measured, which bounds the work for long lists. A
            // wider text after them doesn't widen the field; Paint fits it with ShrunkToFit.
            for (int i = 0; i < Math.Min(40, _options.Count); i++)
            {
                widest = MathF.Max(widest, host.Fonts.Measure(Translate(_options[i]), Style.TextSize, Style.Bold));
            }
        }

        return new Vector2(widest + 32f, Style.TextSize * 1.4f);
    }

    protected override void Paint(Painter painter, Style style)
    {
        base.Paint(painter, style);
        var inner = Area.Inside(Inset);
        // Keeps 20 units at the right free for the arrow.
        var room = inner with { Width = MathF.Max(0f, inner.Width - 20f) };
        painter.Text(Translate(Text), room, ShrunkToFit(Translate(Text), room.Width, style), style.TextColor ?? Ink, Align.Start);
        painter.Icon("down", new Vector2(inner.Right - 8f, inner.Center.Y), 18f, style.TextColor ?? Ink);
    }

    private void Choose(IReadOnlyList<string> options, int index)
    {
        // Closed first, so that a Changed handler runs without this popup in the way.
        Interface?.ClosePopup();
        // Compares references, so a replaced list is searched by text. If C was clicked at 2 and
        // the options are now A and C, the result is 1. If C is gone, the search gives -1 and the
        // index stays. Of equal texts, the first one wins.
        int now = options == _options ? index : _options.ToList().IndexOf(options[index]);
        Index = now < 0 ? _index : now;
    }
}
