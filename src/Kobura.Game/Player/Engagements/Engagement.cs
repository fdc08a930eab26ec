using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>
/// Something that an avatar is busy with, such as sitting or talking. Each kind is defined once; details are given at its beginning: <c>Begin(Sitting
/// with { With = seat, Ends = StandUp })</c>.
/// </summary>
/// <param name="Name">Two of the same name are of the same kind.</param>
/// <param name="Needs">What has to be free before it begins.</param>
/// <param name="Bars">Something that needs one of these can begin only when this has ended.</param>
public sealed record Engagement(string Name, Bars Needs, Bars Bars)
{
    /// <summary>The partner, the thing or the place; when it goes, this ends.</summary>
    public SceneObject? With { get; init; }

    /// <summary>What happens as soon as everything that is in the way has ended.</summary>
    public Action? Begins { get; init; }

    /// <summary>What happens when it is over, for any reason.</summary>
    public Action? Ends { get; init; }

    /// <summary><see cref="Ends"/> is only the start of the end: it is over when <see cref="Engagements.Over"/> says so.</summary>
    public bool EndsSlowly { get; init; }

    /// <summary>Whether something else may end it now; if not, that is refused.</summary>
    public Func<bool> Yields { get; init; } = static () => true;

    /// <summary>The button of the action menu that ends it, such as "CANCEL"; empty for none. What hands put down is <see cref="IInHands"/>.</summary>
    public string WayOut { get; init; } = "";

    /// <summary>What the player reads when it refuses something.</summary>
    public string Refusal { get; init; } = "You can't do this now";
}
