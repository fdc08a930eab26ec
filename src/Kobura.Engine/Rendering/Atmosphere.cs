using System.Numerics;

namespace Kobura.Engine;

/// <summary>Sun, sky and haze of a world. A scene sets it up; the time of day may change it each frame.</summary>
public sealed class Atmosphere : WorldSystem
{
    private readonly Dictionary<Material, (Color Tint, Shading Shading, float Wetness)> _surfaces = [];

    /// <summary>Direction in which the sunlight (or moonlight) travels.</summary>
    public Vector3 SunDirection { get; set; } = Vector3.Normalize(new Vector3(-0.5f, -0.8f, 0.35f));

    public Color SunColor { get; set; } = Color.FromHex("#FFF6E6");

    /// <summary>Colour of places that the sun doesn't reach.</summary>
    public Color Shadow { get; set; } = Color.FromHex("#A9AFD6");

    /// <summary>Strength of the shadows: 1 in sunlight, nearly 0 under thick clouds.</summary>
    public float Shadowing { get; set; } = 1f;

    public Color SkyTop { get; set; } = Color.FromHex("#8FC3F0");

    public Color SkyHorizon { get; set; } = Color.FromHex("#E4F1FB");

    /// <summary>Colour below the horizon.</summary>
    public Color Ground { get; set; } = Color.FromHex("#C9DFB4");

    public Color Fog { get; set; } = Color.FromHex("#DCEBF7");

    /// <summary>Metres from the viewer at which the haze begins.</summary>
    public float FogStart { get; set; } = 60f;

    /// <summary>Metres from the viewer from which only haze is visible.</summary>
    public float FogEnd { get; set; } = 350f;

    /// <summary>Darkness of the night: 0 by day, 1 at its darkest. Lamps and lit windows follow it.</summary>
    public float Night { get; set; }

    /// <summary>Part of the painted sky that clouds cover, 0 to 1.</summary>
    public float Clouds { get; set; } = 0.45f;

    /// <summary>Whether all materials stay dry here, even those that are wet elsewhere.</summary>
    public bool IsDry { get; set; }

    /// <summary>A sky box instead of the painted sky: six square pictures side by side (right, left, up, down, front, back).</summary>
    public Texture? SkyBox { get; set; }

    /// <summary>Sets the look of a material in the light of this world. Other worlds can share the material and give it another look.</summary>
    public void Light(Material material, Color tint, Shading? shading = null, float wetness = 0f) =>
        _surfaces[material] = (tint, shading ?? material.Shading, wetness);

    /// <summary>Applies the materials' looks of this world before it is drawn.</summary>
    internal void Shine()
    {
        foreach (var (material, look) in _surfaces)
        {
            (material.Tint, material.Shading, material.Wetness) = look;
        }
    }
}
