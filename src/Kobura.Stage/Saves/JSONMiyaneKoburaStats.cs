using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>The heroine's counters.</summary>
public sealed partial class JSONMiyaneKoburaStats : LastingRecord
{
    /// <summary>Experience points.</summary>
    public int miyanesExp;

    /// <summary>Sponge range, copied to the game state at start.</summary>
    public int miyanesSpongeRange = 100;

    /// <summary>Sponge effect, also copied to the game state at start.</summary>
    public int miyanesSpongeEffect = 10;
}
