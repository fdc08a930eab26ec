using System.Numerics;

namespace Kobura.Engine;

public sealed class Atmosphere : WorldSystem
{
    private readonly Dictionary<Material, (Color Tint, Shading Shading, float Wetness)> _looks = [];

    /// <summary>Direction in which the sunlight (or moonlight) travels.</summary>
    public Vector3 SunDirection { get; set; } = Vector3.Normalize(new Vector3(-0.5f, -0.8f, 0.35f));

    public Color SunColor { get; set; } = Color.FromHex("#FFF6E6");

    public Color ShadowColor { get; set; } = Color.FromHex("#A9AFD6");

    public float ShadowStrength { get; set; } = 1f;

    public Color SkyTop { get; set; } = Color.FromHex("#8FC3F0");

    public Color SkyHorizon { get; set; } = Color.FromHex("#E4F1FB");

    public Color GroundColor { get; set; } = Color.FromHex("#C9DFB4");

    public Color FogColor { get; set; } = Color.FromHex("#DCEBF7");

    public float FogStartMetres { get; set; } = 60f;

    public float FogEndMetres { get; set; } = 350f;

    /// <summary>0 by day, 1 at its darkest.</summary>
    public float Night { get; set; }

    public float CloudShare { get; set; } = 0.45f;

    public bool IsDry { get; set; }

    /// <summary>Replaces the painted sky by six square pictures side by side: right, left, up, down, front, back.</summary>
    public Texture? SkyBox { get; set; }

    /// <summary>Other worlds can share the material and give it another look.</summary>
    public void SetLook(Material material, Color tint, Shading? shading = null, float wetness = 0f) =>
        _looks[material] = (tint, shading ?? material.Shading, wetness);

    internal void ApplyLooks()
    {
        foreach (var (material, look) in _looks)
        {
            (material.Tint, material.Shading, material.Wetness) = look;
        }
    }
}
