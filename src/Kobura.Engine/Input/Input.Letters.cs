namespace Kobura.Engine;

public sealed partial class Input
{
    private readonly Dictionary<Key, Key> _letters = [];
    private Key _unwritten;
    private int _unwrittenCount;

    private bool IsShiftHeld => _held.Contains(Key.LeftShift) || _held.Contains(Key.RightShift);

    /// <summary>False while the right Alt key is held. It writes letters on many keyboards, but some systems report it as Control too.</summary>
    private bool IsControlHeld => (_held.Contains(Key.LeftControl) || _held.Contains(Key.RightControl)) && !_held.Contains(Key.RightAlt);

    /// <summary>
    /// The key as the player's keyboard labels it, for shortcuts such as Control and Z. Keys are known only by their
    /// place, so the labels are learned from the player's writing: a key that wrote a "z" is Z from then on.
    /// </summary>
    private Key Labelled(Key key) => IsControlHeld ? _letters.GetValueOrDefault(key, key) : key;

    private void AwaitLetter(Key key)
    {
        if (key < Key.Escape)
        {
            _unwritten = key;
            _unwrittenCount++;
        }
    }

    private void Learn(string text)
    {
        if (_unwrittenCount == 1 && text.Length == 1 && char.IsAsciiLetter(text[0]))
        {
            _letters[_unwritten] = (Key)char.ToUpperInvariant(text[0]);
        }

        _unwrittenCount = 0;
    }
}
