using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>The heroine's counters.</summary>
public sealed partial class JSONMiyaneKoburaStats : LastingRecord
{
    public int miyanesWalkingSpeed = 5;
    public int miyanesWalkingSpeedMax = 5;

    /// <summary>Experience points.</summary>
    public int miyanesExp;

    /// <summary>Basket counter.</summary>
    public int miyaneBaskets;
    public int miyanesSpongeLevel;

    /// <summary>Sponge range, copied to the game state at start.</summary>
    public int miyanesSpongeRange = 100;

    /// <summary>Sponge effect, copied likewise.</summary>
    public int miyanesSpongeEffect = 10;

    /// <summary>Loyalty points collected.</summary>
    public int totalCollectedLoyalty;
}
