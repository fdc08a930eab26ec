using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>
/// An action that keeps an avatar busy, such as sitting or talking. Each kind is defined once, and details are added at its start: <c>Begin(Sitting
/// with { With = seat, Ends = StandUp })</c>.
/// </summary>
/// <param name="Name">Two actions with one name are of the same kind.</param>
public sealed record Engagement(string Name, Bars Needs, Bars Bars)
{
    /// <summary>The action ends if this object disappears.</summary>
    public SceneObject? With { get; init; }

    /// <summary>Called as soon as all conflicting actions have ended.</summary>
    public Action? Begins { get; init; }

    public Action? Ends { get; init; }

    /// <summary>Whether the action ends slowly. <see cref="Ends"/> starts the end, and <see cref="Engagements.CompleteEnd"/> completes it.</summary>
    public bool EndsSlowly { get; init; }

    public Func<bool> Yields { get; init; } = static () => true;

    /// <summary>The menu button that ends the action, such as "CANCEL"; empty for none.</summary>
    public string EndButton { get; init; } = "";

    public string Refusal { get; init; } = "You can't do this now";
}
