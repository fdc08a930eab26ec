namespace Kobura.Stage.Interface;

/// <summary>A rule for other players' texts that the player doesn't want to see. Mark a static field with [Listed] to add it.</summary>
public sealed record MutedText(Func<string, bool> IsMuted);
