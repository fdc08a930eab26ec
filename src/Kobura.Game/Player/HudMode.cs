/*
 * Lists the modes of MapHud; FirstSteps checks for Phone.
 */
namespace Kobura.Game.Player;

public enum HudMode
{
    Walking,
    FirstPerson,
    Phone,

    Hidden,
}
