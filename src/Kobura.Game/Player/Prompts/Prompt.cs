using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>An action for one kind of thing or person. Mark a static field of this type with [Listed].</summary>
/// <param name="Key">The tag of the things, or their name if they have no tag.</param>
/// <param name="Label">The text for the player; empty if there is no action now.</param>
public sealed record Prompt(string Key, Func<DialogueReader, SceneObject, string> Label, Action<DialogueReader, SceneObject> Act)
{
    public bool IsName { get; init; }

    /// <summary>Metres from the player within which the thing is in reach.</summary>
    public float Range { get; init; } = 2f;

    /// <summary>Height of the thing's middle above its position, in metres.</summary>
    public float Height { get; init; }

    /// <summary>Metres to both sides of the thing's middle that also count as the middle.</summary>
    public float HalfWidth { get; init; }

    /// <summary>How much farther from the middle of the view than others the thing still wins, in parts of the view's height.</summary>
    public float Weight { get; init; }

    /// <summary>Whether the thing is only usable from its own room.</summary>
    public bool IsInRoom { get; init; }

    /// <summary>Whether the key has an action. Otherwise the label is only a remark.</summary>
    public Func<SceneObject, bool> Acts { get; init; } = static _ => true;

    /// <summary>The text of a second, smaller line.</summary>
    public Func<SceneObject, string> Extra { get; init; } = static _ => "";
}
