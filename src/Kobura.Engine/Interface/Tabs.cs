/*
 * Keeps one of a row of buttons selected and reports the choice. A click sets Index, which marks
 * the buttons through SetSilently and then calls Changed. If text-only tabs don't fit, layout
 * first cuts their side padding and then their text size, each down to a limit, and gives the
 * usual look back when there is room.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>A row of buttons of which one is chosen. It shows no pages itself: react to <see cref="Changed"/>.</summary>
public class Tabs : Row
{
    private const float LeastSidePadding = 6f;

    private const float LeastTextScale = 0.75f;

    private const float RoundingTolerance = 0.01f;

    /// <summary>
    /// Starts at 0, so the first tab added is selected without a call to Changed.
    /// </summary>
    private int _index;

    public Tabs()
    {
    }

    public Tabs(IEnumerable<string> texts, Action<int>? changed = null)
    {
        foreach (string text in texts)
        {
            Add(text);
        }

        Changed = changed;
    }

    public Action<int>? Changed { get; set; }

    /// <summary>-1 for none.</summary>
    public int Index
    {
        get => _index;
        set
        {
            if (_index != value)
            {
                SetSilently(value);
                Changed?.Invoke(value);
            }
        }
    }

    protected override string DefaultRole => Roles.TabBar;

    public Button Add(string text, string icon = "")
    {
        // The button keeps this position for its clicks, so tabs must not be reordered or removed
        // from the middle.
        int index = Children.Count;
        var button = new Button(text, () => Index = index, Roles.Tab, icon) { Name = text, Selected = index == _index };
        Children.Add(button);
        return button;
    }

    public void SetSilently(int index)
    {
        _index = index;
        // An index without a button, such as -1, leaves all tabs unselected.
        for (int i = 0; i < Children.Count; i++)
        {
            if (Children[i] is Button button)
            {
                button.Selected = i == index;
            }
        }
    }

    /// <summary>Measures the tabs at their full size, even if they have shrunk. Otherwise they could never grow again.</summary>
    protected override Vector2 MeasureContent(Vector2 room)
    {
        var size = base.MeasureContent(room);
        var buttons = TextOnlyButtons();
        // Without text-only buttons this is 0 or less, and the base size wins.
        float usual = buttons.Sum(static b => b.PaddedTextWidth) + (TabGap * (buttons.Length - 1));
        return size with { X = MathF.Max(size.X, MathF.Min(usual, room.X)) };
    }

    protected override void ArrangeContent(Rect inner)
    {
        if (TextOnlyButtons() is { Length: > 0 } buttons)
        {
            ShrinkToFit(buttons, inner.Width - (TabGap * (buttons.Length - 1)));
        }

        base.ArrangeContent(inner);
    }

    private float TabGap => Gap ?? Style.Gap;

    private Button[] TextOnlyButtons()
    {
        Button[] buttons = [.. Children.OfType<Button>().Where(static b => b.Visible)];
        // One visible tab with an icon turns shrinking off for the whole row.
        return buttons.All(static b => b.Icon.Length == 0) ? buttons : [];
    }

    private static void ShrinkToFit(Button[] buttons, float room)
    {
        float words = buttons.Sum(static b => b.TextWidth);
        // Whole units of padding per side: a room of 300, words of 240 and 3 buttons give 10. The
        // tolerance keeps a result like 9.999 from dropping to 9.
        float side = MathF.Floor(((room - words) / (2f * buttons.Length)) + RoundingTolerance);
        foreach (var button in buttons)
        {
            var usual = button.Style;
            bool isTight = side < usual.Padding.Left;
            // How far the text must shrink at the least padding: a room of 300, words of 320 and 3
            // buttons give 264 / 320 = 0.825.
            float fits = (room - (2f * LeastSidePadding * buttons.Length)) / words;
            // Null drops the padding of an earlier, tighter layout.
            button.Padding = isTight ? usual.Padding with { Left = MathF.Max(side, LeastSidePadding), Right = MathF.Max(side, LeastSidePadding) } : null;
            button.TextSize = isTight && fits < 1f ? usual.TextSize * MathF.Max(fits, LeastTextScale) : null;
        }
    }
}
