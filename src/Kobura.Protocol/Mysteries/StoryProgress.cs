/*
 * Works out how far a player has come in the story. CreateUnsolved lists the quests by day and
 * kind, With then marks those that the player has solved, and only after that do IsDone and
 * Reached give the player's state, because they read the bid that With sets. Solved quests are
 * passed as a set of texts in the format of Mark.
 */
using System.Globalization;

namespace Kobura.Protocol.Mysteries;

public static class StoryProgress
{
    /// <summary>
    /// Quest keys are unique only within their day, so the day is part of the mark: quest "door" of
    /// day 3 becomes "3/door".
    /// </summary>
    public static string Mark(int day, string quest) => string.Create(CultureInfo.InvariantCulture, $"{day}/{quest}");

    /// <summary>
    /// Gives the first day with an unsolved mandatory quest, or the last day once there is none.
    /// The story needs at least one day.
    /// </summary>
    public static int Reached(JSONSolvedQuests told) =>
        (StoryText.Days.FirstOrDefault(d => !IsDone(told, d.Number)) ?? StoryText.Days[^1]).Number;

    /// <summary>
    /// Optional and follow-up quests don't count, and a day without mandatory quests is done from
    /// the start.
    /// </summary>
    public static bool IsDone(JSONSolvedQuests told, int day) =>
        told.jsonSolvedQuests.All(q => q.day_number != day || q.quest_type != QVRJSONStoryQuest.Mandatory || q.bid != 0);

    public static JSONSolvedQuests BuiltIn() => CreateUnsolved(StoryText.Days.SelectMany(static d => d.Quests.Select(q => (d.Number, q))));

    /// <summary>
    /// Leaves out quests that aren't live, and those whose day or kind the story doesn't have.
    /// </summary>
    public static JSONSolvedQuests CreateUnsolved(IEnumerable<(int Day, QVRJSONStoryQuest Quest)> all)
    {
        var told = new JSONSolvedQuests();
        var byDay = all.Where(static q => q.Quest.isLIVE).ToLookup(static q => q.Day, static q => q.Quest);
        foreach (var day in StoryText.Days)
        {
            foreach (string kind in QVRJSONStoryQuest.Kinds)
            {
                QVRJSONStoryQuest[] quests = [.. byDay[day.Number].Where(q => q.quest_type == kind)];
                // A day gets its mandatory heading even with a count of 0, so that it appears in
                // the list at all.
                if (quests.Length > 0 || kind == QVRJSONStoryQuest.Mandatory)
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

                // Taken before the list grows, so that numbers run on across days and kinds: after
                // 4 quests, the next three get 5, 6 and 7, while their quest_order starts again at
                // 0.
                int before = told.jsonSolvedQuests.Count;
                told.jsonSolvedQuests.AddRange(quests.Select((q, i) => new JSONSolvedQuests.JSONSolvedQuest
                {
                    aid = before + i + 1,
                    day_number = day.Number,
                    chapter = day.Name,
                    quest_order = i,
                    quest_segment_name = q.quest,
                    quest_type = kind,
                    quest_title = q.name,
                    quest_description = q.quest_description,
                    quest_after = q.after,
                }));
            }
        }

        return told;
    }

    /// <summary>
    /// Changes the given object and returns it. Quests missing from the set are reset to 0, so a
    /// repeated call replaces the earlier result.
    /// </summary>
    public static JSONSolvedQuests With(this JSONSolvedQuests told, IReadOnlySet<string> solved)
    {
        foreach (var quest in told.jsonSolvedQuests)
        {
            quest.bid = solved.Contains(Mark(quest.day_number, quest.quest_segment_name)) ? 1 : 0;
        }

        told.totalAccomplishments = string.Create(CultureInfo.InvariantCulture, $"{told.jsonSolvedQuests.Count(static q => q.bid != 0)} / {told.jsonSolvedQuests.Count}");
        return told;
    }
}
