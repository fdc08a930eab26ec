using Kobura.Engine;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Builder;

/// <summary>Shows a thing in shades of one colour. What shines or is clear keeps its own.</summary>
public sealed class Dye : Component
{
    // Things of one kind and colour share their meshes. Players may ask for any colour, so not all are kept for ever.
    private const int Kept = 120;

    private static readonly Dictionary<(Mesh, Color), Mesh> Dyed = [];

    private readonly Dictionary<MeshRenderer, Mesh> _own = [];

    /// <summary>Null for its own colours.</summary>
    public Color? Color
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Apply();
            }
        }
    }

    private void Apply()
    {
        foreach (var renderer in Object.AllBelow<MeshRenderer>())
        {
            if (renderer.Mesh is { Colors: not null, IsSkinned: false } mesh && !renderer.Material.Transparent && renderer.Material != Finish.Glow.Material())
            {
                _own.TryAdd(renderer, mesh);
                renderer.Mesh = Color is { } color ? Find(_own[renderer], color) : _own[renderer];
            }
        }
    }

    private static Mesh Find(Mesh own, Color color)
    {
        if (!Dyed.TryGetValue((own, color), out var dyed))
        {
            if (Dyed.Count >= Kept)
            {
                Dyed.Clear();
            }

            float lightest = own.Colors!.Max(Light);
            Dyed[(own, color)] = dyed = new Mesh(own.Positions, own.Normals, own.Indices, own.Name)
            {
                TexCoords = own.TexCoords,
                Parts = own.Parts,
                Colors = Array.ConvertAll(own.Colors!, c => color.Shade(0.45f + (0.6f * Light(c) / lightest)) with { A = c.A }),
            };
        }

        return dyed;
    }

    private static float Light(Color c) => 1f + (c.R * 0.3f) + (c.G * 0.59f) + (c.B * 0.11f);
}
