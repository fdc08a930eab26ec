namespace Kobura.Game.Player;

public enum CameraView
{
    Shoulder,
    Eyes,
    Phone,

    /// <summary>Through the phone, which looks back at the avatar.</summary>
    Selfie,
}
