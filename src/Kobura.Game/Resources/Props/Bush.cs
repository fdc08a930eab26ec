/*
 * Draws a bush as five overlapping puffs of leaves around a solid post, with Build passing the
 * work to the shared Prop that holds Draw.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Props;

/// <summary>A round bush.</summary>
public static class Bush
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/bush")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        ReadOnlySpan<Shapes.Puff> puffs =
        [
            new(0f, 0.38f, 0f, 0.48f), new(0.35f, 0.32f, 0.1f, 0.38f), new(-0.36f, 0.3f, 0.05f, 0.4f),
            new(0.05f, 0.3f, -0.32f, 0.36f), new(-0.05f, 0.3f, 0.33f, 0.36f),
        ];
        m.Paint(Palette.Leaf).Cluster(new Vector3(0f, 0.3f, 0f), puffs, 2, static (at, n) => Foliage.Paint(at, n, Palette.LeafDeep, Palette.Leaf, Palette.LeafLight, 0.3f, 0.8f));
        // The leaves reach 0.35 + 0.38 = 0.73 to the side, well past the post's half width of
        // 0.45.
        m.SolidPost(Vector3.Zero, 0.9f, 0.8f, 0.9f);
    }
}
