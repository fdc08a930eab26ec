namespace Kobura.Protocol.Economy;

/// <summary>What a slot of the wheel of fortune gives.</summary>
public enum WheelPrize
{
    /// <summary>The frame of that number for the player's picture.</summary>
    Frame,

    /// <summary>So many loyalty points.</summary>
    Loyalty,

    /// <summary>So many points for special unlocks.</summary>
    Points,
}
