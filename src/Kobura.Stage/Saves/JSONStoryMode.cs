using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed class JSONStoryMode : LastingRecord
{
    public bool playerCanPostHighscore = true;

    public List<string> firstTimeAccomplished = [];

    public List<JSONStoryModeQuest> storymodeQuests = [];
    public List<JSONStoryModeVariable> storymodeVariables = [];
    public List<JSONStoryModeVariableInt> storymodeVariablesInt = [];
    public List<string> storymodeScannedIdentityCards = ["Miyane Kobura"];
    public string weekday = "MONDAY";

    public bool isNight;

    /// <summary>The scene in which the story goes on when this record is loaded; empty for the player's present one.</summary>
    public string place = "";

    public int reputation = 20;

    /// <summary>Events that have already changed the reputation.</summary>
    public List<string> reputationList = [];

    public List<string> discoveryList = [];

    public int getNumberOfAccomplishedQuests() => storymodeQuests.Count(static q => q.questState == "success");

    /// <summary>Notes the quest down, so that the next call gives false.</summary>
    public bool firstTimeAccomplishedQuest(string questName)
    {
        bool first = firstTimeAccomplishedQuestDoNotAdd(questName);
        if (first)
        {
            firstTimeAccomplished.Add(questName);
        }

        return first;
    }

    public bool firstTimeAccomplishedQuestDoNotAdd(string questName) => !firstTimeAccomplished.Contains(questName);

    public void fixDuplicatedEntries() => storymodeQuests = [.. storymodeQuests.DistinctBy(static q => q.questName)];

    public sealed class JSONStoryModeQuest
    {
        public string questName = "", questState = "";
    }

    public sealed class JSONStoryModeVariable
    {
        public string variableName = "";
        public bool variableValue;
    }

    public sealed class JSONStoryModeVariableInt
    {
        public string variableName = "";
        public int variableValue;
    }
}
