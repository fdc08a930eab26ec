using System.Numerics;
using Kobura.Game.Story;

namespace Kobura.Game.Npc;

public sealed record Habits
{
    public Vector3 ArrivalPlace { get; init; }

    public Vector3 FavouritePlace { get; init; }

    public string PastimeMovement { get; init; } = "";

    /// <summary>Direction of the favourite activity in degrees; null if it can take place anywhere near the favourite place.</summary>
    public float? Turn { get; init; }

    public IReadOnlyList<(Vector3 At, float Turn)> Posts { get; init; } = [];

    public bool IsBoundToPlace { get; init; }

    /// <summary>The school class, such as "1-A"; empty or "?" for people without lessons.</summary>
    public string Class { get; init; } = "";

    public IReadOnlyList<ConditionalText> Lines { get; init; } =
    [
        new("Have you seen the old cherry tree today?"), new("I forgot my homework on the bench!"), new("Let us meet at the cafe after school."),
    ];
}
