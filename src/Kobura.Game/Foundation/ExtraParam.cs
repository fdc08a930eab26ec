namespace Kobura.Game.Foundation;

/// <summary>A further field of a web action.</summary>
public sealed record ExtraParam(string key, string value);
