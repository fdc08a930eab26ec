using System.Numerics;

namespace Kobura.Game.Npc;

/// <summary>What one of a group does.</summary>
/// <param name="At">Metres to the right of the group's middle and ahead of it.</param>
public sealed record GroupRole(Vector2 At)
{
    /// <summary>Movements, any of which comes next; none for standing there.</summary>
    public IReadOnlyList<string> Body { get; init; } = [];

    /// <summary>What the arms do meanwhile now and then.</summary>
    public IReadOnlyList<string> Arms { get; init; } = [];

    /// <summary>Looks where the group does instead of at the others.</summary>
    public bool LooksAhead { get; init; }

    /// <summary>The place of the body and the key of the instrument there; null for none.</summary>
    public (string Place, string Instrument)? Holds { get; init; }
}
