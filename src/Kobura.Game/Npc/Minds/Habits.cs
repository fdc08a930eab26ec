using System.Numerics;
using Kobura.Game.Story;

namespace Kobura.Game.Npc;

/// <summary>What is a creature's own: where it belongs, and what it says.</summary>
public sealed record Habits
{
    /// <summary>Where it comes from in the morning and goes in the evening.</summary>
    public Vector3 Home { get; init; }

    /// <summary>Where it likes to be.</summary>
    public Vector3 Heart { get; init; }

    /// <summary>The movement with which it passes its time there; empty for none.</summary>
    public string Pastime { get; init; } = "";

    /// <summary>Degrees to which it looks while it does that, exactly at its heart; null if any place near there will do.</summary>
    public float? Turn { get; init; }

    /// <summary>All places where it does that, if there are several.</summary>
    public IReadOnlyList<(Vector3 At, float Turn)> Posts { get; init; } = [];

    /// <summary>Never goes far from there.</summary>
    public bool Stays { get; init; }

    /// <summary>Such as "1-A"; empty without lessons.</summary>
    public string Class { get; init; } = "";

    /// <summary>What it says to others of its age.</summary>
    public IReadOnlyList<ConditionalText> Lines { get; init; } =
    [
        new("Have you seen the old cherry tree today?"), new("I forgot my homework on the bench!"), new("Let us meet at the cafe after school."),
    ];
}
