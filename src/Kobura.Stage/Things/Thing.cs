/*
 * Registers drawn things as templates and keeps those from AddThing by path, so that other
 * templates can build them as parts.
 */
using System.Collections.Concurrent;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Thing
{
    private static readonly ConcurrentDictionary<string, Prop> Props = [];

    /// <summary>
    /// If the path is already known, the earlier Prop and its drawing are kept and this draw is
    /// ignored.
    /// </summary>
    public static void AddThing(this Catalogue catalogue, string path, Action<Model> draw) =>
        catalogue.AddTemplate(path, Props.GetOrAdd(path, _ => new Prop(draw)).Build);

    /// <param name="draw">Draws the thing at a level of detail; 2 is the finest.</param>
    public static void AddFineToCoarse(this Catalogue catalogue, string path, Action<Model, int> draw, int coarsest = 0)
    {
        // Cut at the first build, then shared by later ones.
        var fineToCoarse = new Lazy<PaintedMesh[]>(() => MeshCutter.FineToCoarse(draw, coarsest));
        catalogue.AddTemplate(path, it => ModelObjects.ShowFineToCoarse(it, fineToCoarse.Value));
    }

    public static Prop? Find(string path) => Props.GetValueOrDefault(path);
}
