namespace Kobura.Game.Combat;

/// <summary>How a follower fights. Saved games store the numbers, so the order must not change.</summary>
public enum RecruitStyle
{
    /// <summary>Splashes creeps near her.</summary>
    Patrol,

    /// <summary>Stays with the player, and splashes creeps near them.</summary>
    Guard,

    /// <summary>Splashes all creeps in view.</summary>
    Aggressive,
}
