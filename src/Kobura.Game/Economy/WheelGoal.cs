using Kobura.Stage;

namespace Kobura.Game.Economy;

/// <summary>Something that unlocks after a number of wins at the wheel of fortune. List yours with <see cref="ListedAttribute"/>.</summary>
public sealed record WheelGoal(int Wins, string Name)
{
    public bool IsForQZ { get; init; }
}
