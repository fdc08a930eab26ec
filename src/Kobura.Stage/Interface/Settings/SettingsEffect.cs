using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>What else follows the player's settings whenever they change. Mark a static one with [Listed].</summary>
public sealed record SettingsEffect(Action<World> Apply);
