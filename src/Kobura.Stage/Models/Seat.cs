using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>
/// A place to sit. Its object stands in the middle of the seat's surface and looks where the sitter looks. It is taken before sitting down, so that it
/// has one sitter.
/// </summary>
public sealed class Seat : Component
{
    /// <summary>Where the sitter's hands belong; null where they lie on a table before the seat, or in the lap.</summary>
    public SeatHands? Hands { get; init; }

    public SceneObject? Sitter => Claims.HolderOf(Object);

    public bool IsFree => Sitter is null;

    /// <summary>Whether the seat is on something to ride. Nobody rests on such a seat.</summary>
    public bool IsSaddle { get; init; }

    /// <summary>Takes the seat for a sitter. Returns whether that worked.</summary>
    public bool Take(SceneObject who) => Claims.Take(Object, who);

    /// <summary>Leaves the seat; does nothing if somebody else sits there.</summary>
    public void Leave(SceneObject who) => Claims.Leave(Object, who);
}
