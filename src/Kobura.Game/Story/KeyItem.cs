/*
 * Holds what a quest thing is and what can be done with it, read from a text block. Read makes one
 * or more items from a block, and the constructor compiles their conditions and action once.
 * PlacedBy makes a copy at another place. The item keeps no progress itself: IsPresent, Label and
 * Remark evaluate the conditions anew on each call, so their answers change with the story.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Story;

/// <summary>A thing that matters to a quest, as the table "things" describes it. Texts that it doesn't have are empty.</summary>
public sealed record KeyItem
{
    private readonly Script? _condition;
    /// <summary>
    /// The order matters, because the first text whose condition holds is used.
    /// </summary>
    private readonly IReadOnlyList<(Script? Condition, string Text)> _labels, _remarks;

    private KeyItem(TextBlock entry, Scripts scripts, string number)
    {
        string Field(string name) => Numbered(entry[name]);
        // With number "3", "Speaker #" becomes "Speaker 3". Without a number, "#" stays as it is.
        string Numbered(string text) => number.Length > 0 ? text.Replace("#", number, StringComparison.Ordinal) : text;
        Name = Numbered(entry.Name);
        string from = $"Thing \"{Name}\"";
        (Scene, UsedMessage, ModelTemplate) = (Field("place") is { Length: > 0 } place ? place : AllStaticMemberVariable.SCENE_GIRL_QZ, Field("found"), Field("model"));
        (ConversationTitle, LockName, IsUsedUp) = (Field("conversation"), Field("behind"), entry["stays"].Length == 0);
        IsOnWall = entry["hangs"].Length > 0;
        // The table holds a bare expression; "return " turns it into a script that gives a value.
        _condition = Field("when") is { Length: > 0 } when ? scripts.Compile("return " + when, from) : null;
        _labels = [.. entry.All("label").Select(l => Read(Numbered(l), scripts, from))];
        _remarks = [.. entry.All("says").Select(l => Read(Numbered(l), scripts, from))];
        Action = scripts.Compile(Field("then"), from);
        float[] at = Numbers(Field("at"));
        // A position needs three numbers. A fourth is the turn in degrees, 0 if it is missing;
        // with fewer than three the item has no position.
        HasPosition = at.Length > 2;
        (At, TurnDegrees) = HasPosition ? (new Vector3(at[0], at[1], at[2]), at.ElementAtOrDefault(3)) : default;
    }

    public string Name { get; }

    public string Scene { get; private init; }

    public string LockName { get; }

    public string UsedMessage { get; }

    public string ModelTemplate { get; private init; }

    public string ConversationTitle { get; }

    /// <summary>
    /// True unless the entry has some text under "stays".
    /// </summary>
    public bool IsUsedUp { get; }

    public bool IsOnWall { get; }

    public Script Action { get; }

    public bool HasPosition { get; private init; }

    public Vector3 At { get; private init; }

    public float TurnDegrees { get; private init; }

    /// <summary>
    /// An entry with "numbers" 3 gives three items, numbered 1 to 3; one without gives a single
    /// item. The name of a numbered entry should contain "#", since KeyItemManager needs distinct
    /// names.
    /// </summary>
    internal static IEnumerable<KeyItem> Read(TextBlock entry, Scripts scripts) =>
        entry["numbers"] is { Length: > 0 } most
            ? Enumerable.Range(1, int.Parse(most, CultureInfo.InvariantCulture)).Select(n => new KeyItem(entry, scripts, $"{n}"))
            : [new KeyItem(entry, scripts, "")];

    /// <param name="row">A row of the table "where".</param>
    internal KeyItem PlacedBy(TextLine row)
    {
        // Unlike in the constructor, three numbers are required here, or the index throws. The
        // copy shares the compiled scripts, and its model changes only if the row has a fourth
        // cell.
        float[] at = Numbers(row[2]);
        return this with { Scene = row[1], At = new Vector3(at[0], at[1], at[2]), TurnDegrees = at.ElementAtOrDefault(3), HasPosition = true, ModelTemplate = row.Cells.Count > 3 ? row[3] : ModelTemplate };
    }

    public bool IsPresent(Scripts scripts) => scripts.Holds(_condition);

    /// <summary>What the player can do with the thing now; empty for nothing.</summary>
    public string Label(Scripts scripts) => First(_labels, scripts);

    /// <summary>The player's thought about the thing while there is nothing to do with it.</summary>
    public string Remark(Scripts scripts) => First(_remarks, scripts);

    private static float[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];

    /// <summary>
    /// If no condition holds, the default pair has a null text, which becomes an empty one.
    /// </summary>
    private static string First(IReadOnlyList<(Script? Condition, string Text)> texts, Scripts scripts) => texts.FirstOrDefault(t => scripts.Holds(t.Condition)).Text ?? "";

    private static (Script? Condition, string Text) Read(string text, Scripts scripts, string from)
    {
        var (said, condition) = ConditionalText.Read(text);
        return (condition.Length == 0 ? null : scripts.Compile("return " + condition, from), said);
    }
}
