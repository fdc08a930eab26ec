using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Story;

/// <summary>A thing that matters to a quest, as the table "things" describes it. Empty texts mean none.</summary>
public sealed record KeyItem
{
    private readonly Script? _condition;
    private readonly IReadOnlyList<(Script? Condition, string Text)> _labels, _remarks;

    private KeyItem(TextBlock entry, Scripts scripts, string number)
    {
        string Field(string name) => Numbered(entry[name]);
        string Numbered(string text) => number.Length > 0 ? text.Replace("#", number, StringComparison.Ordinal) : text;
        Name = Numbered(entry.Name);
        string from = $"Thing \"{Name}\"";
        (Place, Found, Model) = (Field("place") is { Length: > 0 } place ? place : AllStaticMemberVariable.SCENE_GIRL_QZ, Field("found"), Field("model"));
        (Conversation, Behind, IsTaken) = (Field("conversation"), Field("behind"), entry["stays"].Length == 0);
        Hangs = entry["hangs"].Length > 0;
        _condition = Field("when") is { Length: > 0 } when ? scripts.Compile("return " + when, from) : null;
        _labels = [.. entry.All("label").Select(l => Read(Numbered(l), scripts, from))];
        _remarks = [.. entry.All("says").Select(l => Read(Numbered(l), scripts, from))];
        Action = scripts.Compile(Field("then"), from);
        float[] at = Numbers(Field("at"));
        IsPlaced = at.Length > 2;
        (At, Turn) = IsPlaced ? (new Vector3(at[0], at[1], at[2]), at.ElementAtOrDefault(3)) : default;
    }

    public string Name { get; }

    public string Place { get; private init; }

    public string Behind { get; }

    public string Found { get; }

    public string Model { get; private init; }

    public string Conversation { get; }

    public bool IsTaken { get; }

    public bool Hangs { get; }

    public Script Action { get; }

    public bool IsPlaced { get; private init; }

    public Vector3 At { get; private init; }

    public float Turn { get; private init; }

    /// <summary>Returns one thing, or several if the entry has "numbers".</summary>
    internal static IEnumerable<KeyItem> Read(TextBlock entry, Scripts scripts) =>
        entry["numbers"] is { Length: > 0 } most
            ? Enumerable.Range(1, int.Parse(most, CultureInfo.InvariantCulture)).Select(n => new KeyItem(entry, scripts, $"{n}"))
            : [new KeyItem(entry, scripts, "")];

    /// <param name="row">A row of the table "where".</param>
    internal KeyItem Lie(TextLine row)
    {
        float[] at = Numbers(row[2]);
        return this with { Place = row[1], At = new Vector3(at[0], at[1], at[2]), Turn = at.ElementAtOrDefault(3), IsPlaced = true, Model = row.Cells.Count > 3 ? row[3] : Model };
    }

    public bool IsWanted(Scripts scripts) => scripts.Holds(_condition);

    /// <summary>What the player can do with the thing now; empty for nothing.</summary>
    public string Label(Scripts scripts) => First(_labels, scripts);

    /// <summary>The player's thought about the thing while there is nothing to do with it.</summary>
    public string Remark(Scripts scripts) => First(_remarks, scripts);

    private static float[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];

    private static string First(IReadOnlyList<(Script? Condition, string Text)> texts, Scripts scripts) => texts.FirstOrDefault(t => scripts.Holds(t.Condition)).Text ?? "";

    private static (Script? Condition, string Text) Read(string text, Scripts scripts, string from)
    {
        var (said, condition) = ConditionalText.Read(text);
        return (condition.Length == 0 ? null : scripts.Compile("return " + condition, from), said);
    }
}
