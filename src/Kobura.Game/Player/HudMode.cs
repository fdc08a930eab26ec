namespace Kobura.Game.Player;

/// <summary>The parts of the heads-up display that are shown.</summary>
public enum HudMode
{
    /// <summary>The usual display, for a view from behind the avatar.</summary>
    Walking,

    /// <summary>The display with a crosshair, for a view through the avatar's eyes.</summary>
    FirstPerson,

    /// <summary>The display for the phone, with hints about its keys.</summary>
    Phone,

    /// <summary>No display, for pictures and scenes that play by themselves.</summary>
    Hidden,
}
