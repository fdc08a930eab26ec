using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>The heroine's counters.</summary>
public sealed partial class JSONMiyaneKoburaStats : LastingRecord
{
    /// <summary>Experience points.</summary>
    public int miyanesExp;

    /// <summary>Square of the reach of the player's sponge in metres, times 65.</summary>
    public int miyanesSpongeRange = 100;

    /// <summary>Spots of paint that the sponge wipes away at once, less 7.</summary>
    public int miyanesSpongeEffect = 10;
}
