namespace Kobura.Engine;

/// <summary>Where the clips of a layer move something, the layer covers all layers added before it.</summary>
public sealed class AnimatorLayer(string name, AnimatorParameters parameters)
{
    private readonly Dictionary<string, AnimatorState> _states = [];

    public string Name { get; } = name;

    public float Weight { get; init; } = 1f;

    /// <summary>The bones that the layer may move; null for all.</summary>
    public BoneMask? Mask { get; init; }

    public IReadOnlyDictionary<string, AnimatorState> States => _states;

    internal AnimatorState? First { get; private set; }

    internal List<AnimatorTransition> TransitionsFromAny { get; } = [];

    public AnimatorState Add(string state, AnimatorMotion? motion)
    {
        var added = new AnimatorState(state, motion);
        _states.Add(state, added);
        First ??= added;
        return added;
    }

    /// <summary>Adds a transition that happens when all conditions hold. <see cref="AnimatorCondition"/> tells how they are written.</summary>
    /// <param name="from">Null for a transition from any state.</param>
    /// <param name="after">Rounds that the current state must have played first.</param>
    /// <param name="blend">Seconds of the change from one state to the other.</param>
    /// <remarks>
    /// Transitions from any state are tried first. Only the first one whose conditions hold counts. If it leads to the present state, that state's
    /// own transitions are tried.
    /// </remarks>
    public void Go(string? from, string to, string when = "", float blend = 0.2f, float after = 0f) =>
        Add(from, to, when, blend, after, unless: false);

    public void GoUnless(string from, string to, string holds, float blend = 0.2f, float after = 0f) =>
        Add(from, to, holds, blend, after, unless: true);

    private void Add(string? from, string to, string when, float blend, float after, bool unless) =>
        (from is null ? TransitionsFromAny : _states[from].Transitions).Add(new AnimatorTransition
        {
            To = _states[to],
            When = AnimatorCondition.Parse(when, parameters),
            IsNegated = unless,
            BlendSeconds = blend,
            LeastRounds = after,
        });
}
