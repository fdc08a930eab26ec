using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>
/// Reads conversations. They run from line to line:
/// <code>
/// = Dialogue/Title
/// She (happy, wave): Good morning!      somebody speaks, with an expression and movements
/// > The bell rings.                     a narrator tells what happens
/// ! Variable.Met = true                 a script
/// * How are you? -> fine                an answer for the player, which leads to an entry
/// -> end                                continues at an entry; "end" ends the conversation
/// -> Dialogue/Kimi_Nakano               continues in another conversation
/// @ fine                                here an entry begins
/// {Variable.Met} She: You again!        a line may begin with a condition
/// # a note
/// </code>
/// Faults are reported with file and line number. Lines that can't be read are left out.
/// </summary>
public sealed class ConversationReader(Scripts scripts, Log log)
{
    private Conversation? _open;

    public List<string> Faults { get; } = [];

    public IReadOnlyList<Conversation> Read(string text, string file)
    {
        var all = new List<Conversation>();
        _open = null;
        int number = 0;
        foreach (string line in text.Split('\n').Select(static l => l.Trim()))
        {
            string from = $"{file}({++number})";
            if (line.StartsWith("= ", StringComparison.Ordinal))
            {
                all.Add(_open = new Conversation(line[2..].Trim(), from));
            }
            else if (line.Length > 0 && line[0] != '#' && ReadLine(line, from) is { } fault)
            {
                Faults.Add($"{from}: {fault}");
                log.Warn(Faults[^1]);
            }
        }

        CheckTargets(all);
        return all;
    }

    /// <summary>Returns the line's fault, or null.</summary>
    private string? ReadLine(string line, string from)
    {
        if (_open is null)
        {
            return "this stands before the first conversation";
        }

        if (line[0] == '@')
        {
            return _open.AddEntry(line[1..].Trim()) ? null : "there is already an entry of that name";
        }

        Script? condition = null;
        if (line[0] == '{')
        {
            int close = line.IndexOf("} ", StringComparison.Ordinal);
            if (close < 0)
            {
                return "the condition has no end";
            }

            condition = scripts.Compile("return " + line[1..close], from);
            line = line[(close + 2)..].Trim();
        }

        var step = Step(line, from, condition);
        if (condition is { IsFaulty: true } || step?.Action is { IsFaulty: true })
        {
            return "the script is faulty";
        }

        if (step is null)
        {
            return "nobody speaks";
        }

        _open.Add(step);
        return step.Gestures.FirstOrDefault(static p => !Speakers.CanPlay(p)) is { } unknown ? $"there is no expression or movement \"{unknown}\"" : null;
    }

    private DialogueStep? Step(string line, string from, Script? condition)
    {
        string rest = line.Length > 2 ? line[2..].Trim() : "";
        switch (line[..Math.Min(2, line.Length)])
        {
            case "->":
                return new(StepKind.Go, from, condition) { Target = rest };
            case "! ":
                return new(StepKind.Do, from, condition) { Action = scripts.Compile(rest, from), ActionText = rest };
            case "> ":
                return new(StepKind.Say, from, condition) { Text = rest };
            case "* ":
                string[] halves = rest.Split("->", 2, StringSplitOptions.TrimEntries);
                return new(StepKind.Choice, from, condition) { Text = halves[0], Target = halves.ElementAtOrDefault(1) ?? "" };
        }

        int colon = line.IndexOf(": ", StringComparison.Ordinal);
        if (colon < 0)
        {
            return null;
        }

        string[] speaker = line[..colon].Split('(', 2, StringSplitOptions.TrimEntries);
        return new(StepKind.Say, from, condition)
        {
            Speaker = speaker[0],
            Gestures = speaker.Length < 2 ? [] : speaker[1].TrimEnd(')').Split(',', StringSplitOptions.TrimEntries),
            Text = line[(colon + 2)..].Trim(),
        };
    }

    private void CheckTargets(List<Conversation> all)
    {
        foreach (var conversation in all)
        {
            foreach (var step in conversation.Steps.Where(s => !Conversation.IsOtherConversation(s.Target) && !conversation.Has(s.Target)))
            {
                Faults.Add($"{step.Source}: there is no entry \"{step.Target}\"");
                log.Warn(Faults[^1]);
            }
        }
    }
}
