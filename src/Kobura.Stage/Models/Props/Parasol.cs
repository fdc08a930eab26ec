/*
 * Draws a standing parasol of eight panels in two alternating colours, with a hanging strip along
 * each edge. Build only passes the object to Prop, whose Draw adds both the visible shapes and the
 * solids.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Parasol
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/parasol")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Rod(Palette.White, Vector3.Zero, new Vector3(0f, 2.4f, 0f), 0.03f);
        m.Paint(Palette.StoneDark).Lathe(Vector3.Zero, [new(0.25f, 0f), new(0.22f, 0.09f), new(0f, 0.1f)], 10);
        const int Fields = 8;
        for (int i = 0; i < Fields; i++)
        {
            var draft = m.Paint(i % 2 == 0 ? Palette.Coral : Palette.Cream);
            Vector3 a = Edge(i), b = Edge(i + 1), top = new(0f, 2.42f, 0f);
            draft.Plate(a, b - a, Vector3.UnitY * -0.12f, -Vector3.Normalize(a + b) * 0.01f);
            // Each panel is drawn twice, once with its normal up and once with it down, so the
            // canopy has a face for either side.
            foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
            {
                var n = Vector3.Normalize(Vector3.Cross(b - a, top - a));
                n *= n.Y > 0f ? side : -side;
                draft.Triangle(draft.Corner(a, n), draft.Corner(b, n), draft.Corner(top, n));
            }
        }

        m.SolidPost(Vector3.Zero, 0.12f, 2.2f, 0.12f);
        // The canopy runs from the rim at 1.98 to the top at 2.42, which is 0.44 high with its
        // middle at 2.2.
        m.SolidOverhead(new Vector3(0f, 2.2f, 0f), new Vector3(2f, 0.44f, 2f));

        static Vector3 Edge(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Fields);
            return new Vector3(cos * 1.25f, 1.98f, sin * 1.25f);
        }
    }
}
