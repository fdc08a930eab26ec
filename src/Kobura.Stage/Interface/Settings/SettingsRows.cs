namespace Kobura.Stage.Interface;

/// <summary>Settings that a part of the game adds to the end of a page. Mark a static field with [Listed] to add them.</summary>
public sealed record SettingsRows(string TabName, Action<SettingsPage> Add);
