namespace Kobura.Engine;

/// <summary>Buttons of which one is chosen. It shows no pages itself: react to <see cref="Changed"/>.</summary>
public class Tabs : Row
{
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
}
