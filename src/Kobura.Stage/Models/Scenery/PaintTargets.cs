/*
 * Builds a flat figure with a face on a wooden stand. Draw sets up the stand, picks one of four
 * silhouettes by the number, then lays eyes and mouth just in front of it, measured from the same
 * centre point. Outline turns a radius function into the polygon that is cut out.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class PaintTargets
{
    private static readonly Vector2[] Ghost = Outline(static t => 0.55f + (0.03f * MathF.Cos(t * 2f)), 1f);

    public static Model Draw(int number)
    {
        var m = new Model();
        m.Post(Palette.Wood, 0f, 0f, -0.06f, 0.12f, 0.9f, 0.08f).Post(Palette.WoodDark, 0f, 0f, 0f, 0.8f, 0.1f, 0.4f, 0.03f);
        var at = new Vector3(0f, 1.15f, 0f);
        // The remainder by 4 picks the silhouette and the remainder by 3 the mouth below, so from
        // 0 upwards the looks repeat after 12 numbers. Number 6 gets the outline of case 2 and the
        // wide mouth.
        switch (number % 4)
        {
            case 0:
                Cutout.Draw(m, Palette.White, Ghost, at, 0.06f);
                break;
            case 1:
                Cutout.Draw(m, Color.FromHex("#EE8A35"), Outline(static t => 0.56f + (0.04f * MathF.Cos(t * 7f)), 0.85f), at, 0.06f);
                m.Post(Palette.LeafDeep, 0.03f, 1.62f, 0f, 0.12f, 0.2f, 0.06f);
                break;
            case 2:
                Cutout.Draw(m, Palette.LeafLight, Outline(static t => 0.5f + (0.13f * MathF.Max(0f, -MathF.Sin(t))) + (0.03f * MathF.Sin(t * 5f)), 0.9f), at, 0.06f);
                break;
            default:
                Cutout.Draw(m, Color.FromHex("#8C77C0"), Outline(static t => 0.36f + (0.42f * MathF.Pow(MathF.Abs(MathF.Cos(t)), 3f)), 1f), at, 0.06f);
                break;
        }

        foreach (float x in (ReadOnlySpan<float>)[-0.16f, 0.16f])
        {
            m.Paint(Palette.Navy).Rod(at + new Vector3(x, 0.12f, 0.05f), at + new Vector3(x, 0.12f, 0.08f), 0.075f, 12);
            m.Paint(Palette.White).Rod(at + new Vector3(x + 0.02f, 0.15f, 0.07f), at + new Vector3(x + 0.02f, 0.15f, 0.09f), 0.025f, 8);
        }

        m.Paint(Palette.Coral).Rod(at + new Vector3(0f, -0.12f, 0.05f), at + new Vector3(0f, -0.12f, 0.08f), number % 3 == 0 ? 0.09f : 0.05f, 10);
        m.SolidPost(Vector3.Zero, 0.9f, 1.6f, 0.2f);
        return m;
    }

    private static Vector2[] Outline(Func<float, float> radius, float flat)
    {
        // The seven ridges of case 1 rely on this count: 28 / 7 is four points a ridge, with radii
        // 0.60, 0.56, 0.52 and 0.56. Another count may miss the peaks.
        var outline = new Vector2[28];
        for (int i = 0; i < outline.Length; i++)
        {
            float t = i * MathF.Tau / outline.Length;
            outline[i] = new Vector2(MathF.Cos(t), MathF.Sin(t) * flat) * radius(t);
        }

        return outline;
    }
}
