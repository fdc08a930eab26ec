using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Its object is in the middle of the seat's surface and faces the same way as the sitter.</summary>
public sealed class Seat : Component
{
    /// <summary>Null lets the hands lie on a table in front of the seat, if there is one.</summary>
    public SeatHands? Hands { get; init; }

    public SceneObject? Sitter => Claims.HolderOf(Object);

    public bool IsFree => Sitter is null;

    /// <summary>Whether the seat is for riding or sliding. Nobody sits down there to rest.</summary>
    public bool IsSaddle { get; init; }

    /// <summary>People take a seat before they sit down. False if another person has it.</summary>
    public bool Take(SceneObject who) => Claims.TryTake(Object, who);

    public void Leave(SceneObject who) => Claims.Leave(Object, who);
}
