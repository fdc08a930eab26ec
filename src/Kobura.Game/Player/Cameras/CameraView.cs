/*
 * Views that code can ask for; ClearView checks sight lines in Shoulder.
 */
namespace Kobura.Game.Player;

public enum CameraView
{
    Shoulder,
    Eyes,
    Phone,

    Selfie,
}
