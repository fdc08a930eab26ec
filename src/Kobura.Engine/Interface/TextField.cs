using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Text that the player writes, with selection, clipboard and any keyboard layout. While the keyboard is on it the game
/// gets no keys.
/// </summary>
public partial class TextField : Widget
{
    private string _text = "";

    public TextField()
    {
    }

    public TextField(string hint, Action<string>? changed = null)
    {
        Hint = hint;
        Changed = changed;
    }

    /// <summary>Told of each change, by the player or by <see cref="Text"/>.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>Told when the player presses Enter in a field of one line.</summary>
    public Action<string>? Entered { get; set; }

    /// <summary>Told the text when the player goes on to something else.</summary>
    public Action<string>? Left { get; set; }

    public string Text
    {
        get => _text;
        set
        {
            if (_text != (value ?? ""))
            {
                SetSilently(value ?? "");
                Changed?.Invoke(_text);
            }
        }
    }

    /// <summary>Shown while it is empty.</summary>
    public string Hint { get; set => Set(ref field, value ?? ""); } = "";

    /// <summary>Shows dots, and gives nothing to the clipboard.</summary>
    public bool Password { get; set => Set(ref field, value); }

    /// <summary>Enter begins a new line; the field grows with its text up to <see cref="Widget.MaxHeight"/>.</summary>
    public bool Multiline { get; set => Set(ref field, value); }

    /// <summary>Most characters it takes.</summary>
    public int MostLetters { get; set; } = 10_000;

    /// <summary>Which characters may be typed; null allows all.</summary>
    public Func<char, bool>? Allows { get; set; }

    /// <summary>Gives the icon that stands for a character in this field, if it is such a one.</summary>
    public Func<char, string?>? IconOf { get; set; }

    public bool ReadOnly { get; set; }

    public override bool CanFocus => true;

    /// <summary>With a gamepad the letters to choose from have the keys meanwhile.</summary>
    private bool IsWrittenInto => IsFocused || Interface?.HasPopup(this) == true;

    protected override string DefaultRole => Roles.Field;

    protected override bool IsSelected => IsWrittenInto;

    protected internal override bool TakesPointer => true;

    protected internal override bool KeepsDrag => true;

    protected internal override bool TakesText => true;

    /// <summary>Sets it without telling <see cref="Changed"/>; the caret goes to its end.</summary>
    public void SetSilently(string text)
    {
        _text = text;
        _caret = _anchor = text.Length;
        Relayout();
    }

    /// <summary>Takes out what was sent from its beginning; what was typed meanwhile stays.</summary>
    public void Empty(string sent)
    {
        string now = _text.TrimStart();
        Text = now.StartsWith(sent, StringComparison.Ordinal) ? now[sent.Length..].TrimStart() : now;
    }

    protected internal override void OnText(string text) => Type(text);

    protected internal override void OnFocus(bool on)
    {
        Repaint();
        if (!IsWrittenInto)
        {
            _anchor = _caret;
            Left?.Invoke(_text);
        }
    }
}
