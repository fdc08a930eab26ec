namespace Kobura.Game.Combat;

/// <summary>How a follower fights. Saved games store the numbers, so the order must not change.</summary>
public enum RecruitStyle
{
    /// <summary>Splashes enemies near the follower.</summary>
    Patrol,

    /// <summary>Splashes enemies near the player.</summary>
    Guard,

    /// <summary>Splashes all enemies in sight.</summary>
    Aggressive,
}
