/*
 * Keeps messages in a queue with the oldest in front. Notices of the interface arrive through an
 * event, other lines through AddLine, and Changed is raised after each change so that a view can
 * follow.
 */
namespace Kobura.Stage.Interface;

/// <summary>The latest notices and floating texts, for players who want to read them again.</summary>
[PartOf(Home.Game)]
public sealed class CanvasLoggerManager : Manager<CanvasLoggerManager>
{
    public const int MostLines = 5000;

    /// <summary>
    /// Not readonly, because RemoveAllAbout puts a filtered queue in its place.
    /// </summary>
    private Queue<Message> _messages = new();

    public event Action? Changed;

    public int Count => _messages.Count;

    public void addHistoryItem(string VALUE) => AddLine(VALUE);

    /// <param name="sender">Empty for the game's own lines.</param>
    public void AddLine(string told, string sender = "")
    {
        _messages.Enqueue(new Message(DateTime.Now, sender, told));
        // One line comes in at a time, so taking one out is enough: 5001 become 5000.
        if (_messages.Count > MostLines)
        {
            _messages.Dequeue();
        }

        Changed?.Invoke();
    }

    public void RemoveAllAbout(string player)
    {
        // Texts are searched for the name in quotes, so removing Al leaves lines about "Alan"
        // alone. The sender is compared without quotes.
        string named = $"\"{player}\"";
        _messages = new(_messages.Where(m => m.Sender != player && !m.Text.Contains(named, StringComparison.Ordinal)));
        World.Interface.EndNotices(named);
        Changed?.Invoke();
    }

    public void clear()
    {
        _messages.Clear();
        Changed?.Invoke();
    }

    protected override void OnWake()
    {
        base.OnWake();
        World.Interface.Noticed += addHistoryItem;
    }

    /// <summary>
    /// Undoes what OnWake did, as the interface would otherwise go on calling this manager.
    /// </summary>
    protected override void OnDestroy() => World.Interface.Noticed -= addHistoryItem;

    /// <summary>
    /// Looks in text and sender, ignoring case, and gives the newest first. An empty search finds
    /// everything.
    /// </summary>
    public List<Message> Find(string text)
    {
        var found = new List<Message>(_messages.Count);
        foreach (var message in _messages)
        {
            if (message.Text.Contains(text, StringComparison.CurrentCultureIgnoreCase)
                || message.Sender.Contains(text, StringComparison.CurrentCultureIgnoreCase))
            {
                found.Add(message);
            }
        }

        found.Reverse();
        return found;
    }
}
