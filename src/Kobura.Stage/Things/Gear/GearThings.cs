/*
 * Registers a drawn model for each gear kind, and builds a gallery that spawns them all. Both take
 * the name from TemplateOf, so the two can't drift apart.
 */
using Kobura.Engine;
using Kobura.Protocol.Bag;

namespace Kobura.Stage.Things;

internal static class GearThings
{
    public static string TemplateOf(GearKind kind) => "gear/" + kind.Key;

    [CatalogueFamily("gear")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var kind in GearKind.All)
        {
            catalogue.AddThing(TemplateOf(kind), m =>
            {
                // Kinds that fill a single cell are drawn as trinkets, larger ones as weapons or
                // shields.
                if (kind.Cells > 1)
                {
                    GearBlades.Draw(m, kind);
                }
                else
                {
                    GearTrinkets.Draw(m, kind);
                }
            });
        }
    }

    [Template("gallery-gear")]
    public static void Gallery(SceneObject it)
    {
        int i = 0;
        foreach (var kind in GearKind.All)
        {
            var thing = it.World.Spawn(TemplateOf(kind));
            thing.Transform.SetParent(it.Transform, keepWorld: false);
            // Sixteen to a row, centred, so x runs from -3.75 to 3.75. The integer division i / 16
            // gives the row.
            thing.Transform.LocalPosition = new(((i % 16) - 7.5f) * 0.5f, 2.9f - (i / 16 * 0.62f * (i < 32 ? 1.6f : 1f)), 0f);
            i++;
        }
    }
}
