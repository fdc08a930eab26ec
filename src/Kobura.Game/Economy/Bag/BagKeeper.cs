/*
 * Each change hands over a full picture of the bag, and a single background loop sends the newest
 * one, so intermediate states may be skipped. Keep starts that loop if it is idle; Send repeats
 * until nothing waits or a save fails. The waiting snapshot, the flag and the trouble text are
 * shared with the caller's thread and guarded by _state. After a failure the caller collects the
 * reason with TakeTrouble and starts over with a freshly loaded bag.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Bag;
using Kobura.Stage;

namespace Kobura.Game.Economy.Bag;

/// <summary>Saves the bag's latest state on the server, one request at a time, even after the screen has closed.</summary>
internal sealed class BagKeeper(int version)
{
    /// <summary>
    /// The limit is checked only after a reply, so a running request isn't cut off at sixty
    /// seconds.
    /// </summary>
    private static readonly TimeSpan MostRetryTime = TimeSpan.FromSeconds(60), RetryPause = TimeSpan.FromSeconds(2);

    private readonly Lock _state = new();
    /// <summary>
    /// An id stays here until a save that carried it succeeds.
    /// </summary>
    private readonly HashSet<long> _thrown = [];
    /// <summary>
    /// Null means that nothing waits. Five moves during one request overwrite each other here and
    /// lead to one further request.
    /// </summary>
    private List<BagSpot>? _unsent;
    private bool _isSending;
    private string? _trouble;

    public bool IsBusy
    {
        get
        {
            lock (_state)
            {
                return _isSending;
            }
        }
    }

    /// <summary>Gives the reason of a failed save once. The bag must then be loaded again.</summary>
    public string? TakeTrouble()
    {
        lock (_state)
        {
            string? trouble = _trouble;
            _trouble = null;
            return trouble;
        }
    }

    public void Keep(IEnumerable<BagItem> items, long? thrown = null)
    {
        lock (_state)
        {
            _unsent = [.. items.Select(static i => new BagSpot(i.Id, i.Place, i.Cell))];
            if (thrown is { } id)
            {
                _thrown.Add(id);
            }

            if (_isSending)
            {
                return;
            }

            _isSending = true;
        }

        Errands.Add(Send());
    }

    /// <summary>If only the answer was lost, the server recognises the repetition.</summary>
    private static async Task<ApiReply> AskUntilHeard(ExtraParam[] bag)
    {
        // Remembered so that the repetition ends once GameState.Storage is another one.
        var game = GameState.Storage;
        for (long begun = Stopwatch.GetTimestamp(); ;)
        {
            var reply = await WebApi.Ask("saveInventory", bag).ConfigureAwait(false);
            if (reply.IsHandled || Stopwatch.GetElapsedTime(begun) > MostRetryTime || GameState.Storage != game)
            {
                return reply;
            }

            await Task.Delay(RetryPause).ConfigureAwait(false);
        }
    }

    private async Task Send()
    {
        while (true)
        {
            List<BagSpot> spots;
            long[] thrown;
            lock (_state)
            {
                if (_unsent is null)
                {
                    // Cleared under the same lock as the check above, so a Keep is either seen by
                    // this loop or starts a new one.
                    _isSending = false;
                    return;
                }

                (spots, thrown, _unsent) = (_unsent, [.. _thrown], null);
            }

            var reply = await AskUntilHeard(
            [
                new("bag_version", version.ToString(CultureInfo.InvariantCulture)), new("payload", JsonSerializer.Serialize(spots)), new("thrown", string.Join(',', thrown)),
            ]).ConfigureAwait(false);
            lock (_state)
            {
                // The next save must carry the version from this reply, so a reply without a
                // readable number counts as a failure.
                if (reply.IsOk && int.TryParse(reply[1], CultureInfo.InvariantCulture, out int next))
                {
                    version = next;
                    // Only the ids that were sent are removed; one added during the request goes
                    // out with the next save.
                    _thrown.ExceptWith(thrown);
                }
                else
                {
                    // Whatever was queued during the failed request is dropped with it, as the bag
                    // is to be loaded again.
                    _trouble = reply.Text.Length > 0 ? reply.Message : "Your bag couldn't be kept: the server can't be reached";
                    (_unsent, _isSending) = (null, false);
                    return;
                }
            }
        }
    }
}
