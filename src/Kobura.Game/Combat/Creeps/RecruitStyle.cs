namespace Kobura.Game.Combat;

/// <summary>How a follower fights. Saved games store the numbers, so the order must not change.</summary>
public enum RecruitStyle
{
    Patrol,

    Guard,

    Aggressive,
}
