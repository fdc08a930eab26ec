using System.Numerics;

namespace Kobura.Stage.Models;

public enum HandWork
{
    LieFlat,

    HoldRopes,

    PlayKeys,
}

/// <param name="Right">Place of the right hand, in metres from the middle of the seat. The left hand mirrors it.</param>
public sealed record SeatHands(HandWork Work, Vector3 Right);
