namespace Kobura.Game.Player;

/// <summary>From where the player sees the avatar's world.</summary>
public enum CameraView
{
    /// <summary>From behind, over the avatar's shoulder.</summary>
    Shoulder,

    /// <summary>With the avatar's own eyes.</summary>
    Eyes,

    /// <summary>Through the phone that the avatar holds up.</summary>
    Phone,

    /// <summary>The phone looks back at the avatar.</summary>
    Selfie,
}
