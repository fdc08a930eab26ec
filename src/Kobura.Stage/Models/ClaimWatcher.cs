using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Who must know what people have. Mark a static one with [Listed].</summary>
/// <param name="Changed">Somebody has something else than before.</param>
/// <param name="Lost">Somebody learns that another one was first: who they are, and the thing.</param>
public sealed record ClaimWatcher(Action<SceneObject>? Changed = null, Action<SceneObject, SceneObject>? Lost = null);
