using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>
/// A place to sit. Its object stands in the middle of the seat's surface and faces the same way as the sitter. People take a seat before they sit
/// down, so that only one goes there.
/// </summary>
public sealed class Seat : Component
{
    /// <summary>Where the sitter's hands belong; null if they lie in the lap, or on a table in front of the seat.</summary>
    public SeatHands? Hands { get; init; }

    public SceneObject? Sitter => Claims.HolderOf(Object);

    public bool IsFree => Sitter is null;

    /// <summary>Whether the seat is on something to ride. Nobody rests on such a seat.</summary>
    public bool IsSaddle { get; init; }

    public bool Take(SceneObject who) => Claims.Take(Object, who);

    public void Leave(SceneObject who) => Claims.Leave(Object, who);
}
