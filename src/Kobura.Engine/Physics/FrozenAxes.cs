namespace Kobura.Engine;

/// <summary>The axes are those of the world, not of the body.</summary>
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
