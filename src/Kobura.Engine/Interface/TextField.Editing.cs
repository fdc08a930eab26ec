/*
 * Turns keys, typed text and clipboard commands into changes of the field's text, caret and
 * selection. OnKey sends a key to Move, Erase, Type or Shortcut; Type filters and shortens its
 * input, and both Type and Erase end in Replace. Replace stores an undo state, swaps the text,
 * collapses the selection, lays out anew and then calls Changed. The selection is whatever lies
 * between _caret and _anchor, so both must stay within the text whenever it changes.
 */
namespace Kobura.Engine;

public partial class TextField
{
    /// <summary>
    /// Newest state last; Replace keeps at most 100.
    /// </summary>
    private readonly List<(string Text, int Caret)> _undoStates = [];
    private int _caret;
    /// <summary>
    /// The end of the selection that stays put while Shift moves the caret; equal to _caret when
    /// nothing is selected.
    /// </summary>
    private int _anchor;

    public string Selection => _text[SelectionStart..SelectionEnd];

    private int SelectionStart => Math.Min(_caret, _anchor);

    private int SelectionEnd => Math.Max(_caret, _anchor);

    public void Select(int start, int end)
    {
        _anchor = Math.Clamp(start, 0, _text.Length);
        _caret = Math.Clamp(end, 0, _text.Length);
        Repaint();
    }

    protected internal override bool OnKey(KeyPress key)
    {
        if (key.ActualKey is >= Key.PadSouth and < Key.MouseLeft)
        {
            bool writes = key.ActualKey == Key.PadSouth && !ReadOnly;
            if (writes)
            {
                PadKeyboard.Open(this);
            }

            return writes;
        }

        switch (key.Key)
        {
            case Key.Left:
                // Without Shift, a selection collapses to its near edge instead of stepping: with
                // 1 to 4 selected, Left goes to 1, not 3.
                Move(key.Shift || SelectionStart == SelectionEnd ? PositionBefore(_caret, key.Control) : SelectionStart, key.Shift);
                return true;
            case Key.Right:
                Move(key.Shift || SelectionStart == SelectionEnd ? PositionAfter(_caret, key.Control) : SelectionEnd, key.Shift);
                return true;
            case Key.Up or Key.Down when Multiline:
                Move(LineAway(key.Key == Key.Up ? -1 : 1), key.Shift);
                return true;
            case Key.Home:
                // Searches back from the character before the caret: in "ab\ncd" with the caret at
                // 4 it finds 2 and goes to 3. Without a line break it finds -1, hence 0.
                Move(key.Control || !Multiline ? 0 : _text.LastIndexOf('\n', Math.Max(0, _caret - 1), Math.Max(0, _caret)) + 1, key.Shift);
                return true;
            case Key.End:
                int end = key.Control || !Multiline ? -1 : _text.IndexOf('\n', _caret);
                Move(end < 0 ? _text.Length : end, key.Shift);
                return true;
            case Key.Backspace:
                Erase(PositionBefore(_caret, key.Control), _caret);
                return true;
            case Key.Delete:
                Erase(_caret, PositionAfter(_caret, key.Control));
                return true;
            case Key.Enter or Key.KeypadEnter when Multiline && !key.Control:
                Type("\n");
                return true;
            case Key.Enter or Key.KeypadEnter:
                Entered?.Invoke(_text);
                return true;
            default:
                return key.Control && Shortcut(key.Key);
        }
    }

    private bool Shortcut(Key key)
    {
        var clipboard = Interface!.Clipboard;
        switch (key)
        {
            case Key.A:
                Select(0, _text.Length);
                return true;
            // A password field falls through to the default case, which uses up the key without
            // copying.
            case Key.C or Key.X when !Password && Selection.Length > 0:
                clipboard.Text = Selection;
                if (key == Key.X)
                {
                    Erase(SelectionStart, SelectionEnd);
                }

                return true;
            case Key.V:
                Type(clipboard.Text);
                return true;
            // Bypasses Replace, so undoing adds no undo state of its own.
            case Key.Z when _undoStates.Count > 0 && !ReadOnly:
                var (text, caret) = _undoStates[^1];
                _undoStates.RemoveAt(_undoStates.Count - 1);
                _text = text;
                _caret = _anchor = caret;
                Relayout();
                Changed?.Invoke(_text);
                return true;
            default:
                return key is Key.C or Key.X;
        }
    }

    private void Type(string text)
    {
        text = Multiline ? text.Replace("\r", "", StringComparison.Ordinal) : text.Replace("\r", "", StringComparison.Ordinal).Replace('\n', ' ');
        text = string.Concat(text.Where(c => (c == '\n' || !char.IsControl(c)) && (Allows is null || Allows(c))));
        // Selected characters make way for the new ones: limit 10, length 10 and 3 selected leave
        // room for 3. Room is negative if Text was set beyond the limit, hence the Max below.
        int room = MostLetters - _text.Length + (SelectionEnd - SelectionStart);
        if (text.Length > room)
        {
            // Cuts one earlier if the last character kept would be the first half of a surrogate
            // pair.
            text = text[..Math.Max(0, room > 0 && char.IsHighSurrogate(text[room - 1]) ? room - 1 : room)];
        }

        if (text.Length > 0)
        {
            Replace(SelectionStart, SelectionEnd, text);
        }
    }

    private void Erase(int from, int to)
    {
        if (SelectionStart != SelectionEnd)
        {
            (from, to) = (SelectionStart, SelectionEnd);
        }

        // At either end of the text there is nothing to erase, so no undo state is stored and
        // Changed is not called.
        if (from != to)
        {
            Replace(from, to, "");
        }
    }

    private void Replace(int from, int to, string by)
    {
        if (ReadOnly)
        {
            return;
        }

        if (_undoStates.Count == 100)
        {
            _undoStates.RemoveAt(0);
        }

        _undoStates.Add((_text, _caret));
        _text = _text[..from] + by + _text[to..];
        _caret = _anchor = from + by.Length;
        Relayout();
        Changed?.Invoke(_text);
    }

    private void Move(int to, bool selects)
    {
        _caret = Math.Clamp(to, 0, _text.Length);
        _anchor = selects ? _anchor : _caret;
        Repaint();
    }

    private int PositionBefore(int at, bool word)
    {
        if (at == 0)
        {
            return 0;
        }

        at -= at > 1 && char.IsLowSurrogate(_text[at - 1]) ? 2 : 1;
        // Stops at the start of a word: in "one two", 7 goes to 4.
        while (word && at > 0 && !(char.IsWhiteSpace(_text[at - 1]) && !char.IsWhiteSpace(_text[at])))
        {
            at--;
        }

        return at;
    }

    private int PositionAfter(int at, bool word)
    {
        if (at >= _text.Length)
        {
            return _text.Length;
        }

        at += at < _text.Length - 1 && char.IsHighSurrogate(_text[at]) ? 2 : 1;
        // Stops at the start of the next word, so in "one two" 0 passes the space and goes to 4.
        while (word && at < _text.Length && !(char.IsWhiteSpace(_text[at - 1]) && !char.IsWhiteSpace(_text[at])))
        {
            at++;
        }

        return at;
    }
}
