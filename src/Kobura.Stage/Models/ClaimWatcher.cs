using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Told when things that only one can have are taken or lost. Mark a static one with [Listed].</summary>
/// <param name="Changed">Somebody has something else than before.</param>
/// <param name="Lost">Another avatar was first: the loser, and the thing.</param>
public sealed record ClaimWatcher(Action<SceneObject>? Changed = null, Action<SceneObject, SceneObject>? Lost = null);
