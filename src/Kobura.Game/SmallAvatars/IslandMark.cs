using Kobura.Engine;

namespace Kobura.Game.SmallAvatars;

public sealed class IslandMark : Component
{
    /// <summary>One of the numbers in <see cref="Islands"/>.</summary>
    public int Island { get; set; }

    protected override void OnStart() => World.Get<Islands>().Selected = Island;
}
