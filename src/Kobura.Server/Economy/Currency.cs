namespace Kobura.Server.Economy;

public enum Currency
{
    Loyalty,

    /// <summary>Points for special unlocks.</summary>
    Points,

    Spins,

    /// <summary>Common money of small avatars.</summary>
    Gold,

    /// <summary>Rare money of small avatars.</summary>
    Gems,
}
