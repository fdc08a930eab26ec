namespace Kobura.Stage.Interface;

/// <summary>A page of the settings. Mark a static one with [Listed], and it is there.</summary>
public sealed record SettingsTab(string Name, string Icon, Func<SettingsPage> Make);
