/*
 * Draws a turned pot with three overlapping puffs of leaves in its mouth, through a shared Prop
 * that holds Draw.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Props;

/// <summary>A clay pot with a small round plant.</summary>
public static class FlowerPot
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/flower-pot")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        // Pairs of radius and height, from the foot upwards; the step from 0.19 to 0.22 at one
        // height makes the rim.
        m.Paint(Palette.Clay).Lathe(Vector3.Zero, [new(0.13f, 0f), new(0.19f, 0.26f), new(0.22f, 0.26f), new(0.22f, 0.33f), new(0.18f, 0.33f)], 10);
        // The first puff starts at 0.52 - 0.24 = 0.28, below the rim at 0.33.
        ReadOnlySpan<Shapes.Puff> puffs = [new(0f, 0.52f, 0f, 0.24f), new(0.13f, 0.46f, 0.05f, 0.17f), new(-0.12f, 0.47f, -0.06f, 0.18f)];
        m.Paint(Palette.Leaf).Cluster(new Vector3(0f, 0.48f, 0f), puffs, 1, static (at, n) => Foliage.Paint(at, n, Palette.LeafDeep, Palette.Leaf, Palette.LeafLight, 0.3f, 0.7f));
        m.SolidPost(Vector3.Zero, 0.42f, 0.6f, 0.42f);
    }
}
