using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>
/// One way through a conversation: <see cref="Line"/> is being said; <see cref="Finish"/> tells that it was heard to its
/// end, after which there may be <see cref="Choices"/>; <see cref="Continue"/> and <see cref="Choose"/> lead on.
/// </summary>
public sealed class Talk
{
    private const int MostSteps = 1000;

    private readonly Scripts _scripts;
    private readonly Func<string, Conversation?>? _others;
    private Conversation? _last;
    private int _at;
    private bool _isHeard;

    /// <param name="entry">Where it begins.</param>
    /// <param name="others">Finds conversations by title, for lines that lead on into another one.</param>
    /// <param name="last">Follows when it has come to its end.</param>
    public Talk(Conversation conversation, Scripts scripts, string entry = "", Func<string, Conversation?>? others = null, Conversation? last = null)
    {
        (Conversation, _scripts, _others, _last) = (conversation, scripts, others, last);
        _at = conversation.Find(entry);
        Continue();
    }

    public Conversation Conversation { get; private set; }

    /// <summary>Null once the conversation is over.</summary>
    public DialogueStep? Line { get; private set; }

    /// <summary>What the player may answer; empty if the conversation goes on by itself.</summary>
    public IReadOnlyList<DialogueStep> Choices { get; private set; } = [];

    public bool IsOver => Line is null && Choices.Count == 0;

    /// <summary>All has been said, and the last line was heard.</summary>
    public bool IsSaid => _isHeard && Choices.Count == 0 && _at >= Conversation.Steps.Count;

    /// <summary>Runs what stands between this line and whatever is said next.</summary>
    public void Finish()
    {
        if (!_isHeard)
        {
            _isHeard = true;
            Advance();
        }
    }

    /// <summary>Goes on to the next line. While there are choices, one must be chosen.</summary>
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

                Choices = [.. steps.Skip(_at).Take(end - _at).Where(s => _scripts.Holds(s.Condition))];
                _at = end;
                if (Choices.Count > 0)
                {
                    return;
                }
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

        // Entries that only point at each other never say anything.
        _at = Conversation.Steps.Count;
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
