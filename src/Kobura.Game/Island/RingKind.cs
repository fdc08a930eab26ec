namespace Kobura.Game.Island;

/// <summary>What happens to whoever steps into a ring of the island.</summary>
public enum RingKind
{
    Easier, Harder, Reload, Waves,
}
