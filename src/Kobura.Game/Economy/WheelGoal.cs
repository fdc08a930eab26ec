using Kobura.Stage;

namespace Kobura.Game.Economy;

/// <summary>Something that opens once so many slots of the wheel of fortune are won. List yours with <see cref="ListedAttribute"/>.</summary>
public sealed record WheelGoal(int Wins, string Name)
{
    /// <summary>Other editions open it otherwise.</summary>
    public bool IsForQZ { get; init; }
}
