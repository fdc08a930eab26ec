namespace Kobura.Game.Combat;

/// <summary>What the player has chosen in the list of challenges.</summary>
internal sealed class RangeChoice
{
    /// <summary>What a filter says to the server while it lets all through.</summary>
    private const string Any = "Any";

    private readonly int[] _chosen = new int[4];

    public bool IsDone { get; set; }

    /// <summary>The filters: scenarios, kinds, goals and targets; empty until the server has answered.</summary>
    public IReadOnlyList<string[]> Values { get; set; } = [];

    /// <summary>The place of a filter's value, from 1; 0 for all.</summary>
    public int this[int filter]
    {
        get => _chosen[filter];
        set => _chosen[filter] = value;
    }

    public string Text(int filter) => _chosen[filter] == 0 ? Any : Values[filter][_chosen[filter] - 1];
}
