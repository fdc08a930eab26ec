namespace Kobura.Protocol.Economy;

public enum WheelPrize
{
    /// <summary>A frame for the player's picture. <see cref="WheelSlot.Amount"/> says which frame.</summary>
    Frame,

    Loyalty,

    /// <summary>Points for special unlocks.</summary>
    Points,

    /// <summary>The choice of a colour for the light of the player's blaster.</summary>
    Light,

    /// <summary>More shots of power paint in each box.</summary>
    Paint,
}
