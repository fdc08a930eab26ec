/*
 * Names the ways to change a thing, as flags so that IEditable.Tools can combine them.
 */
namespace Kobura.Game.Builder;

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
