namespace Kobura.Engine;

/// <summary>A lamp that lights what is near it.</summary>
public sealed class PointLight : Component
{
    public Color Color { get; set; } = Color.FromHex("#FFE2B0");

    public float Strength { get; set; } = 1f;

    /// <summary>Metres after which nothing of it is left.</summary>
    public float Range { get; set; } = 8f;

    /// <summary>The room whose walls hold its light, as a box in the world; null outdoors. Ceilings let it through.</summary>
    public Bounds? Room { get; set; }

    /// <summary>It moves nearly all the time. The light of all others is gathered only when one of them changes.</summary>
    public bool IsCarried { get; set; }

    /// <summary>Shines only after sunset.</summary>
    public bool NightOnly { get; set; }
}
