namespace Kobura.Server.Pacing;

/// <summary>Counts what was sent to each network and not taken there yet. All of it lies in the server's memory.</summary>
public sealed class Unsent
{
    /// <summary>Characters of long replies, as many as a class gets that opens a large world together.</summary>
    private const long Most = 100_000_000;

    /// <summary>The same for one player alone: the largest back-up, and something besides.</summary>
    private const long MostOfPlayer = 12_000_000;

    /// <summary>Shorter ones are for everybody, whatever others of the network do.</summary>
    private const int Short = 100_000;

    private readonly Share _waiting = new(Most), _ofPlayers = new(MostOfPlayer);

    /// <summary>Sends a reply, or another one in its place if too much waits already.</summary>
    /// <param name="network">Where it goes.</param>
    /// <param name="player">Who asked for it, if that is known: nobody who reads by drops keeps long ones from all others there.</param>
    /// <param name="reply">The text.</param>
    /// <param name="instead">The other one.</param>
    /// <param name="send">Sends either.</param>
    public async Task Send(string network, string? player, string reply, string instead, Func<string, Task> send)
    {
        int length = reply.Length < Short ? 0 : reply.Length;
        int ownLength = player is null ? 0 : length;
        if (!_ofPlayers.Add(player ?? "", ownLength))
        {
            await send(instead).ConfigureAwait(false);
            return;
        }

        if (!Add(network, length))
        {
            _ofPlayers.Add(player ?? "", -ownLength);
            await send(instead).ConfigureAwait(false);
            return;
        }

        try
        {
            await send(reply).ConfigureAwait(false);
        }
        finally
        {
            _ofPlayers.Add(player ?? "", -ownLength);
            Add(network, -length);
        }
    }

    /// <summary>Counts what waits from now on, or below 0 what no longer does. False, and nothing is counted, if it is too much.</summary>
    public bool Add(string network, long length) => _waiting.Add(network, length);
}
