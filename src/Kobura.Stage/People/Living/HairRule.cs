using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.People;

/// <summary>Says whose hair may swing under the player's settings; all rules must agree. Mark a static field with [Listed] to add one.</summary>
public sealed record HairRule(Func<SceneObject, JSONConfig.HairStyles, bool> Swings);
