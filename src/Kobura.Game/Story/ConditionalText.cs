using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>A text with a condition, written as "{condition} text". Conditions are the same as in conversations.</summary>
public sealed record ConditionalText(string Text, string Condition = "")
{
    public bool Holds(Scripts scripts) => scripts.Holds(Condition);

    public static ConditionalText Read(string text)
    {
        int close = text.StartsWith('{') ? text.IndexOf("} ", StringComparison.Ordinal) : -1;
        return close < 0 ? new(text) : new(text[(close + 2)..], text[1..close]);
    }
}
