using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>What the player may do with one kind of things. Mark a static one with [Listed], and it is found.</summary>
/// <param name="Key">A tag, or a name for things that have none.</param>
/// <param name="Label">What the player reads; empty for nothing to do now.</param>
/// <param name="Act">What happens when the player wants it.</param>
public sealed record Prompt(string Key, Func<DialogueReader, SceneObject, string> Label, Action<DialogueReader, SceneObject> Act)
{
    public bool IsName { get; init; }

    /// <summary>Metres from the player at which it can be reached.</summary>
    public float Range { get; init; } = 2f;

    /// <summary>Height of its middle above its place.</summary>
    public float Height { get; init; }

    /// <summary>Metres to both sides of its middle that are looked at as well as the middle itself.</summary>
    public float HalfWidth { get; init; }

    /// <summary>How much rather the player means it than a chair beside it.</summary>
    public float Weight { get; init; }

    /// <summary>Whether it is used only from its own room; what stands in a wall, as a way out does, has none.</summary>
    public bool IsInRoom { get; init; }

    /// <summary>False while the label only remarks on the thing and the key would do nothing.</summary>
    public Func<SceneObject, bool> Acts { get; init; } = static _ => true;

    /// <summary>A second, smaller line.</summary>
    public Func<SceneObject, string> Extra { get; init; } = static _ => "";
}
