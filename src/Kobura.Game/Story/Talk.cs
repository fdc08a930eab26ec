using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>
/// A run through a conversation. <see cref="Line"/> is being said. Call <see cref="Finish"/> when the player has heard the whole line. This fills
/// <see cref="Choices"/> if the player has to answer. <see cref="Continue"/> and <see cref="Choose"/> lead to the next line.
/// </summary>
public sealed class Talk
{
    private const int MostStepsBetweenLines = 1000;

    private readonly Scripts _scripts;
    private readonly Func<string, Conversation?>? _findConversation;
    private readonly ISet<DialogueStep>? _givenAnswers;
    private Conversation? _farewell;
    private int _nextIndex;
    private bool _isHeard;

    /// <param name="others">Finds conversations by title, for lines that continue in another one.</param>
    /// <param name="last">A farewell that follows the conversation; null for none.</param>
    /// <param name="known">The answers that the player has given, also in earlier talks. Those that lead to nothing new aren't offered.</param>
    public Talk(
        Conversation conversation, Scripts scripts, string entry = "", Func<string, Conversation?>? others = null, Conversation? last = null, ISet<DialogueStep>? known = null)
    {
        (Conversation, _scripts, _findConversation, _farewell, _givenAnswers) = (conversation, scripts, others, last, known);
        _nextIndex = conversation.IndexOf(entry);
        Continue();
    }

    public Conversation Conversation { get; private set; }

    /// <summary>The present line; null once the conversation is over.</summary>
    public DialogueStep? Line { get; private set; }

    /// <summary>The player's possible answers; empty if the conversation continues by itself.</summary>
    public IReadOnlyList<DialogueStep> Choices { get; private set; } = [];

    public bool IsOver => Line is null && Choices.Count == 0;

    public bool IsHeardToEnd => _isHeard && Choices.Count == 0 && _nextIndex >= Conversation.Steps.Count;

    public void Finish()
    {
        if (!_isHeard)
        {
            _isHeard = true;
            Advance();
        }
    }

    public void Continue()
    {
        Finish();
        if (Choices.Count == 0)
        {
            Line = _nextIndex < Conversation.Steps.Count ? Conversation.Steps[_nextIndex++] : null;
            _isHeard = false;
        }
    }

    public void Choose(DialogueStep choice)
    {
        if (Choices.Contains(choice))
        {
            _givenAnswers?.Add(choice);
            _nextIndex = choice.Target.Length > 0 ? GoTo(choice.Target) : _nextIndex;
            Choices = [];
            _isHeard = false;
            Continue();
        }
    }

    private void Advance()
    {
        for (int i = 0; i < MostStepsBetweenLines; i++)
        {
            if (_nextIndex >= Conversation.Steps.Count)
            {
                if (_farewell is null)
                {
                    return;
                }

                (Conversation, _farewell, _nextIndex) = (_farewell, null, 0);
            }

            var steps = Conversation.Steps;
            var step = steps[_nextIndex];
            if (step.Kind == StepKind.Choice)
            {
                int end = _nextIndex;
                while (end < steps.Count && steps[end].Kind == StepKind.Choice)
                {
                    end++;
                }

                DialogueStep[] all = [.. steps.Skip(_nextIndex).Take(end - _nextIndex).Where(s => _scripts.Holds(s.Condition))];
                Choices = RemoveKnown(all);
                if (Choices.Count > 0)
                {
                    _nextIndex = end;
                    return;
                }

                // If the player has asked all questions before, the conversation ends here.
                _nextIndex = all.Length > 0 ? steps.Count : end;
            }
            else if (!_scripts.Holds(step.Condition))
            {
                _nextIndex++;
            }
            else if (step.Kind == StepKind.Say)
            {
                return;
            }
            else
            {
                _nextIndex = step.Kind == StepKind.Go ? GoTo(step.Target) : _nextIndex + 1;
                if (step.Action is { } action)
                {
                    _scripts.Run(action);
                }
            }
        }

        // A circle of entries without a line ends the conversation.
        _nextIndex = Conversation.Steps.Count;
    }

    private IReadOnlyList<DialogueStep> RemoveKnown(DialogueStep[] choices)
    {
        DialogueStep[] left = [.. choices.Where(c => !IsKnown(c, []))];
        return left.Length < choices.Length && left.All(TakesLeave) ? [] : left;
    }

    private static bool TakesLeave(DialogueStep choice) => choice.Target is Conversation.End or Conversation.GoodbyeEntry;

    /// <summary>Whether the player has heard everything that can follow an answer, and no line of it has a condition or an effect.</summary>
    private bool IsKnown(DialogueStep choice, HashSet<int> seen)
    {
        if (_givenAnswers?.Contains(choice) != true || TakesLeave(choice) || choice.Target.Length == 0 || Conversation.IsOtherConversation(choice.Target))
        {
            return false;
        }

        var steps = Conversation.Steps;
        for (int at = Conversation.IndexOf(choice.Target); at < steps.Count && seen.Add(at);)
        {
            var step = steps[at];
            if (step.Condition is not null || step.Kind == StepKind.Do || Conversation.IsOtherConversation(step.Target))
            {
                return false;
            }

            if (step.Kind == StepKind.Choice)
            {
                return steps.Skip(at).TakeWhile(static s => s.Kind == StepKind.Choice).All(s => TakesLeave(s) || IsKnown(s, seen));
            }

            at = step.Kind == StepKind.Go ? Conversation.IndexOf(step.Target) : at + 1;
        }

        return true;
    }

    private int GoTo(string target)
    {
        var (title, entry) = Conversation.SplitTarget(target);
        if (title.Length > 0)
        {
            if (_findConversation?.Invoke(title) is not { } other)
            {
                return Conversation.Steps.Count;
            }

            Conversation = other;
        }

        return Conversation.IndexOf(entry);
    }
}
