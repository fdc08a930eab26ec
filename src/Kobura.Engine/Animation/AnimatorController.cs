namespace Kobura.Engine;

/// <summary>Many animators share a controller, so it must not change once it is in use.</summary>
public sealed class AnimatorController
{
    private readonly List<AnimatorLayer> _layers = [];

    public AnimatorParameters Parameters { get; } = new();

    public IReadOnlyList<AnimatorLayer> Layers => _layers;

    public AnimatorLayer AddLayer(string name, BoneMask? mask = null, float weight = 1f)
    {
        var layer = new AnimatorLayer(name, Parameters) { Mask = mask, Weight = weight };
        _layers.Add(layer);
        return layer;
    }
}
