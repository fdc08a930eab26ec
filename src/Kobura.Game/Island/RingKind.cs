namespace Kobura.Game.Island;

/// <summary>Functions of the island's rings.</summary>
public enum RingKind
{
    Easier, Harder, Reload, Waves,
}
