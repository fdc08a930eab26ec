namespace Kobura.Game.Combat;

/// <summary>How somebody fights who comes along with the player. The order is that of saved numbers.</summary>
public enum RecruitStyle
{
    /// <summary>Splashes whatever comes near her.</summary>
    Patrol,

    /// <summary>Stays with the player, and splashes whatever comes near them.</summary>
    Guard,

    /// <summary>Splashes whatever she sees.</summary>
    Aggressive,
}
