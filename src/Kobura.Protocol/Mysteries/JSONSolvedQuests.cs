namespace Kobura.Protocol.Mysteries;

public sealed class JSONSolvedQuests
{
    public List<JSONSolvedQuest> jsonSolvedQuests = [];

    public List<JSONQuestParent> jsonQuestParent = [];

    public string totalAccomplishments = "";

    public sealed class JSONSolvedQuest
    {
        public int aid;

        /// <summary>Any number but 0 if the player has solved the quest.</summary>
        public int bid;

        public int day_number, quest_order;

        public string chapter = "";

        /// <summary>The quest's key, as in <see cref="QVRJSONObjective.quest"/>.</summary>
        public string quest_segment_name = "";

        public string quest_type = "";

        public string quest_title = "", quest_description = "";

        /// <summary>The quest that must be solved before this one appears; empty for none.</summary>
        public string quest_after = "";
    }

    public sealed class JSONQuestParent
    {
        public int day_number, countQuestsOfType;
        public string quest_type = "", chapter = "", chapter_name_sub = "", sprite = "";
    }
}
