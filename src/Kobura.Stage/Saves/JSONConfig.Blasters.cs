namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    /// <summary>Colour of the light in which the player's blaster points, "#" and six hexadecimal digits.</summary>
    public string LASER_COLOR_HEX = "#A651FF";

    /// <summary>One hears the avatar breathe while it aims.</summary>
    public bool BREATH = true;

    /// <summary>The view comes close to the shoulder whenever the player aims.</summary>
    public bool AUTO_ON;

    /// <summary>Metres to which it comes then, and how far beside the head it looks.</summary>
    public float SHOULDER_AWAY = 1.15f, SHOULDER_ASIDE = 0.75f;
}
