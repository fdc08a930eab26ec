using System.Collections.Concurrent;

namespace Kobura.Engine;

/// <summary>Never log a secret.</summary>
public sealed class Log
{
    private const int MostKeptMessages = 500;

    /// <summary>If there are more, all are forgotten. Otherwise other players could fill the memory by causing ever new messages.</summary>
    private const int MostKnownMessages = 2000;

    private readonly ConcurrentDictionary<string, bool> _knownMessages = new();
    private readonly ConcurrentQueue<string> _recent = new();

    public Action<string> Write { get; set; } = static line => Console.Error.WriteLine(line);

    public IReadOnlyCollection<string> Recent => _recent;

    public void Info(string text) => Say(text);

    public void Warn(string text) => Say("warning: " + text);

    public void WarnOnce(string text)
    {
        if (IsNew(text))
        {
            Warn(text);
        }
    }

    public void Error(string text, Exception? cause = null)
    {
        // A fault that repeats in each frame must not hide everything else. The texts of exceptions often differ only in a number.
        string line = cause is null ? text : $"{text}: {cause.GetType().Name}: {cause.Message}";
        if (IsNew(cause is null ? line : string.Concat(line.Where(static c => !char.IsAsciiDigit(c)))))
        {
            Say("error: " + line + (cause is null ? "" : Environment.NewLine + cause.StackTrace));
        }
    }

    private bool IsNew(string text)
    {
        if (!_knownMessages.TryAdd(text, true))
        {
            return false;
        }

        if (_knownMessages.Count > MostKnownMessages)
        {
            _knownMessages.Clear();
        }

        return true;
    }

    private void Say(string line)
    {
        _recent.Enqueue(line);
        while (_recent.Count > MostKeptMessages)
        {
            _recent.TryDequeue(out _);
        }

        try
        {
            Write(line);
        }
        catch (IOException)
        {
            // The log may be on a full disk, which must not end the game.
        }
    }
}
