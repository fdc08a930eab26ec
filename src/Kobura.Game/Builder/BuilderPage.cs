using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>A page in the panel of the builder. A static field marked with <c>[Listed]</c> adds one.</summary>
/// <param name="Make">Called each time the page opens.</param>
public sealed record BuilderPage(string Icon, string Title, Func<BuilderScreen, Widget> Make)
{
    public Func<BuilderScreen, bool> IsShown { get; init; } = static _ => true;
}
