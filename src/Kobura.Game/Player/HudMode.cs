namespace Kobura.Game.Player;

public enum HudMode
{
    Walking,
    FirstPerson,
    Phone,

    /// <summary>No display, such as in talks and in the editor.</summary>
    Hidden,
}
