using System.Numerics;

namespace Kobura.Stage.Models;

/// <summary>What the hands of a sitter do.</summary>
public enum HandWork
{
    /// <summary>They lie flat on something, such as a table.</summary>
    Lie,

    /// <summary>They hold ropes.</summary>
    Hold,

    /// <summary>They go over keys.</summary>
    Play,
}

/// <summary>Where the hands of a sitting person belong.</summary>
/// <param name="Right">The right one's place, in metres from the middle of the seat; the left one's is its mirror image.</param>
public sealed record SeatHands(HandWork Work, Vector3 Right);
