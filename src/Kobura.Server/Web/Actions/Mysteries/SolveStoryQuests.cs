using System.Globalization;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Keeps which quests of the story the player has solved. Field: quests, each as "day/name", in the order in which they were solved,
/// between commas. Reply: OK; refused as a whole if one is of a day that the player hadn't reached.
/// </summary>
public sealed class SolveStoryQuests(KoburaDb db, StoryBook story) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var solved = await story.SolvedBy(ask.Player).ConfigureAwait(false);
        foreach (string quest in ask.Text("quests", 5000).Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            var day = StoryText.Days.FirstOrDefault(d => quest.StartsWith(string.Create(CultureInfo.InvariantCulture, $"{d.Number}/"), StringComparison.Ordinal));
            if (day is null || !day.Quests.Any(q => quest == StoryProgress.Mark(day.Number, q.Name)) || day.Number > StoryProgress.Reached(solved))
            {
                throw new Refusal("You haven't reached this quest yet");
            }

            if (solved.Add(quest))
            {
                db.Give(ask.Player.Id, StoryBook.Solved, quest);
            }
        }

        return Reply.Ok();
    }
}
