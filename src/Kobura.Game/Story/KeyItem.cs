using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Story;

/// <summary>A thing that matters to a quest, as it is written in "items".</summary>
public sealed class KeyItem
{
    private readonly Script? _condition;

    internal KeyItem(TextBlock entry, Scripts scripts)
    {
        string from = $"Item \"{entry.Name}\"";
        (Name, Label, Found, Model) = (entry.Name, entry["label"], entry["found"], entry["model"]);
        (Conversation, IsTaken) = (entry["conversation"], entry["stays"].Length == 0);
        _condition = entry["when"] is { Length: > 0 } when ? scripts.Compile("return " + when, from) : null;
        Action = scripts.Compile(entry["then"], from);
        float[] at = [.. entry["at"].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];
        (At, Turn) = at.Length > 2 ? (new Vector3(at[0], at[1], at[2]), at.ElementAtOrDefault(3)) : default;
    }

    public string Name { get; }

    public string Label { get; }

    /// <summary>What the player is told after taking it.</summary>
    public string Found { get; }

    /// <summary>Template of its looks.</summary>
    public string Model { get; }

    /// <summary>Title of what it tells; empty for things to take.</summary>
    public string Conversation { get; }

    /// <summary>It is gone once the player has used it.</summary>
    public bool IsTaken { get; }

    public Script Action { get; }

    public Vector3 At { get; }

    /// <summary>Degrees.</summary>
    public float Turn { get; }

    /// <summary>Whether it is there for the player now.</summary>
    public bool IsWanted(Scripts scripts) => scripts.Holds(_condition);
}
