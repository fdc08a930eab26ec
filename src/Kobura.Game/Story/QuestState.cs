/*
 * Names the quest states that other code sets and compares as plain strings.
 */
namespace Kobura.Game.Story;

public static class QuestState
{
    public const string unassigned = "unassigned";
    public const string active = "active";
    public const string success = "success";
}
