using Kobura.Game.Story.Riddles;

namespace Kobura.Game.Story;

/// <summary>Finds the answers that lead to success in a conversation, by reading the conversation itself.</summary>
internal static class RightAnswers
{
    private const string ReputationLossMark = "†-†";

    private const string Chess = "CHESS";

    /// <summary>The answers that give the player a quest; empty if it begins by itself.</summary>
    public static IReadOnlyList<string> ToBegin(Quest quest) => To($"Quest[\"{quest.questName}\"] = \"active\"", $"Story/{quest.Giver.Replace(' ', '_')}");

    /// <summary>The answers that end a quest well, or the solutions of its riddle; empty if there are no questions.</summary>
    public static IReadOnlyList<string> ToEnd(Quest quest) => quest.Riddle switch
    {
        "" => To($"SuccessMyQuest(\"{quest.questName}\")", ""),
        Chess => [.. ChessRiddle.All.Select(static r => $"{r.FromSquare}-{r.ToSquare}")],
        _ => [.. Homeworks.Answers(quest.Riddle)],
    };

    /// <summary>The fewest answers that reach a script without costing reputation.</summary>
    private static IReadOnlyList<string> To(string script, string first)
    {
        var stories = DialogueManager.Instance.Conversations.Where(static c => c.Title.StartsWith("Story/", StringComparison.Ordinal));
        return stories.OrderByDescending(c => c.Title == first).Select(c => FewestAnswers(c, script)).FirstOrDefault(static w => w is not null) ?? [];
    }

    private static IReadOnlyList<string>? FewestAnswers(Conversation talk, string script)
    {
        var next = new PriorityQueue<(int At, IReadOnlyList<string> Said), int>([((0, []), 0)]);
        var seen = new HashSet<int>();
        while (next.TryDequeue(out var way, out _))
        {
            if (way.At >= talk.Steps.Count || !seen.Add(way.At))
            {
                continue;
            }

            var step = talk.Steps[way.At];
            if (step.ActionText.Contains(script, StringComparison.Ordinal))
            {
                return way.Said;
            }

            if (step.ActionText.Contains(ReputationLossMark, StringComparison.Ordinal))
            {
                continue;
            }

            if (step.Kind == StepKind.Choice)
            {
                Add(Target(step), [.. way.Said, step.Text]);
            }
            else if (step.Kind == StepKind.Go)
            {
                Add(Target(step), way.Said);
            }

            if (step.Kind switch { StepKind.Go => step.Condition is not null, StepKind.Choice => !EndsAnswers(way.At), _ => true })
            {
                Add(way.At + 1, way.Said);
            }

            int Target(DialogueStep to) => to.Target.Length > 0 ? talk.IndexOf(to.Target) : way.At + 1;
        }

        return null;

        // Whether this is the last answer of a list from which the player must choose. If each answer has a condition, the list can be empty, and the
        // conversation continues.
        bool EndsAnswers(int at) =>
            talk.Steps.ElementAtOrDefault(at + 1)?.Kind != StepKind.Choice
                && talk.Steps.Take(at + 1).Reverse().TakeWhile(static s => s.Kind == StepKind.Choice).Any(static s => s.Condition is null);

        void Add(int at, IReadOnlyList<string> said) => next.Enqueue((at, said), said.Count);
    }
}
