using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The soft shade around the feet of things, which would seem to float without it.</summary>
internal static class Footing
{
    private const float LiftMetres = 0.055f;
    private const byte EdgeAlpha = 105;
    private const int RingCorners = 8;

    /// <summary>Trees are separate objects, so the model has no solids for their trunks.</summary>
    private const string TreePrefix = "props/tree";

    /// <summary>Firs get no shade: they stand on snowy slopes, and a flat shade would stick out.</summary>
    private const string FirTemplate = "props/tree-fir";

    /// <summary>Call it when the model is complete.</summary>
    public static void Draw(Model m)
    {
        foreach (var solid in m.Solids)
        {
            if (solid.HasFootShade)
            {
                var foot = solid.Center - new Vector3(0f, (solid.Size.Y / 2f) - LiftMetres, 0f);
                float reach = Math.Clamp(solid.Size.Y * 0.35f, 0.1f, 0.35f);
                Ring(m, foot, solid.Rotation, new Vector2(solid.Size.X, solid.Size.Z) / 2f, reach);
            }
        }

        foreach (var thing in m.Things.Where(static t => t.Template.StartsWith(TreePrefix, StringComparison.Ordinal) && t.Template != FirTemplate))
        {
            Ring(m, thing.Position + new Vector3(0f, LiftMetres, 0f), Quaternion.Identity, new Vector2(0.2f * thing.Scale), 0.55f * thing.Scale);
        }
    }

    private static void Ring(Model m, Vector3 foot, Quaternion turn, Vector2 half, float reach)
    {
        var (dark, clear) = (Color.White with { A = EdgeAlpha }, Color.White with { A = 0 });
        var draft = m.Paint(dark, Finish.Footing);
        int first = draft.CornerCount;
        for (int i = 0; i < RingCorners; i++)
        {
            // Two corners at each corner of the thing, so that the shade is rounded.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / RingCorners);
            var edge = new Vector2(MathF.Sign(cos), MathF.Sign(sin)) * half;
            var outer = edge + (new Vector2(cos, sin) * reach);
            draft.Corner(At(edge), Vector3.UnitY, dark);
            draft.Corner(At(outer), Vector3.UnitY, clear);
            if (i > 1 && i % 2 == 0)
            {
                draft.Triangle(first, first + (i * 2) - 2, first + (i * 2));
            }
        }

        for (int i = 0; i < RingCorners; i++)
        {
            int a = first + (i * 2);
            int b = first + ((i + 1) % RingCorners * 2);
            draft.Quad(a, a + 1, b + 1, b);
        }

        Vector3 At(Vector2 p) => foot + Vector3.Transform(new Vector3(p.X, 0f, p.Y), turn);
    }
}
