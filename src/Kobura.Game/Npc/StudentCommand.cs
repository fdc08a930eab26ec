using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>Something that the player can ask a student to do. Mark a static one with [Listed], and it is in the lists.</summary>
public sealed record StudentCommand(string Text, string Icon, Action<SceneObject> Act)
{
    /// <summary>Whether the player can do it by now.</summary>
    public Func<bool> IsKnown { get; init; } = static () => true;

    /// <summary>Whether a student does it already.</summary>
    public Func<SceneObject, bool> IsDone { get; init; } = static _ => false;
}
