using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>An action for one kind of thing or person. Mark a static field of this type with [Listed].</summary>
/// <param name="Key">The tag of the things, or their name with <see cref="IsName"/>.</param>
/// <param name="Label">The text for the player; the prompt is hidden while it is empty.</param>
public sealed record Prompt(string Key, Func<DialogueReader, SceneObject, string> Label, Action<DialogueReader, SceneObject> Act)
{
    public bool IsName { get; init; }

    public float RangeMetres { get; init; } = 2f;

    public float MiddleHeightMetres { get; init; }

    public float HalfWidthMetres { get; init; }

    /// <summary>Subtracted from the cost in <see cref="PromptSearch"/>.</summary>
    public float CostBonus { get; init; }

    public bool NeedsSameRoom { get; init; }

    public Func<SceneObject, bool> HasAction { get; init; } = static _ => true;

    public Func<SceneObject, string> SecondLine { get; init; } = static _ => "";

    public Vector3 MiddleOf(SceneObject thing) => thing.Transform.Position + (Vector3.UnitY * MiddleHeightMetres);
}
