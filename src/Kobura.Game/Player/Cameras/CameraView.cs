namespace Kobura.Game.Player;

public enum CameraView
{
    /// <summary>From behind, over the avatar's shoulder.</summary>
    Shoulder,

    /// <summary>Through the avatar's own eyes.</summary>
    Eyes,

    /// <summary>Through the phone that the avatar holds up.</summary>
    Phone,

    /// <summary>Through the phone, which looks back at the avatar.</summary>
    Selfie,
}
