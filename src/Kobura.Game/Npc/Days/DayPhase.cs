/*
 * Numbers the phases so that the lessons, CLASS_REGULAR to CLASS_MUSIC, form one unbroken range,
 * which SchoolBell tests by comparison.
 */
namespace Kobura.Game.Npc;

/// <summary>Saved games contain these names.</summary>
public enum DayPhase
{
    OFF = 0,
    BEFORE_SCHOOL = 1,
    SCHOOL_STARTS = 2,
    CLASS_REGULAR = 3,
    CLASS_SPORT = 4,
    CLASS_GYM = 5,
    CLASS_MUSIC = 6,
    AFTER_SCHOOL = 7,
    BED_TIME = 8,
    MISSION_OVER = 9,
}
