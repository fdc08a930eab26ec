namespace Kobura.Protocol.Social;

/// <summary>Something that was so or happened at a time.</summary>
/// <param name="Day">In universal time.</param>
public sealed record DatedText(string Text, DateTime Day);
