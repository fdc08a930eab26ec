namespace Kobura.Engine;

/// <summary>Buttons of which one is chosen. It shows no pages itself: react to <see cref="Changed"/>.</summary>
public class Tabs : Row
{
    private const float LeastSide = 6f;
    private const float Smallest = 0.75f;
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

    /// <summary>Told of each change, by the player or by <see cref="Index"/>.</summary>
    public Action<int>? Changed { get; set; }

    /// <summary>Number of the chosen one.</summary>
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

    /// <summary>Adds one at the end and returns its button.</summary>
    public Button Add(string text, string icon = "")
    {
        int index = Children.Count;
        var button = new Button(text, () => Index = index, Roles.Tab, icon) { Name = text, Selected = index == _index };
        Children.Add(button);
        return button;
    }

    /// <summary>Sets it without telling <see cref="Changed"/>.</summary>
    public void SetSilently(int index)
    {
        _index = index;
        for (int i = 0; i < Children.Count; i++)
        {
            if (Children[i] is Button button)
            {
                button.Selected = i == index;
            }
        }
    }

    protected override void ArrangeContent(Rect inner)
    {
        Button[] buttons = [.. Children.OfType<Button>().Where(static b => b.Visible)];
        if (buttons.Length > 0 && buttons.All(static b => b.Icon.Length == 0))
        {
            Fit(buttons, inner.Width - ((Gap ?? Style.Gap) * (buttons.Length - 1)));
        }

        base.ArrangeContent(inner);
    }

    /// <summary>In some languages all the words together are too long for the row: then they move closer, and shrink if need be.</summary>
    private static void Fit(Button[] buttons, float room)
    {
        float words = buttons.Sum(static b => b.TextWidth);
        float side = MathF.Floor((room - words) / (2f * buttons.Length));
        foreach (var button in buttons)
        {
            var usual = button.Style;
            bool isTight = side < usual.Padding.Left;
            float fits = (room - (2f * LeastSide * buttons.Length)) / words;
            button.Padding = isTight ? usual.Padding with { Left = MathF.Max(side, LeastSide), Right = MathF.Max(side, LeastSide) } : null;
            button.TextSize = isTight && fits < 1f ? usual.TextSize * MathF.Max(fits, Smallest) : null;
        }
    }
}
