namespace Kobura.Protocol.Social;

/// <summary>A text about something in the past, with its date.</summary>
/// <param name="Day">The date, in universal time.</param>
public sealed record DatedText(string Text, DateTime Day);
