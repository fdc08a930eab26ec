using Kobura.Stage;

namespace Kobura.Game.Economy;

/// <summary>Something that unlocks after a number of wins at the wheel of fortune. Static members that are marked with [Listed] add goals.</summary>
public sealed record WheelGoal(int Wins, string Name)
{
    public bool IsForQZ { get; init; }
}
