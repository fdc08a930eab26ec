using System.Collections.Concurrent;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>
/// A thing that is modelled once, on first use, and then either stands as an object of its own or is copied into
/// the model of a larger place.
/// </summary>
public sealed class Prop(Action<Model> draw)
{
    private static readonly ConcurrentQueue<Prop> Drawn = [];

    private readonly Lock _drawing = new();
    private Model? _model;
    private Model? _fixtures;
    private List<PaintedMesh>? _meshes;
    private string _modelLanguage = "";
    private string _meshLanguage = "";

    public Model Model
    {
        get
        {
            lock (_drawing)
            {
                string language = TranslationManager.PaintedLanguage;
                if (_model is null || _modelLanguage != language)
                {
                    (_model, _modelLanguage) = (new Model(), language);
                    draw(_model);
                    Drawn.Enqueue(this);
                }

                return _model;
            }
        }
    }

    public static implicit operator Model(Prop prop) => prop.Model;

    /// <summary>Frees all models, for when a place is finished into which they were copied. They are drawn anew for the next one.</summary>
    public static void FreeModels()
    {
        while (Drawn.TryDequeue(out var prop))
        {
            lock (prop._drawing)
            {
                prop._model = null;
            }
        }
    }

    /// <summary>Makes an object into this thing; all objects share its meshes, until signs are painted in another language.</summary>
    public void Build(SceneObject it)
    {
        Make();
        ModelObjects.Show(it, _meshes!);
        ModelObjects.AddFixtures(it, _fixtures!);
    }

    /// <summary>Makes its meshes ahead, on any thread, so that the first one holds up no frame.</summary>
    public void Prepare()
    {
        Make();
        _meshes!.ForEach(static m => m.Mesh.Prepare());
    }

    private void Make()
    {
        lock (_drawing)
        {
            string language = TranslationManager.PaintedLanguage;
            if (_meshes is null || _fixtures is null || _meshLanguage != language)
            {
                // What stands by itself is seldom copied into a place too, so a model drawn for this alone needn't stay.
                bool isAtHand = _model is not null;
                var model = Model;
                (_meshes, _fixtures, _meshLanguage) = (MeshCutter.Cut(model, float.PositiveInfinity, isLasting: true), model.WithoutSurfaces(), language);
                _model = isAtHand ? model : null;
            }
        }
    }
}
