namespace Kobura.Protocol.Social;

/// <param name="Day">The date, in universal time.</param>
public sealed record DatedText(string Text, DateTime Day);
