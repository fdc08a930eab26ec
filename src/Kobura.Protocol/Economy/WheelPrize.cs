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

    /// <summary>The colour of the light in which the player's blaster points.</summary>
    Light,

    /// <summary>So many more shots of power paint in each box.</summary>
    Paint,
}
