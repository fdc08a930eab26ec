using System.Numerics;

namespace Kobura.Stage.Models;

public enum HandWork
{
    /// <summary>The hands lie flat on something, such as a table.</summary>
    Lie,

    /// <summary>The hands hold ropes.</summary>
    Hold,

    /// <summary>The hands play on keys.</summary>
    Play,
}

/// <summary>Where the hands of a sitting person belong.</summary>
/// <param name="Right">Place of the right hand, in metres from the middle of the seat. The left hand mirrors it.</param>
public sealed record SeatHands(HandWork Work, Vector3 Right);
