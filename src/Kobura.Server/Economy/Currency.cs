namespace Kobura.Server.Economy;

/// <summary>With what players pay.</summary>
public enum Currency
{
    Loyalty,

    /// <summary>Points for special unlocks.</summary>
    Points,

    /// <summary>Turns of the wheel of fortune.</summary>
    Spins,

    /// <summary>What small avatars find and get; it buys surprises.</summary>
    Gold,

    /// <summary>Rarer than gold; they buy uniforms and strength.</summary>
    Gems,
}
