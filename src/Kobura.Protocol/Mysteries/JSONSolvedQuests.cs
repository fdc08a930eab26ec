namespace Kobura.Protocol.Mysteries;

/// <summary>How far a player has come in the story.</summary>
public sealed class JSONSolvedQuests
{
    public List<JSONSolvedQuest> jsonSolvedQuests = [];

    /// <summary>The days, each with one entry for each kind of its quests.</summary>
    public List<JSONQuestParent> jsonQuestParent = [];

    public string totalAccomplishments = "";

    public sealed class JSONSolvedQuest
    {
        public int aid;

        /// <summary>Not 0 once the player has solved it.</summary>
        public int bid;

        public int day_number, quest_order;

        /// <summary>Its day in words, as <see cref="JSONQuestParent.chapter"/> has it.</summary>
        public string chapter = "";

        /// <summary>The name by which things and people solve it.</summary>
        public string quest_segment_name = "";

        /// <summary>Mandatory, Optional or Followup.</summary>
        public string quest_type = "";

        public string quest_title = "", quest_description = "";

        /// <summary>Players hear of it once that quest is solved; empty for at once.</summary>
        public string quest_after = "";
    }

    public sealed class JSONQuestParent
    {
        public int day_number, countQuestsOfType;
        public string quest_type = "", chapter = "", chapter_name_sub = "", sprite = "";
    }
}
