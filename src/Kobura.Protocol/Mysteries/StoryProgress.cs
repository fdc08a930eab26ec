using System.Globalization;

namespace Kobura.Protocol.Mysteries;

/// <summary>What follows from the quests that a player has solved, each written as "day/name".</summary>
public static class StoryProgress
{
    public static string Mark(int day, string quest) => string.Create(CultureInfo.InvariantCulture, $"{day}/{quest}");

    /// <summary>The last day that is open: each opens once all mandatory quests of the one before are solved.</summary>
    public static int Reached(IReadOnlySet<string> solved) =>
        (StoryText.Days.FirstOrDefault(d => !IsDone(d, solved)) ?? StoryText.Days[^1]).Number;

    public static bool IsDone(StoryDay day, IReadOnlySet<string> solved) =>
        day.Quests.All(q => q.Kind != StoryQuest.Mandatory || solved.Contains(Mark(day.Number, q.Name)));

    /// <summary>All days and quests, with what is solved.</summary>
    public static JSONSolvedQuests Tell(IReadOnlySet<string> solved)
    {
        var told = new JSONSolvedQuests();
        foreach (var day in StoryText.Days)
        {
            foreach (string kind in StoryQuest.Kinds)
            {
                StoryQuest[] quests = [.. day.Quests.Where(q => q.Kind == kind)];
                if (quests.Length > 0 || kind == StoryQuest.Mandatory)
                {
                    told.jsonQuestParent.Add(new()
                    {
                        day_number = day.Number,
                        countQuestsOfType = quests.Length,
                        quest_type = kind,
                        chapter = day.Name,
                        chapter_name_sub = day.Title,
                        sprite = day.Picture,
                    });
                }

                int before = told.jsonSolvedQuests.Count;
                told.jsonSolvedQuests.AddRange(quests.Select((q, i) => new JSONSolvedQuests.JSONSolvedQuest
                {
                    aid = before + i + 1,
                    bid = solved.Contains(Mark(day.Number, q.Name)) ? 1 : 0,
                    day_number = day.Number,
                    chapter = day.Name,
                    quest_order = i,
                    quest_segment_name = q.Name,
                    quest_type = kind,
                    quest_title = q.Title,
                    quest_description = q.Tells,
                    quest_after = q.After,
                }));
            }
        }

        told.totalAccomplishments = string.Create(CultureInfo.InvariantCulture, $"{told.jsonSolvedQuests.Count(static q => q.bid != 0)} / {told.jsonSolvedQuests.Count}");
        return told;
    }
}
