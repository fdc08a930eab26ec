namespace Kobura.Engine;

/// <summary>A state machine's parameters and layers. Many animators share it, so it must not change once it is in use.</summary>
public sealed class AnimatorController
{
    private readonly List<AnimatorLayer> _layers = [];

    public AnimatorParameters Parameters { get; } = new();

    public IReadOnlyList<AnimatorLayer> Layers => _layers;

    /// <summary>Adds a layer above the others. Add the parameters first, because the layer's conditions name them.</summary>
    public AnimatorLayer AddLayer(string name, BoneMask? mask = null, float weight = 1f)
    {
        var layer = new AnimatorLayer(name, Parameters) { Mask = mask, Weight = weight };
        _layers.Add(layer);
        return layer;
    }
}
