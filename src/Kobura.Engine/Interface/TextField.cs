/*
 * Holds a text field's content and settings and joins it to focus and text input. Assigning Text
 * goes through SetSilently and then calls Changed, while SetSilently alone calls no handler. Typed
 * text takes another way, through OnText to Type, where MostLetters, Allows and ReadOnly come into
 * play; assigned text passes none of these checks.
 */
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

    public Action<string>? Changed { get; set; }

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

    public bool Password { get; set => Set(ref field, value); }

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

    /// <summary>
    /// Puts the caret at the end and drops the selection, as the old positions could lie outside
    /// the new text. Adds no undo state.
    /// </summary>
    public void SetSilently(string text)
    {
        _text = text;
        _caret = _anchor = text.Length;
        Relayout();
    }

    public void RemoveSent(string sent)
    {
        string now = _text.TrimStart();
        // With "hi" sent, "hi you" becomes "you"; without that start, just the leading white space
        // goes.
        Text = now.StartsWith(sent, StringComparison.Ordinal) ? now[sent.Length..].TrimStart() : now;
    }

    protected internal override void OnText(string text) => Type(text);

    protected internal override void OnFocus(bool on)
    {
        Repaint();
        // An open popup keeps the field in use, so moving the focus to the on-screen keyboard
        // neither drops the selection nor calls FocusLost.
        if (!IsWrittenInto)
        {
            _anchor = _caret;
            FocusLost?.Invoke(_text);
        }
    }
}
