namespace Kobura.Server.Pacing;

/// <summary>
/// Long texts that lie in the server's memory while they are sent to all networks together, or come from there. Where there are too many, the one that has
/// been on its way for the longest time is broken off: a hundred accounts that send or read by drops would have all the memory of a small server for an hour.
/// </summary>
public sealed class OnTheirWay
{
    /// <summary>Letters, more than two classes send or load at the same time.</summary>
    private const long Most = 250_000_000;

    private readonly LinkedList<Text> _texts = [];
    private long _length;

    /// <summary>Counts one until it is disposed.</summary>
    /// <param name="length">0 for one that doesn't count.</param>
    /// <param name="breakOff">Ends the connection by which it is sent.</param>
    public IDisposable Begin(long length, Action breakOff)
    {
        var text = new Text(this, length, breakOff);
        List<Text> over = [];
        lock (_texts)
        {
            if (length > 0)
            {
                _texts.AddLast(text.Place);
                _length += length;
            }

            while (_length > Most && _texts.First is { } oldest && oldest != text.Place)
            {
                End(oldest.Value);
                over.Add(oldest.Value);
            }
        }

        over.ForEach(static text => text.BreakOff());
        return text;
    }

    private void End(Text text)
    {
        lock (_texts)
        {
            if (text.Place.List is not null)
            {
                _texts.Remove(text.Place);
                _length -= text.Length;
            }
        }
    }

    private sealed class Text : IDisposable
    {
        private readonly OnTheirWay _all;

        public Text(OnTheirWay all, long length, Action breakOff)
        {
            (_all, Length, BreakOff) = (all, length, breakOff);
            Place = new LinkedListNode<Text>(this);
        }

        public long Length { get; }

        public Action BreakOff { get; }

        public LinkedListNode<Text> Place { get; }

        public void Dispose() => _all.End(this);
    }
}
