namespace Kobura.Game.Combat;

internal sealed class RangeChoice
{
    private const string Any = "Any";

    private readonly int[] _chosen = new int[4];

    public bool IsDone { get; set; }

    /// <summary>Empty until the server has answered.</summary>
    public IReadOnlyList<string[]> Values { get; set; } = [];

    /// <summary>Index of the filter's chosen value, from 1; 0 for all.</summary>
    public int this[int filter]
    {
        get => _chosen[filter];
        set => _chosen[filter] = value;
    }

    public string Text(int filter) => _chosen[filter] == 0 ? Any : Values[filter][_chosen[filter] - 1];
}
