/*
 * Keeps a list of messages for the server in a file and sends them one at a time, oldest first.
 * Send only adds to the list; the routine SendAll, started once, does the sending. It waits for a
 * known account, asks the server, and removes the message when the reply counts as handled. Then
 * it hands the reply to the OutboxAnswer doors for that function. After a failure the same message
 * is tried again, with growing pauses.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Accounts;

/// <summary>Sends messages about the player's actions, and repeats each until the server answers, even after a restart.</summary>
[PartOf(Home.Game)]
public sealed class Outbox : Manager<Outbox>
{
    private const string File = "outbox.json";

    private const float ShortestPauseSeconds = 2f, LongestPauseSeconds = 30f;

    [Listed]
    private static readonly KeptFiles Kept = new(File, Place: ServerFiles.Own);

    private readonly Draft<OutboxMessage[]> _messages = new(static () => ServerFiles.Own(File));
    /// <summary>
    /// The message now on its way, kept so that OnDestroy can still remove it if the routine
    /// doesn't get to it.
    /// </summary>
    private (OutboxMessage Message, Task<ApiReply> Reply)? _sent;
    private float _pauseSeconds = ShortestPauseSeconds;
    private double _nextAttemptAt;

    public IReadOnlyList<OutboxMessage> Messages => _messages.Value ?? [];

    /// <summary>
    /// True from the first failed attempt, which raises the pause from 2 to 4 seconds, until a
    /// reply is handled.
    /// </summary>
    public bool IsServerAway => _pauseSeconds > ShortestPauseSeconds;

    public void Send(string func, params ExtraParam[] fields) => _messages.Value = [.. Messages, new(func, fields)];

    public bool Contains(string func, string? value = null) =>
        Messages.Any(m => m.Func == func && (value is null || m.Fields.Any(f => f.value == value)));

    public void Drop(string func) => Keep(m => m.Func != func);

    /// <summary>
    /// Ends the present pause, but not a request on its way, and leaves the length of the next
    /// pause as it was.
    /// </summary>
    public void SendNow() => _nextAttemptAt = 0d;

    protected override void OnStart() => StartRoutine(SendAll());

    /// <summary>Removes a message whose answer came while the game was ending.</summary>
    protected override void OnDestroy()
    {
        // A request that isn't finished stays in the list and is sent again after the next start.
        if (_sent is { Reply: { IsCompletedSuccessfully: true, Result.IsHandled: true } } asked)
        {
            Keep(m => m != asked.Message);
        }
    }

    /// <summary>
    /// An empty list is stored as null, which Messages turns back into an empty one.
    /// </summary>
    private void Keep(Func<OutboxMessage, bool> stays) => _messages.Value = Messages.Where(stays).ToArray() is { Length: > 0 } left ? left : null;

    private IEnumerable<Wait> SendAll()
    {
        while (true)
        {
            yield return Wait.Until(() => World.Time.RealNow >= _nextAttemptAt && Messages.Count > 0);
            bool? isKnown = null;
            AccountProfile.Ensure(this, known => isKnown = known);
            yield return Wait.Until(() => isKnown is not null);
            // Looked at again, as Drop may have emptied the list during the wait for the account.
            if (isKnown == true && Messages is [var next, ..])
            {
                var reply = WebApi.Ask(next.Func, next.Fields);
                _sent = (next, reply);
                Errands.Add(reply);
                yield return Wait.For(reply);
                _sent = null;
                if (reply.Result.IsHandled)
                {
                    _pauseSeconds = ShortestPauseSeconds;
                    // Removed before the answers are handed out, so whoever takes one no longer
                    // finds this message in the list.
                    Keep(m => m != next);
                    foreach (var answer in Doors.All<OutboxAnswer>().Where(a => a.Func == next.Func))
                    {
                        answer.Take(World, next, reply.Result);
                    }

                    continue;
                }
            }

            // Also reached when the account isn't known. The pauses are 2, 4, 8, 16 and then 30
            // seconds, until a handled reply sets them back to 2.
            _nextAttemptAt = World.Time.RealNow + _pauseSeconds;
            _pauseSeconds = MathF.Min(_pauseSeconds * 2f, LongestPauseSeconds);
        }
    }
}
