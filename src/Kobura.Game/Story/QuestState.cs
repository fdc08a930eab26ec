namespace Kobura.Game.Story;

/// <summary>The usual states of a quest.</summary>
public static class QuestState
{
    public const string unassigned = "unassigned";
    public const string active = "active";
    public const string success = "success";
}
