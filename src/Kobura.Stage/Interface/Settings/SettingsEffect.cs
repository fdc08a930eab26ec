using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Code that runs after each change of the settings. Mark a static field with [Listed] to add it.</summary>
public sealed record SettingsEffect(Action<World> Apply);
