/*
 * Provides three trees, each built through a template method. Maple and Gold are Tree objects that
 * share the Crown shape and differ mainly in colour. Fir is a Prop drawn here from jagged cones,
 * each green tier followed by a snow layer from the same helper.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class MapTrees
{
    /// <summary>
    /// Must stay above Maple and Gold: static fields are initialised in written order, and both
    /// pass this array to their constructors.
    /// </summary>
    private static readonly Shapes.Puff[] Crown =
    [
        new(0f, 3.6f, 0f, 1.3f), new(1.05f, 3f, 0.3f, 0.95f), new(-1f, 3.2f, 0.35f, 1f), new(0.2f, 2.9f, -1f, 0.9f),
        new(-0.1f, 3f, 1f, 0.95f), new(0.5f, 4.3f, -0.2f, 0.85f),
    ];

    private static readonly Tree Maple = new(
        new Vector3(0f, 3.3f, 0f), Crown, 1.9f, 0.17f, (Color.FromHex("#C4533A"), Color.FromHex("#EE8A45"), Color.FromHex("#F9C15A")));

    private static readonly Tree Gold = new(
        new Vector3(0f, 3.3f, 0f), Crown, 1.9f, 0.15f, (Color.FromHex("#C98A2E"), Color.FromHex("#F2C14B"), Color.FromHex("#FBE48C")));

    private static readonly Prop Fir = new(static m =>
    {
        m.Rod(Palette.Bark, new Vector3(0f, -0.2f, 0f), new Vector3(0f, 1.2f, 0f), 0.16f, 7);
        for (int i = 0; i < 5; i++)
        {
            float y = 0.8f + (i * 0.85f);
            float radius = 1.55f - (i * 0.29f);
            float height = radius * 0.98f;
            DrawJaggedCone(m.Paint(Color.FromHex("#4B8A78").Vary(i, 0.05f)), y, radius, height, i);
            // The snow starts about a third of the way up, where the green cone has shrunk to 0.66
            // of its radius, so 0.74 keeps it outside. Passing the same i lines up the points of
            // both layers.
            DrawJaggedCone(m.Paint(Winter.Snow), y + (height * 0.34f) + 0.05f, radius * 0.74f, height * 0.72f, i);
        }

        m.SolidPost(Vector3.Zero, 0.5f, 2.5f, 0.5f);
    });

    [Template("props/tree-maple")]
    public static void BuildMaple(SceneObject it) => Maple.Build(it);

    [Template("props/tree-gold")]
    public static void BuildGold(SceneObject it) => Gold.Build(it);

    [Template("props/tree-fir")]
    public static void BuildFir(SceneObject it)
    {
        Fir.Build(it);
        it.Add<Canopy>();
    }

    /// <summary>
    /// Draws a cone with a zigzag hem and a hollow underside. The radius must be above zero, or the
    /// faces have no normal and MathF.Sign throws on NaN.
    /// </summary>
    private static void DrawJaggedCone(Shapes.Draft draft, float y, float radius, float height, int number)
    {
        // Must be even, so that the last hem point has the same reach and height as the first and
        // the ring closes.
        const int Points = 14;
        var top = new Vector3(0f, y + height, 0f);
        for (int i = 0; i < Points; i++)
        {
            var (a, b) = (Hem(i), Hem(i + 1));
            var n = Vector3.Normalize(Vector3.Cross(b - a, top - a));
            // Turns the normal upwards whichever way the cross product came out.
            n *= MathF.Sign(n.Y);
            draft.Triangle(draft.Corner(a, n), draft.Corner(b, n), draft.Corner(top, n));
            draft.Triangle(draft.Corner(a, -Vector3.UnitY), draft.Corner(b, -Vector3.UnitY), draft.Corner(new Vector3(0f, y + 0.25f, 0f), -Vector3.UnitY));
        }

        Vector3 Hem(int i)
        {
            // Each tier is turned by a further 0.4 of a point, so the tiers' points do not line
            // up.
            var (sin, cos) = MathF.SinCos((i + (number * 0.4f)) * MathF.Tau / Points);
            float far = radius * (i % 2 == 0 ? 1f : 0.78f);
            return new Vector3(sin * far, y + (i % 2 == 0 ? 0f : 0.14f), cos * far);
        }
    }
}
