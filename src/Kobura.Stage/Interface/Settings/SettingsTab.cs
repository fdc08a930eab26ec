namespace Kobura.Stage.Interface;

/// <summary>A page of the settings. Mark a static field with [Listed] to add it.</summary>
public sealed record SettingsTab(string Name, string Icon, Func<SettingsPage> Make);
