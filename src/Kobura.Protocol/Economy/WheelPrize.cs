namespace Kobura.Protocol.Economy;

/// <summary>The prize of a slot of the wheel of fortune.</summary>
public enum WheelPrize
{
    /// <summary>A frame for the player's picture. The amount is its number.</summary>
    Frame,

    /// <summary>Loyalty points.</summary>
    Loyalty,

    /// <summary>Points for special unlocks.</summary>
    Points,

    /// <summary>A colour for the light of the player's blaster.</summary>
    Light,

    /// <summary>More shots of power paint in each box.</summary>
    Paint,
}
