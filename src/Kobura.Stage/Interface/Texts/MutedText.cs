namespace Kobura.Stage.Interface;

/// <summary>Says which texts of others the player doesn't want to see. Mark a static one with [Listed].</summary>
public sealed record MutedText(Func<string, bool> IsMuted);
