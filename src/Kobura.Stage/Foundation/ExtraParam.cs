namespace Kobura.Stage;

/// <summary>A further field of a web action.</summary>
public sealed record ExtraParam(string key, string value);
