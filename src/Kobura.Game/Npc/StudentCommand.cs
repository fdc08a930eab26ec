using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>An order that the player can give to a student.</summary>
public sealed record StudentCommand(string Text, string Icon, Action<SceneObject> Act)
{
    public Func<bool> IsUnlocked { get; init; } = static () => true;

    public Func<SceneObject, bool> IsAlreadyDone { get; init; } = static _ => false;
}
