namespace Kobura.Server.Pacing;

/// <summary>
/// Long texts that lie in the server's memory while they are sent to all networks together, or come from there. Where there are too many, some are broken
/// off: a hundred accounts that send or read by drops would have all the memory of a small server for an hour.
/// </summary>
public sealed class OnTheirWay
{
    /// <summary>Letters, more than two classes send or load at the same time.</summary>
    private const long Most = 250_000_000;

    private readonly HashSet<Text> _texts = [];
    private long _length, _moved;

    /// <summary>Counts one until it is disposed.</summary>
    /// <param name="network">Where it goes or comes from.</param>
    /// <param name="breakOff">Ends the connection by which it is sent.</param>
    public Text Begin(string network, Action breakOff)
    {
        lock (_texts)
        {
            var text = new Text(this, network, breakOff) { Begun = _moved };
            _texts.Add(text);
            return text;
        }
    }

    private void Add(Text text, long letters)
    {
        List<Text> over = [];
        lock (_texts)
        {
            if (!_texts.Contains(text))
            {
                return;
            }

            (text.Length, text.Begun) = (text.Length + letters, text.Begun + letters);
            (_length, _moved) = (_length + letters, _moved + letters);
            while (_length > Most)
            {
                over.Add(Worst());
                End(over[^1]);
            }
        }

        over.ForEach(static text => text.BreakOff());
    }

    /// <summary>
    /// The one that has taken much for long, while many others came, in a network that has much. Whoever begins ever new ones, or lets many lie, hits
    /// their own so, and neither somebody with a slow line nor one with a large save game.
    /// </summary>
    private Text Worst()
    {
        var networks = _texts.GroupBy(static t => t.Network).ToDictionary(static n => n.Key, static n => (double)n.Sum(static t => t.Length));
        return _texts.MaxBy(t => networks[t.Network] * t.Length * (_moved - t.Begun))!;
    }

    private void End(Text text)
    {
        lock (_texts)
        {
            _length -= _texts.Remove(text) ? text.Length : 0;
        }
    }

    public sealed class Text(OnTheirWay all, string network, Action breakOff) : IDisposable
    {
        internal string Network => network;

        internal Action BreakOff => breakOff;

        internal long Length { get; set; }

        /// <summary>What had been sent of all others by then.</summary>
        internal long Begun { get; set; }

        /// <summary>So many more of its letters are here.</summary>
        public void Add(long letters) => all.Add(this, letters);

        public void Dispose() => all.End(this);
    }
}
