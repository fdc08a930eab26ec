using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.People;

/// <summary>Says whether the hair of this person swings, as the player has set it. Mark a static one with [Listed].</summary>
public sealed record HairRule(Func<SceneObject, JSONConfig.HairStyles, bool> Swings);
