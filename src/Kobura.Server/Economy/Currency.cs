namespace Kobura.Server.Economy;

/// <summary>With what players pay.</summary>
public enum Currency
{
    Loyalty,

    /// <summary>Points for special unlocks.</summary>
    Points,

    /// <summary>Turns of the wheel of fortune.</summary>
    Spins,
}
