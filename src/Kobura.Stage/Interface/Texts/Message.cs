namespace Kobura.Stage.Interface;

/// <summary>A line of the message history.</summary>
/// <param name="Sender">Empty for none.</param>
public readonly record struct Message(DateTime LocalTime, string Sender, string Text)
{
    /// <summary>A longer text before a colon is a sentence.</summary>
    private const int MostSenderLetters = 40;

    public static Message Parse(string line, DateTime at)
    {
        int colon = line.IndexOf(':');
        return colon > 0 && colon <= MostSenderLetters && colon < line.Length - 1 && !(char.IsDigit(line[colon - 1]) && char.IsDigit(line[colon + 1]))
            ? new Message(at, line[..colon], line[(colon + 1)..].Trim())
            : new Message(at, "", line);
    }

    public override string ToString() => $"{LocalTime:HH:mm:ss} {(Sender.Length > 0 ? Sender + ": " : "")}{Text}";
}
