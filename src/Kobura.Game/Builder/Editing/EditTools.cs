namespace Kobura.Game.Builder;

/// <summary>Properties of a thing that the player can change.</summary>
[Flags]
public enum EditTools
{
    None = 0,
    Move = 1,
    Turn = 2,
    Size = 4,
    Color = 8,
    All = Move | Turn | Size | Color,
}
