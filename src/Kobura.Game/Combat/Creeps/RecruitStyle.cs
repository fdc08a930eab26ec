namespace Kobura.Game.Combat;

/// <summary>How a follower fights. The order is that of saved numbers.</summary>
public enum RecruitStyle
{
    /// <summary>Splashes creeps near her.</summary>
    Patrol,

    /// <summary>Stays with the player, and splashes creeps near them.</summary>
    Guard,

    /// <summary>Splashes all creeps in view.</summary>
    Aggressive,
}
