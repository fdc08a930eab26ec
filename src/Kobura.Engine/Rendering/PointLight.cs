namespace Kobura.Engine;

public sealed class PointLight : Component
{
    public Color Color { get; set; } = Color.FromHex("#FFE2B0");

    public float Strength { get; set; } = 1f;

    public float ReachMetres { get; set; } = 8f;

    /// <summary>The room whose walls stop the light, as a box in the world; null for none. Ceilings let the light through.</summary>
    public Bounds? Room { get; set; }

    /// <summary>Whether the lamp moves nearly all the time. The light of all other lamps is kept from frame to frame.</summary>
    public bool IsCarried { get; set; }

    public bool NightOnly { get; set; }
}
