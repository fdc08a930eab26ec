namespace Kobura.Game.Poses;

/// <summary>A pose that an animation passes through.</summary>
public sealed record KeyFrame
{
    public const int Shortest = 1, Longest = 50;

    public KeptPose Pose { get; init; } = new();

    /// <summary>Tenths of a second from the frame before; at the first one those from the last, for an animation that repeats.</summary>
    public int Takes { get; init; } = 5;

    public bool IsWhole => Pose.IsWhole && Takes is >= Shortest and <= Longest;
}
