using System.Collections.Concurrent;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Thing
{
    private static readonly ConcurrentDictionary<string, Prop> Props = [];

    /// <summary>Adds a template that is modelled on first use.</summary>
    public static void AddThing(this Catalogue catalogue, string path, Action<Model> draw) =>
        catalogue.AddTemplate(path, Props.GetOrAdd(path, _ => new Prop(draw)).Build);

    /// <summary>Adds a template that is drawn simpler from afar, for things with many corners of which a room may have dozens.</summary>
    /// <param name="draw">Draws the thing at a level of detail, such as 2 or 1.</param>
    /// <param name="coarsest">The coarsest level of detail.</param>
    public static void AddFineToCoarse(this Catalogue catalogue, string path, Action<Model, int> draw, int coarsest = 0)
    {
        // No code reads the corners of these things, so they needn't stay in memory.
        var fineToCoarse = new Lazy<PaintedMesh[]>(() => MeshCutter.FineToCoarse(draw, coarsest));
        catalogue.AddTemplate(path, it => ModelObjects.ShowFineToCoarse(it, fineToCoarse.Value));
    }

    /// <summary>A thing to copy into the model of a place; null if none has this path.</summary>
    public static Prop? Find(string path) => Props.GetValueOrDefault(path);
}
