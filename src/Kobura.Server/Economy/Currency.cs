namespace Kobura.Server.Economy;

public enum Currency
{
    Loyalty,

    /// <summary>Points for special unlocks.</summary>
    Points,

    Spins,

    Gold,

    Gems,
}
