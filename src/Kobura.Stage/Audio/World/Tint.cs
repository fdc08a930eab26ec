using Kobura.Engine;

namespace Kobura.Stage.Audio;

/// <summary>
/// Colours its object and all child objects, for some seconds or until the component is removed. The old colours return then.
/// Transparent things, such as smoke, keep their colours.
/// </summary>
public sealed class Tint : Component
{
    private readonly List<(MeshRenderer Renderer, List<Material> Own, List<Material> Tinted)> _changed = [];

    public Color Color { get; set; } = Color.FromHex("#8CFF8C");

    public float SecondsLeft { get; set; } = float.PositiveInfinity;

    public static void Flash(SceneObject it)
    {
        if (it.Get<Tint>() is null)
        {
            it.Add<Tint>(static t => t.SecondsLeft = 1.7f);
        }
    }

    protected override void OnWake()
    {
        foreach (var renderer in Object.AllBelow<MeshRenderer>().Where(static r => r.Materials.Count > 0))
        {
            var own = renderer.Materials;
            renderer.Materials = [.. own.Select(Dye)];
            _changed.Add((renderer, own, renderer.Materials));
        }
    }

    protected override void OnFrame(float seconds)
    {
        SecondsLeft -= seconds;
        if (SecondsLeft <= 0f)
        {
            Destroy();
        }
    }

    protected override void OnDestroy()
    {
        foreach (var (renderer, own, tinted) in _changed)
        {
            // Clothes that have changed in the meantime keep their new look.
            if (renderer.Materials == tinted)
            {
                renderer.Materials = own;
            }
        }
    }

    private Material Dye(Material material)
    {
        if (material.Transparent)
        {
            return material;
        }

        var dyed = material.Copy();
        dyed.Tint = Color;
        return dyed;
    }
}
