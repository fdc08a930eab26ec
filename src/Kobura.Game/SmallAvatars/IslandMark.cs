using Kobura.Engine;

namespace Kobura.Game.SmallAvatars;

/// <summary>Marks a scene as one of the islands. Arriving there selects the island.</summary>
public sealed class IslandMark : Component
{
    /// <summary>One of the numbers in <see cref="Islands"/>.</summary>
    public int Island { get; set; }

    protected override void OnStart() => World.Get<Islands>().Selected = Island;
}
