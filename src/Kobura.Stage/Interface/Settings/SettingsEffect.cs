using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Code that applies settings to the world. Mark a static field with [Listed] to add it.</summary>
public sealed record SettingsEffect(Action<World> Apply);
