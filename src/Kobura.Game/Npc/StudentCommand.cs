using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>An order that the player can give to a student. The lists show each static instance that is marked with [Listed].</summary>
public sealed record StudentCommand(string Text, string Icon, Action<SceneObject> Act)
{
    /// <summary>Whether the player can already give this order.</summary>
    public Func<bool> IsKnown { get; init; } = static () => true;

    /// <summary>Whether a student already does it.</summary>
    public Func<SceneObject, bool> IsDone { get; init; } = static _ => false;
}
