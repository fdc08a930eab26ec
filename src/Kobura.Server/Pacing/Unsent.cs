namespace Kobura.Server.Pacing;

/// <summary>Counts what was sent to each network and not taken there yet. All of it lies in the server's memory.</summary>
public sealed class Unsent
{
    /// <summary>Characters that wait for those who play in rooms there, and of long replies for who isn't known.</summary>
    private const long Most = 100_000_000;

    /// <summary>
    /// Those of long replies for one player, whatever others of the network do: the largest back-up twice, as a line can die without a word and its player
    /// asks again, and something besides.
    /// </summary>
    private const long MostOfPlayer = 20_000_000;

    /// <summary>Shorter ones are for everybody, whatever others of the network do.</summary>
    private const int Short = 100_000;

    private readonly OnTheirWay _all = new();

    private readonly Share _waiting = new(Most), _ofPlayers = new(MostOfPlayer);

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
        var (share, who) = player is null ? (_waiting, network) : (_ofPlayers, player);
        if (!share.Add(who, length))
        {
            await send(instead).ConfigureAwait(false);
            return;
        }

        using var own = _all.Begin(network, breakOff);
        own.Add(length);
        try
        {
            await send(reply).ConfigureAwait(false);
        }
        finally
        {
            share.Add(who, -length);
        }
    }

    /// <summary>Counts what waits from now on, or below 0 what no longer does. False, and nothing is counted, if it is too much.</summary>
    public bool Add(string network, long length) => _waiting.Add(network, length);
}
