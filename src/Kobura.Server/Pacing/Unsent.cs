namespace Kobura.Server.Pacing;

/// <summary>Counts what was sent to each network and not taken there yet. All of it lies in the server's memory.</summary>
public sealed class Unsent
{
    /// <summary>Characters of long replies, as many as a class gets that opens a large world together.</summary>
    private const long Most = 100_000_000;

    /// <summary>The same for one player alone: the largest back-up, and something besides.</summary>
    private const long MostOfPlayer = 12_000_000;

    /// <summary>What a player can have where others of the network have taken all of it: a world and its pictures. Twenty accounts could do so.</summary>
    private const long MostBesides = 4_000_000;

    /// <summary>
    /// And for all networks together. Beyond that the one that has been on its way for the longest time is broken off: a hundred accounts that read by drops
    /// would have all the memory of a small server for an hour.
    /// </summary>
    private const long MostOfAll = 250_000_000;

    /// <summary>Shorter ones are for everybody, whatever others of the network do.</summary>
    private const int Short = 100_000;

    private readonly LinkedList<(long Length, Action BreakOff)> _onTheirWay = [];
    private long _all;

    private readonly Share _waiting = new(Most), _ofPlayers = new(MostOfPlayer), _besides = new(MostBesides);

    /// <summary>Sends a reply, or another one in its place if too much waits already.</summary>
    /// <param name="network">Where it goes.</param>
    /// <param name="player">Who asked for it, if that is known: nobody who reads by drops keeps long ones from all others there.</param>
    /// <param name="reply">The text.</param>
    /// <param name="instead">The other one.</param>
    /// <param name="send">Sends either.</param>
    /// <param name="breakOff">Ends that.</param>
    public async Task Send(string network, string? player, string reply, string instead, Func<string, Task> send, Action breakOff)
    {
        int length = reply.Length < Short ? 0 : reply.Length;
        if (player is not null && !_ofPlayers.Add(player, length))
        {
            await send(instead).ConfigureAwait(false);
            return;
        }

        bool isShared = Add(network, length), isBesides = !isShared && player is not null && _besides.Add(player, length);
        var own = Begin(isShared || isBesides ? length : 0, breakOff);
        try
        {
            await send(isShared || isBesides ? reply : instead).ConfigureAwait(false);
        }
        finally
        {
            End(own);
            Add(network, isShared ? -length : 0);
            if (player is not null)
            {
                _ofPlayers.Add(player, -length);
                _besides.Add(player, isBesides ? -length : 0);
            }
        }
    }

    /// <summary>Counts what waits from now on, or below 0 what no longer does. False, and nothing is counted, if it is too much.</summary>
    public bool Add(string network, long length) => _waiting.Add(network, length);

    private LinkedListNode<(long Length, Action BreakOff)> Begin(long length, Action breakOff)
    {
        var own = new LinkedListNode<(long Length, Action BreakOff)>((length, breakOff));
        List<Action> over = [];
        if (length == 0)
        {
            return own;
        }

        lock (_onTheirWay)
        {
            _onTheirWay.AddLast(own);
            _all += length;
            while (_all > MostOfAll && _onTheirWay.First is { } oldest && oldest != own)
            {
                End(oldest);
                over.Add(oldest.Value.BreakOff);
            }
        }

        over.ForEach(static end => end());
        return own;
    }

    private void End(LinkedListNode<(long Length, Action BreakOff)> sent)
    {
        lock (_onTheirWay)
        {
            if (sent.List is not null)
            {
                _onTheirWay.Remove(sent);
                _all -= sent.Value.Length;
            }
        }
    }
}
