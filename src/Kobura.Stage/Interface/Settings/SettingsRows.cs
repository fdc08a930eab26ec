namespace Kobura.Stage.Interface;

/// <summary>Settings that some part of the game adds at the end of a page. Mark a static one with [Listed], and they are there.</summary>
/// <param name="Tab">Name of the page.</param>
/// <param name="Add">Adds them to the page.</param>
public sealed record SettingsRows(string Tab, Action<SettingsPage> Add);
