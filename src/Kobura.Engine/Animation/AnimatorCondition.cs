/*
 * Parse turns the text of a transition into tests, and Holds checks one test against an animator's
 * parameter values. Names become indices during parsing, so a parameter must exist before a
 * transition mentions it.
 */
using System.Globalization;

namespace Kobura.Engine;

/// <summary>
/// A test of one parameter, written "OnGround", "!OnGround", "Forward &gt; 0.5", "Forward &lt; 0.5" or "Status = 2".
/// Several are joined with "&amp;" and must all hold.
/// </summary>
internal readonly record struct AnimatorCondition(int Parameter, char Test, float Value)
{
    public bool Holds(ReadOnlySpan<float> values)
    {
        float now = values[Parameter];
        return Test switch
        {
            '>' => now > Value,
            '<' => now < Value,
            '=' => now == Value,
            _ => now != Value,
        };
    }

    /// <summary>
    /// Empty text gives no conditions, which AnimatorTransition.IsOpen treats as all holding.
    /// </summary>
    public static AnimatorCondition[] Parse(string text, AnimatorParameters parameters) =>
        [.. text.Split('&', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(t => One(t, parameters))];

    private static AnimatorCondition One(string text, AnimatorParameters parameters)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // A lone name tests for "not 0" and "!OnGround" for "equal to 0". The spaces around an
        // operator matter: "Forward>0.5" is a single word and would be looked up as a parameter
        // name.
        var (name, test, value) = words switch
        {
            [['!', .. var off]] => (off, '=', 0f),
            [var on] => (on, '!', 0f),
            [var n, ">" or "<" or "=", var v] => (n, words[1][0], float.Parse(v, CultureInfo.InvariantCulture)),
            _ => throw new FormatException($"\"{text}\" is no condition"),
        };
        int index = parameters.IndexOf(name);
        return index >= 0 ? new AnimatorCondition(index, test, value)
            : throw new FormatException($"The condition \"{text}\" names no parameter");
    }
}
