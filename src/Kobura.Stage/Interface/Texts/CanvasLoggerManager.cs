namespace Kobura.Stage.Interface;

/// <summary>The history of notices and drifting texts since the game began, so that players can read them again. Nothing of it is stored.</summary>
[PartOf(Home.Game)]
public sealed class CanvasLoggerManager : Manager<CanvasLoggerManager>
{
    public const int MostLines = 5000;

    private Queue<Message> _messages = new();

    /// <summary>Told after a message came or all went.</summary>
    public event Action? Changed;

    public int Count => _messages.Count;

    public void addHistoryItem(string VALUE)
    {
        // Lines of the game itself have no sender, even with a colon.
        bool isOwn = TranslationManager.Exists && TranslationManager.Instance.Say(VALUE) != VALUE;
        Add(isOwn ? new Message(DateTime.Now, "", VALUE) : Message.Read(VALUE, DateTime.Now));
    }

    /// <summary>Keeps a line of the game itself or of a player. A player's name can be a word with which lines of the game begin, such as "Loaded".</summary>
    public void Keep(string told, string sender = "") => Add(new Message(DateTime.Now, sender, told));

    private void Add(Message message)
    {
        _messages.Enqueue(message);
        if (_messages.Count > MostLines)
        {
            _messages.Dequeue();
        }

        Changed?.Invoke();
    }

    /// <summary>Removes the lines that a player has said and those about them, also from the screen.</summary>
    public void Forget(string player)
    {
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

    protected override void OnDestroy() => World.Interface.Noticed -= addHistoryItem;

    /// <summary>The messages with that text or from a sender with that name, the newest first; all for an empty text.</summary>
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
