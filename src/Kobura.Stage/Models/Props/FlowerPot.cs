/*
 * Draws potted plants in four kinds. Pot makes the vessel, the soil and the solid, and calls a
 * delegate in between to draw the plant: a round bush, a tree with fruit, or a tuft of leaves
 * whose shape depends on the numbers passed. Build always makes the round bush, while Of picks
 * among the kinds by number.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class FlowerPot
{
    public static readonly Prop Prop = new(static m => Pot(m, Palette.Clay, Ball));

    public static readonly Prop SwordPlant = new(static m => Pot(m, Palette.Cream, static m => Leaves(m, 11, 0.5f, 0.16f, 0.035f, Palette.LeafDeep, Palette.LeafLight)));

    public static readonly Prop Fern = new(static m => Pot(m, Palette.Teal, static m => Leaves(m, 17, 0.3f, 0.85f, 0.045f, Palette.Leaf, Palette.LeafLight)));

    public static readonly Prop Orange = new(static m => Pot(m, Palette.Brick, Fruit, 1f));

    /// <summary>
    /// Must stay below the four props, because static fields are set in the order of the text and
    /// the array would otherwise hold null.
    /// </summary>
    private static readonly Prop[] Kinds = [Prop, Fern, SwordPlant, Orange];

    [Template("props/flower-pot")]
    public static void Build(SceneObject it) => Prop.Build(it);

    /// <summary>
    /// The number wraps round, so 6 gives SwordPlant. It must not be negative, as the remainder
    /// would then be negative too.
    /// </summary>
    public static Prop Of(int number) => Kinds[number % Kinds.Length];

    /// <summary>
    /// The height tall only sets the solid and doesn't scale the plant. The plants start at 0.28,
    /// just below the soil at 0.29, so that no gap shows.
    /// </summary>
    private static void Pot(Model m, Color color, Action<Model> plant, float tall = 0.7f)
    {
        m.Paint(color).Lathe(Vector3.Zero, [new(0.13f, 0f), new(0.19f, 0.26f), new(0.22f, 0.26f), new(0.22f, 0.33f), new(0.18f, 0.33f)], 10);
        m.Paint(Palette.WoodDark).Disc(new Vector3(0f, 0.29f, 0f), Vector3.UnitY, 0.19f, 10);
        plant(m);
        m.SolidPost(Vector3.Zero, 0.42f, tall, 0.42f);
    }

    private static void Ball(Model m)
    {
        ReadOnlySpan<Shapes.Puff> puffs = [new(0f, 0.52f, 0f, 0.24f), new(0.13f, 0.46f, 0.05f, 0.17f), new(-0.12f, 0.47f, -0.06f, 0.18f)];
        m.Paint(Palette.Leaf).Cluster(new Vector3(0f, 0.48f, 0f), puffs, 1, static (at, n) => Foliage.ColorAt(at, n, Palette.LeafDeep, Palette.Leaf, Palette.LeafLight, 0.3f, 0.7f));
    }

    private static void Fruit(Model m)
    {
        m.Rod(Palette.Bark, new Vector3(0f, 0.28f, 0f), new Vector3(0f, 0.6f, 0f), 0.022f, 5);
        ReadOnlySpan<Shapes.Puff> puffs = [new(0f, 0.78f, 0f, 0.22f), new(0.1f, 0.7f, 0.06f, 0.17f), new(-0.1f, 0.72f, -0.05f, 0.17f)];
        m.Paint(Palette.LeafDeep).Cluster(new Vector3(0f, 0.76f, 0f), puffs, 1, static (at, n) => Foliage.ColorAt(at, n, Palette.LeafDeep, Palette.LeafDeep, Palette.Leaf, 0.5f, 1f));
        for (int i = 0; i < 6; i++)
        {
            // Steps of 2.4 radians, close to the golden angle, keep the fruits from lining up
            // while they climb from 0.66 to 0.91.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            m.Paint(Palette.Mustard).Ball(new Vector3(sin * 0.2f, 0.66f + (0.05f * i), cos * 0.2f), 0.04f, 0);
        }
    }

    /// <summary>
    /// Draws leaves as kites from foot to tip, where wide is half the width. The value lean sets
    /// the bend: at 0.16 the tip rises to 0.93 of the height and the leaf stands upright. At 0.85
    /// the tip ends at 0.62, below the middle at 0.75, so the leaf arches over.
    /// </summary>
    private static void Leaves(Model m, int count, float tall, float lean, float wide, Color deep, Color light)
    {
        var draft = m.Paint(deep);
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var (away, side) = (new Vector3(sin, 0f, cos), new Vector3(cos, 0f, -sin) * wide);
            float height = tall * (0.7f + (0.4f * Palette.Chance(i)));
            var foot = new Vector3(0f, 0.28f, 0f) + (away * 0.07f * (i % 3));
            var middle = foot + (away * height * lean * 0.45f) + new Vector3(0f, height * 0.75f, 0f);
            var tip = foot + (away * height * lean * 1.2f) + new Vector3(0f, height * (1f - (lean * 0.45f)), 0f);
            var normal = Vector3.Normalize(Vector3.UnitY + (away * 0.4f));
            // Makes the leaf twice, once for each side, with the same normal, so that both sides
            // get the same light.
            foreach (float face in (ReadOnlySpan<float>)[-1f, 1f])
            {
                int a = draft.Corner(foot, normal, deep), d = draft.Corner(tip, normal, light);
                int b = draft.Corner(middle - side, normal, Color.Lerp(deep, light, 0.55f)), c = draft.Corner(middle + side, normal, Color.Lerp(deep, light, 0.45f));
                var seen = Vector3.Cross(side, tip - foot) * face;
                draft.TriangleSeenFrom(a, b, d, seen);
                draft.TriangleSeenFrom(a, d, c, seen);
            }
        }
    }
}
