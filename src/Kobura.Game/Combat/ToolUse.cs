namespace Kobura.Game.Combat;

/// <summary>The use of a carried tool.</summary>
public enum ToolUse
{
    /// <summary>Swung like a foam sword.</summary>
    Swing,

    /// <summary>Aimed from the avatar's eyes.</summary>
    Aim,

    /// <summary>Wipes paint off the ground, on hands and knees.</summary>
    Clean,
}
