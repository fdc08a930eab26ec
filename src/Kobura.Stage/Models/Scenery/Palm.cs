/*
 * Builds a leaning palm from a trunk of six rods, nine leaves and three balls under the crown.
 * Draw moves one point up the trunk, and where that point ends the leaves and balls are attached,
 * so a change to the trunk carries the crown along. Build hands a scene object to the shared Prop.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class Palm
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/palm")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        var at = Vector3.Zero;
        for (int i = 0; i < 6; i++)
        {
            // Each piece leans more than the one below. After six steps the crown is at y = 4.68
            // and z = 0.975.
            var next = at + new Vector3(0f, 0.78f, 0.05f + (i * 0.045f));
            m.Paint(i % 2 == 0 ? Palette.Wood : Palette.Wood.Shade(0.92f)).Rod(at - new Vector3(0f, 0.05f, 0f), next, 0.17f - (i * 0.012f), 7, 0.13f - (i * 0.012f));
            at = next;
        }

        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9f);
            Leaf(m, at, new Vector3(sin, 0f, cos), 1.9f + (0.5f * Palette.Chance(i)), i);
        }

        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.1f);
            m.Paint(Palette.WoodDark).Ball(at + new Vector3(sin * 0.16f, -0.14f, cos * 0.16f), 0.12f);
        }

        m.SolidPost(Vector3.Zero, 0.36f, 2.5f, 0.36f);
    }

    private static void Leaf(Model m, Vector3 foot, Vector3 way, float length, int number)
    {
        const int Steps = 5;
        var side = new Vector3(way.Z, 0f, -way.X);
        // The rib rises to about 0.08 above the foot near t = 0.21, then falls to 1.0 below it at
        // t = 1, whatever the length.
        Vector3 Rib(float t) => foot + (way * (length * t)) + new Vector3(0f, (0.75f * t) - (1.75f * t * t), 0f);
        // The sine starts at 0.12 of a half turn, so the leaf is already about 0.15 wide at the
        // foot. It reaches zero at the tip.
        static float Width(float t) => 0.42f * MathF.Sin((0.12f + (t * 0.88f)) * MathF.PI);
        for (int i = 0; i < Steps; i++)
        {
            float a = (float)i / Steps;
            float b = (i + 1f) / Steps;
            foreach (float s in (ReadOnlySpan<float>)[-1f, 1f])
            {
                var drop = new Vector3(0f, -0.14f, 0f);
                Vector3[] corners = [Rib(a), Rib(b), Rib(b) + (side * s * Width(b)) + drop, Rib(a) + (side * s * Width(a)) + drop];
                var up = Vector3.Normalize(new Vector3(way.X * b, 1f, way.Z * b) + (side * s * 0.25f));
                // Both sides are drawn from the same corners with opposite normals, so that the
                // underside gets its own darker colour.
                foreach (float face in (ReadOnlySpan<float>)[1f, -1f])
                {
                    var draft = m.Paint((face > 0f ? Color.Lerp(Palette.Leaf, Palette.LeafLight, a) : Palette.LeafDeep).Vary(number, 0.05f));
                    draft.Quad(
                        draft.Corner(corners[0], up * face), draft.Corner(corners[1], up * face), draft.Corner(corners[2], up * face), draft.Corner(corners[3], up * face));
                }
            }
        }
    }
}
