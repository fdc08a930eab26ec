using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Stores the quests of the story that the player has solved. Field: "quests", each as "day/name", in the order in which
/// they were solved, separated by commas. Reply: OK. Refuses the whole list if a quest is from a day that the player hasn't reached.
/// </summary>
public sealed class SolveStoryQuests(KoburaDb db, StoryBook story) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var told = await story.QuestsOf(ask.Player);
        foreach (string mark in ask.Text("quests", 5000).Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            if (told.jsonSolvedQuests.Find(q => mark == StoryProgress.Mark(q.day_number, q.quest_segment_name)) is not { } quest || quest.day_number > StoryProgress.Reached(told))
            {
                throw new Refusal("You haven't reached this quest yet");
            }

            if (quest.bid == 0)
            {
                quest.bid = 1;
                db.Give(ask.Player.Id, StoryBook.SolvedQuestPossession, mark);
            }
        }

        return Reply.Ok();
    }
}
