/*
 * Selects the keys, pose flags and action of a held tool.
 */
namespace Kobura.Game.Combat;

public enum ToolUse
{
    Swing,

    Aim,

    Clean,
}
