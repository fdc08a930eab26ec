using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>
/// A run through a conversation. <see cref="Line"/> is being said. <see cref="Finish"/> tells that the line was heard to its
/// end; then there may be <see cref="Choices"/>. <see cref="Continue"/> and <see cref="Choose"/> lead to the next line.
/// </summary>
public sealed class Talk
{
    private const int MostSteps = 1000;

    private readonly Scripts _scripts;
    private readonly Func<string, Conversation?>? _others;
    private readonly ISet<DialogueStep>? _known;
    private Conversation? _last;
    private int _at;
    private bool _isHeard;

    /// <param name="others">Finds conversations by title, for lines that continue in another one.</param>
    /// <param name="last">The conversation that follows at the end; null for none.</param>
    /// <param name="known">The answers that the player has given, also in earlier talks. Those that lead to nothing new aren't offered.</param>
    public Talk(
        Conversation conversation, Scripts scripts, string entry = "", Func<string, Conversation?>? others = null, Conversation? last = null, ISet<DialogueStep>? known = null)
    {
        (Conversation, _scripts, _others, _last, _known) = (conversation, scripts, others, last, known);
        _at = conversation.Find(entry);
        Continue();
    }

    public Conversation Conversation { get; private set; }

    /// <summary>The present line; null once the conversation is over.</summary>
    public DialogueStep? Line { get; private set; }

    /// <summary>The player's possible answers; empty if the conversation continues by itself.</summary>
    public IReadOnlyList<DialogueStep> Choices { get; private set; } = [];

    public bool IsOver => Line is null && Choices.Count == 0;

    public bool IsSaid => _isHeard && Choices.Count == 0 && _at >= Conversation.Steps.Count;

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
            Line = _at < Conversation.Steps.Count ? Conversation.Steps[_at++] : null;
            _isHeard = false;
        }
    }

    public void Choose(DialogueStep choice)
    {
        if (Choices.Contains(choice))
        {
            _known?.Add(choice);
            _at = choice.Target.Length > 0 ? GoTo(choice.Target) : _at;
            Choices = [];
            _isHeard = false;
            Continue();
        }
    }

    private void Advance()
    {
        for (int i = 0; i < MostSteps; i++)
        {
            if (_at >= Conversation.Steps.Count)
            {
                if (_last is null)
                {
                    return;
                }

                (Conversation, _last, _at) = (_last, null, 0);
            }

            var steps = Conversation.Steps;
            var step = steps[_at];
            if (step.Kind == StepKind.Choice)
            {
                int end = _at;
                while (end < steps.Count && steps[end].Kind == StepKind.Choice)
                {
                    end++;
                }

                DialogueStep[] all = [.. steps.Skip(_at).Take(end - _at).Where(s => _scripts.Holds(s.Condition))];
                Choices = New(all);
                if (Choices.Count > 0)
                {
                    _at = end;
                    return;
                }

                // If the player has asked all questions before, the conversation ends here.
                _at = all.Length > 0 ? steps.Count : end;
            }
            else if (!_scripts.Holds(step.Condition))
            {
                _at++;
            }
            else if (step.Kind == StepKind.Say)
            {
                return;
            }
            else
            {
                _at = step.Kind == StepKind.Go ? GoTo(step.Target) : _at + 1;
                if (step.Action is { } action)
                {
                    _scripts.Run(action);
                }
            }
        }

        // A circle of entries without a line ends the conversation.
        _at = Conversation.Steps.Count;
    }

    /// <summary>Returns none if only the goodbye is left.</summary>
    private IReadOnlyList<DialogueStep> New(DialogueStep[] choices)
    {
        DialogueStep[] left = [.. choices.Where(c => !IsKnown(c, []))];
        return left.Length < choices.Length && left.All(TakesLeave) ? [] : left;
    }

    private static bool TakesLeave(DialogueStep choice) => choice.Target is Conversation.End or Conversation.Bye;

    /// <summary>Whether the player has heard everything that can follow an answer, and no line of it has a condition or an effect.</summary>
    private bool IsKnown(DialogueStep choice, HashSet<int> seen)
    {
        if (_known?.Contains(choice) != true || TakesLeave(choice) || choice.Target.Length == 0 || Conversation.IsOther(choice.Target))
        {
            return false;
        }

        var steps = Conversation.Steps;
        for (int at = Conversation.Find(choice.Target); at < steps.Count && seen.Add(at);)
        {
            var step = steps[at];
            if (step.Condition is not null || step.Kind == StepKind.Do || Conversation.IsOther(step.Target))
            {
                return false;
            }

            if (step.Kind == StepKind.Choice)
            {
                return steps.Skip(at).TakeWhile(static s => s.Kind == StepKind.Choice).All(s => TakesLeave(s) || IsKnown(s, seen));
            }

            at = step.Kind == StepKind.Go ? Conversation.Find(step.Target) : at + 1;
        }

        return true;
    }

    private int GoTo(string target)
    {
        var (title, entry) = Conversation.Part(target);
        if (title.Length > 0)
        {
            if (_others?.Invoke(title) is not { } other)
            {
                return Conversation.Steps.Count;
            }

            Conversation = other;
        }

        return Conversation.Find(entry);
    }
}
