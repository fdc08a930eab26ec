namespace Kobura.Game.Resources.Catalogues;

/// <summary>Where a girl is found at some time, and what she does there.</summary>
public sealed class ScheduleEntry
{
    public string keyNPC = "";

    /// <summary>"MONDAY" to "SUNDAY", or "ALLDAYS".</summary>
    public string keyDay = "ALLDAYS";

    /// <summary>"MORNING" or "NIGHT".</summary>
    public string keyDayTime = "MORNING";

    public string keyScene = "";

    /// <summary>A movement that goes on.</summary>
    public string keyAnimation = "";

    /// <summary>Name of the place where she stands.</summary>
    public string keySpawnPointStart = "";

    /// <summary>A quest and the state in which it must be; empty for always.</summary>
    public string keyQuestName = "", keyQuestState = "";
}
