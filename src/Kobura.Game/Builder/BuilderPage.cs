using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>
/// A page in the panel of the builder. Mark a static field with <c>[Listed]</c> and it has a tab there, wherever its subsystem is.
/// </summary>
/// <param name="Icon">On its tab.</param>
/// <param name="Title">What players read over it and as the tab's tip.</param>
/// <param name="Make">Called each time the page opens.</param>
public sealed record BuilderPage(string Icon, string Title, Func<BuilderScreen, Widget> Make)
{
    /// <summary>Whether the page is there now.</summary>
    public Func<BuilderScreen, bool> IsShown { get; init; } = static _ => true;
}
