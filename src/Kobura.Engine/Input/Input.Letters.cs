namespace Kobura.Engine;

public sealed partial class Input
{
    private readonly Dictionary<Key, Key> _labels = [];
    private Key _lastKey;
    private int _keysSinceText;

    private bool IsShiftHeld => _held.Contains(Key.LeftShift) || _held.Contains(Key.RightShift);

    /// <summary>False while the right Alt key is held. It writes letters on many keyboards, but some systems report it as Control too.</summary>
    private bool IsControlHeld => (_held.Contains(Key.LeftControl) || _held.Contains(Key.RightControl)) && !_held.Contains(Key.RightAlt);

    /// <summary>
    /// The key as the player's keyboard labels it, for shortcuts such as Control and Z. Keys are known only by their
    /// place, so the labels are learned from the player's writing: a key that wrote a "z" is Z from then on.
    /// </summary>
    private Key Labelled(Key key) => IsControlHeld ? _labels.GetValueOrDefault(key, key) : key;

    private void AwaitLetter(Key key)
    {
        if (key < Key.Escape)
        {
            _lastKey = key;
            _keysSinceText++;
        }
    }

    private void Learn(string text)
    {
        if (_keysSinceText == 1 && text.Length == 1 && char.IsAsciiLetter(text[0]))
        {
            _labels[_lastKey] = (Key)char.ToUpperInvariant(text[0]);
        }

        _keysSinceText = 0;
    }
}
