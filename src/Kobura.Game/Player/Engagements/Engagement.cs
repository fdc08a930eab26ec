using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>
/// An action that keeps an avatar busy, such as sitting or talking. Each kind is defined once, and details are added at its start: <c>Begin(Sitting
/// with { With = seat, Ends = StandUp })</c>.
/// </summary>
/// <param name="Name">Two actions with one name are of the same kind.</param>
/// <param name="Needs">Abilities that must be free before the action begins.</param>
/// <param name="Bars">Abilities that the action blocks until it ends.</param>
public sealed record Engagement(string Name, Bars Needs, Bars Bars)
{
    /// <summary>The action ends if this object disappears.</summary>
    public SceneObject? With { get; init; }

    /// <summary>Called as soon as all conflicting actions have ended.</summary>
    public Action? Begins { get; init; }

    /// <summary>Called when the action ends for any reason.</summary>
    public Action? Ends { get; init; }

    /// <summary>Whether the action ends slowly. <see cref="Ends"/> starts the end, and <see cref="Engagements.CompleteEnd"/> completes it.</summary>
    public bool EndsSlowly { get; init; }

    /// <summary>Whether other actions may end this one.</summary>
    public Func<bool> Yields { get; init; } = static () => true;

    /// <summary>The menu button that ends the action, such as "CANCEL"; empty for none.</summary>
    public string EndButton { get; init; } = "";

    /// <summary>The text for the player when this action blocks another one.</summary>
    public string Refusal { get; init; } = "You can't do this now";
}
