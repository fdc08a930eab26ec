using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>A text that counts only while something holds in the story: "{condition} text", with a condition as in conversations.</summary>
/// <param name="Condition">Empty for a text that always counts.</param>
public sealed record ConditionalText(string Text, string Condition = "")
{
    /// <summary>Whether it counts now.</summary>
    public bool Holds(Scripts scripts) => scripts.Holds(Condition);

    public static ConditionalText Read(string text)
    {
        int close = text.StartsWith('{') ? text.IndexOf("} ", StringComparison.Ordinal) : -1;
        return close < 0 ? new(text) : new(text[(close + 2)..], text[1..close]);
    }
}
