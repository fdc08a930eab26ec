using System.Numerics;
using Kobura.Game.Story;

namespace Kobura.Game.Npc;

/// <summary>The personal habits of a person or animal: its places, its favourite activity and its lines.</summary>
public sealed record Habits
{
    /// <summary>The place where it appears in the morning and leaves in the evening.</summary>
    public Vector3 Home { get; init; }

    /// <summary>Its favourite place.</summary>
    public Vector3 Heart { get; init; }

    /// <summary>The movement of its favourite activity; empty for none.</summary>
    public string Pastime { get; init; } = "";

    /// <summary>Direction of its favourite activity in degrees, exactly at the favourite place; null if any place nearby will do.</summary>
    public float? Turn { get; init; }

    /// <summary>All places of its favourite activity, if there are several.</summary>
    public IReadOnlyList<(Vector3 At, float Turn)> Posts { get; init; } = [];

    /// <summary>Whether it always stays near its favourite place.</summary>
    public bool Stays { get; init; }

    /// <summary>Its school class, such as "1-A"; empty without lessons.</summary>
    public string Class { get; init; } = "";

    /// <summary>What it says by itself.</summary>
    public IReadOnlyList<ConditionalText> Lines { get; init; } =
    [
        new("Have you seen the old cherry tree today?"), new("I forgot my homework on the bench!"), new("Let us meet at the cafe after school."),
    ];
}
