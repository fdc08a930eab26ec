namespace Kobura.Game.Island;

/// <summary>What happens in a ring of the island.</summary>
public enum RingKind
{
    Easier, Harder, Reload, Waves,
}
