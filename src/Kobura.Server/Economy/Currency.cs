namespace Kobura.Server.Economy;

/// <summary>What players pay with.</summary>
public enum Currency
{
    Loyalty,

    /// <summary>Points for special unlocks.</summary>
    Points,

    /// <summary>Turns of the wheel of fortune.</summary>
    Spins,

    /// <summary>Small avatars find and earn gold; it buys surprises.</summary>
    Gold,

    /// <summary>Gems are rarer than gold; they buy uniforms and strength.</summary>
    Gems,
}
