using System.Collections.Concurrent;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

/// <summary>Puts members of families of things into the catalogue.</summary>
internal static class Thing
{
    private static readonly ConcurrentDictionary<string, Prop> Props = [];

    /// <summary>Adds a template that is modelled on first use.</summary>
    public static void AddThing(this Catalogue catalogue, string path, Action<Model> draw) =>
        catalogue.AddTemplate(path, Props.GetOrAdd(path, _ => new Prop(draw)).Build);

    /// <summary>A thing to copy into the model of a place; null if none has this path.</summary>
    public static Prop? Find(string path) => Props.GetValueOrDefault(path);
}
