using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>A static field marked with <c>[Listed]</c> adds a page to the builder.</summary>
public sealed record BuilderPage(string Icon, string Title, Func<BuilderScreen, Widget> Make)
{
    public Func<BuilderScreen, bool> IsShown { get; init; } = static _ => true;
}
