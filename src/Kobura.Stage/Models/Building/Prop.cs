using System.Collections.Concurrent;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>A thing whose model is drawn when it is needed. It is either a separate object or copied into the model of a larger place.</summary>
public sealed class Prop(Action<Model> draw)
{
    private static readonly ConcurrentQueue<Prop> PropsWithModels = [];

    private readonly Lock _lock = new();
    private Model? _model;
    private Model? _fixtures;
    private List<PaintedMesh>? _meshes;
    private string _modelLanguage = "";
    private string _meshLanguage = "";

    public Model Model
    {
        get
        {
            lock (_lock)
            {
                string language = TranslationManager.SignLanguage;
                if (_model is null || _modelLanguage != language)
                {
                    (_model, _modelLanguage) = (new Model(), language);
                    draw(_model);
                    PropsWithModels.Enqueue(this);
                }

                return _model;
            }
        }
    }

    public static implicit operator Model(Prop prop) => prop.Model;

    public static void FreeModels()
    {
        while (PropsWithModels.TryDequeue(out var prop))
        {
            lock (prop._lock)
            {
                prop._model = null;
            }
        }
    }

    public void Build(SceneObject it)
    {
        Make();
        ModelObjects.Show(it, _meshes!);
        ModelObjects.AddFixtures(it, _fixtures!);
    }

    /// <summary>Makes the meshes in advance, on any thread.</summary>
    public void Prepare()
    {
        Make();
        _meshes!.ForEach(static m => m.Mesh.Prepare());
    }

    private void Make()
    {
        lock (_lock)
        {
            string language = TranslationManager.SignLanguage;
            if (_meshes is null || _fixtures is null || _meshLanguage != language)
            {
                // A separate object is rarely copied into a place too, so a model that was drawn only for the meshes isn't kept.
                bool isAtHand = _model is not null;
                var model = Model;
                (_meshes, _fixtures, _meshLanguage) = (MeshCutter.Cut(model, float.PositiveInfinity, isLasting: true), model.WithoutSurfaces(), language);
                _model = isAtHand ? model : null;
            }
        }
    }
}
