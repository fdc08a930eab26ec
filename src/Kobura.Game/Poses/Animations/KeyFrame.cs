namespace Kobura.Game.Poses;

/// <summary>A pose that an animation passes through.</summary>
public sealed record KeyFrame
{
    public const int Shortest = 1, Longest = 50, Marks = 5;

    public KeptPose Pose { get; init; } = new();

    /// <summary>Tenths of a second from the frame before; at the first one those from the last, for an animation that repeats.</summary>
    public int Takes { get; init; } = 5;

    /// <summary>Number of the colour that marks it in the list, from 0 on.</summary>
    public int Mark { get; init; }

    /// <summary>It stays in the list, but the animation doesn't pass through it.</summary>
    public bool IsSkipped { get; init; }

    /// <summary>The whole body turns the long way round to it, as in a spin.</summary>
    public bool GoesRound { get; init; }

    public bool IsWhole => Pose.IsWhole && Takes is >= Shortest and <= Longest && Mark is >= 0 and < Marks;
}
