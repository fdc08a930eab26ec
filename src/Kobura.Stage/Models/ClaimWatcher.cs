using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Learns who takes and releases things that only one person can use, such as seats. Mark a static field with [Listed] to add it.</summary>
/// <param name="Changed">Called with a person who has taken or released something.</param>
/// <param name="Lost">Called with a person and a thing that another person has taken first.</param>
public sealed record ClaimWatcher(Action<SceneObject>? Changed = null, Action<SceneObject, SceneObject>? Lost = null);
