namespace Kobura.Game.Combat;

/// <summary>What a carried tool is good for.</summary>
public enum ToolUse
{
    /// <summary>Swung, as a foam sword.</summary>
    Swing,

    /// <summary>Aimed with the avatar's own eyes.</summary>
    Aim,

    /// <summary>Wipes paint off the ground, on hands and knees.</summary>
    Clean,
}
