namespace Kobura.Game.Combat;

public enum ToolUse
{
    Swing,

    Aim,

    /// <summary>Wipes paint off the ground, on hands and knees.</summary>
    Clean,
}
