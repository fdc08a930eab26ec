using Kobura.Engine;

namespace Kobura.Game.Resources.Building;

/// <summary>
/// A thing that is modelled once, on first use, and then either stands as an object of its own or is copied into
/// the model of a larger place.
/// </summary>
public sealed class Prop(Action<Model> draw)
{
    private readonly Lazy<Model> _model = new(() =>
    {
        var model = new Model();
        draw(model);
        return model;
    });

    private List<PaintedMesh>? _meshes;

    public Model Model => _model.Value;

    public static implicit operator Model(Prop prop) => prop.Model;

    /// <summary>Makes an object into this thing; all objects share its meshes.</summary>
    public void Build(SceneObject it)
    {
        _meshes ??= MeshCutter.Cut(Model, float.PositiveInfinity);
        ModelObjects.Show(it, _meshes);
        ModelObjects.AddFixtures(it, Model);
    }
}
