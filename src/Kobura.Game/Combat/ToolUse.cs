namespace Kobura.Game.Combat;

public enum ToolUse
{
    Swing,

    Aim,

    /// <summary>Wiping paint off the ground.</summary>
    Clean,
}
