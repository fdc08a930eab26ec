namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public string LASER_COLOR_HEX = "#A651FF";

    /// <summary>Whether the avatar's breath is audible while it aims.</summary>
    public bool BREATH = true;

    /// <summary>Whether <see cref="SHOULDER_AWAY"/> sets the camera's distance while the player aims.</summary>
    public bool AUTO_ON;

    /// <summary>Metres by which the camera is behind the avatar's head, and to its side, while the avatar aims.</summary>
    public float SHOULDER_AWAY = 1.15f, SHOULDER_ASIDE = 0.75f;
}
