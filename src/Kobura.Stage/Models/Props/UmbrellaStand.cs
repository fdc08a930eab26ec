/*
 * Draws a metal stand with four umbrellas at a place the caller chooses, measuring everything from
 * foot, with the tray first, then the rails and sides, and the umbrellas between them.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class UmbrellaStand
{
    public static void Draw(Model m, Vector3 foot)
    {
        Span<Color> colors = [Palette.Red, Palette.Navy, Palette.Mustard, Palette.Sky];
        m.Post(Palette.MetalDark, foot.X, foot.Y, foot.Z, 0.7f, 0.05f, 0.26f);
        m.Post(Palette.MetalDark, foot.X, foot.Y + 0.4f, foot.Z + 0.12f, 0.7f, 0.03f, 0.03f);
        m.Post(Palette.MetalDark, foot.X, foot.Y + 0.4f, foot.Z - 0.12f, 0.7f, 0.03f, 0.03f);
        foreach (float x in (ReadOnlySpan<float>)[-0.34f, 0.34f])
        {
            m.Post(Palette.MetalDark, foot.X + x, foot.Y, foot.Z, 0.03f, 0.42f, 0.26f);
        }

        for (int i = 0; i < 4; i++)
        {
            // The tips stand on the tray's top at 0.05, from -0.24 to 0.24 in steps of 0.16.
            var tip = foot + new Vector3((i - 1.5f) * 0.16f, 0.05f, 0f);
            // Neighbours lean to opposite sides. At the rails' height the lean is about 0.04, well
            // inside the rails at 0.12.
            var top = tip + new Vector3(0.05f, 0.56f, i % 2 == 0 ? 0.06f : -0.06f);
            m.Paint(colors[i]).Rod(tip, top, 0.012f, 6, 0.045f);
            m.Rod(Palette.Wood, top, top + new Vector3(0.01f, 0.14f, 0f), 0.014f, 5);
        }

        m.SolidPost(foot, 0.72f, 0.6f, 0.28f);
    }
}
