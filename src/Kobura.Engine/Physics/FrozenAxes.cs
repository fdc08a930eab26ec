namespace Kobura.Engine;

/// <summary>Directions and axes of the world in which a body may not move or turn.</summary>
[Flags]
public enum FrozenAxes
{
    None = 0,
    MoveX = 1,
    MoveY = 2,
    MoveZ = 4,
    Move = MoveX | MoveY | MoveZ,
    TurnX = 8,
    TurnY = 16,
    TurnZ = 32,
    Turn = TurnX | TurnY | TurnZ,
}
