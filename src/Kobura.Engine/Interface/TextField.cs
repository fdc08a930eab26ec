using System.Numerics;

namespace Kobura.Engine;

/// <summary>While the field has the focus, the game receives no keys.</summary>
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

    /// <summary>Called after each change by the player or by <see cref="Text"/>.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>Called when the player presses Enter, or Control and Enter in a field of several lines.</summary>
    public Action<string>? Entered { get; set; }

    public Action<string>? FocusLost { get; set; }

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

    public string Hint { get; set => Set(ref field, value ?? ""); } = "";

    /// <summary>Whether the field shows dots and copies nothing to the clipboard.</summary>
    public bool Password { get; set => Set(ref field, value); }

    /// <summary>The field then grows with its text up to <see cref="Widget.MaxHeight"/>.</summary>
    public bool Multiline { get; set => Set(ref field, value); }

    public int MostLetters { get; set; } = 10_000;

    /// <summary>Null allows all characters.</summary>
    public Func<char, bool>? Allows { get; set; }

    /// <summary>Gives the name of the icon that replaces a character in this field, or null.</summary>
    public Func<char, string?>? IconOf { get; set; }

    public bool ReadOnly { get; set; }

    public override bool CanFocus => true;

    /// <summary>Also true while the field's on-screen keyboard is open.</summary>
    private bool IsWrittenInto => IsFocused || Interface?.HasPopup(this) == true;

    protected override string DefaultRole => Roles.Field;

    protected override bool IsSelected => IsWrittenInto;

    protected internal override bool TakesPointer => true;

    protected internal override bool KeepsDrag => true;

    protected internal override bool TakesText => true;

    public void SetSilently(string text)
    {
        _text = text;
        _caret = _anchor = text.Length;
        Relayout();
    }

    /// <summary>Removes a text that has been sent. What the player typed meanwhile stays.</summary>
    public void RemoveSent(string sent)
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
            FocusLost?.Invoke(_text);
        }
    }
}
