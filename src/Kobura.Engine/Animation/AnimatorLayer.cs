namespace Kobura.Engine;

/// <summary>
/// A set of states of which one plays. Higher layers cover lower ones where their clips move something, within their
/// mask. The first state that is added is the one that a layer starts with.
/// </summary>
public sealed class AnimatorLayer(string name, AnimatorParameters parameters)
{
    private readonly Dictionary<string, AnimatorState> _states = [];

    public string Name { get; } = name;

    public float Weight { get; init; } = 1f;

    /// <summary>The bones that the layer may move; null for all.</summary>
    public BoneMask? Mask { get; init; }

    public IReadOnlyDictionary<string, AnimatorState> States => _states;

    internal AnimatorState? First { get; private set; }

    /// <summary>Transitions that start from any state.</summary>
    internal List<AnimatorTransition> Ways { get; } = [];

    public AnimatorState Add(string state, AnimatorMotion? motion)
    {
        var added = new AnimatorState(state, motion);
        _states.Add(state, added);
        First ??= added;
        return added;
    }

    /// <summary>Leads from a state (null: from any other) to another when all conditions hold; see <see cref="AnimatorCondition"/>.</summary>
    /// <param name="after">Rounds of the first state's motion that must have played.</param>
    /// <param name="blend">Seconds in which one goes over into the other.</param>
    /// <remarks>
    /// Ways from any state are checked first, in the order in which they were added. A layer stays in a state
    /// as long as such a way to it is open and no earlier one is.
    /// </remarks>
    public void Go(string? from, string to, string when = "", float blend = 0.2f, float after = 0f) =>
        Add(from, to, when, blend, after, unless: false);

    /// <summary>Leads away as soon as one of the conditions no longer holds.</summary>
    public void GoUnless(string from, string to, string holds, float blend = 0.2f, float after = 0f) =>
        Add(from, to, holds, blend, after, unless: true);

    private void Add(string? from, string to, string when, float blend, float after, bool unless) =>
        (from is null ? Ways : _states[from].Ways).Add(new AnimatorTransition
        {
            To = _states[to],
            When = AnimatorCondition.Parse(when, parameters),
            Unless = unless,
            Blend = blend,
            After = after,
        });
}
