using System.Numerics;

namespace Kobura.Game.Npc;

/// <param name="At">Metres to the right of the group's middle, and metres in front of it.</param>
public sealed record GroupRole(Vector2 At)
{
    /// <summary>Movements that follow each other at random; empty for standing.</summary>
    public IReadOnlyList<string> Body { get; init; } = [];

    public IReadOnlyList<string> Arms { get; init; } = [];

    public bool IsFacingForward { get; init; }

    public (string Place, string Instrument)? HeldInstrument { get; init; }
}
