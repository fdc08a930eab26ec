using System.Globalization;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>The story's days and quests, and what the player has solved. Reply: <see cref="JSONSolvedQuests"/> as JSON.</summary>
[ReadsOnly]
public sealed class GetCurrentQuests(StoryBook story) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var solved = await story.SolvedBy(ask.Player).ConfigureAwait(false);
        var reply = new JSONSolvedQuests();
        foreach (var day in StoryText.Days)
        {
            foreach (string kind in StoryQuest.Kinds)
            {
                StoryQuest[] quests = [.. day.Quests.Where(q => q.Kind == kind)];
                if (quests.Length > 0 || kind == StoryQuest.Mandatory)
                {
                    reply.jsonQuestParent.Add(new()
                    {
                        day_number = day.Number,
                        countQuestsOfType = quests.Length,
                        quest_type = kind,
                        chapter = day.Name,
                        chapter_name_sub = day.Title,
                        sprite = day.Picture,
                    });
                }

                reply.jsonSolvedQuests.AddRange(quests.Select((q, i) => new JSONSolvedQuests.JSONSolvedQuest
                {
                    aid = reply.jsonSolvedQuests.Count + i + 1,
                    bid = solved.Contains($"{day.Number}/{q.Name}") ? 1 : 0,
                    day_number = day.Number,
                    chapter = day.Name,
                    quest_order = i,
                    quest_segment_name = q.Name,
                    quest_type = kind,
                    quest_title = q.Title,
                    quest_description = q.Tells,
                }));
            }
        }

        reply.totalAccomplishments = string.Create(CultureInfo.InvariantCulture, $"{reply.jsonSolvedQuests.Count(static q => q.bid != 0)} / {reply.jsonSolvedQuests.Count}");
        return StoryJson.Write(reply);
    }
}
