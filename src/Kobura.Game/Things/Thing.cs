using Kobura.Engine;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Things;

/// <summary>Puts members of families of things into the catalogue.</summary>
internal static class Thing
{
    /// <summary>Adds a template that is modelled on first use.</summary>
    public static void AddThing(this Catalogue catalogue, string path, Action<Model> draw) =>
        catalogue.AddTemplate(path, new Prop(draw).Build);
}
