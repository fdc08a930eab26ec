using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.People;

/// <summary>Says whether a person's hair swings with the player's settings. Mark a static field with [Listed] to add it.</summary>
public sealed record HairRule(Func<SceneObject, JSONConfig.HairStyles, bool> Swings);
