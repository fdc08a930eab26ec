using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Props;

/// <summary>A wall board that looks forward, with a sum in chalk and a shelf for it.</summary>
public static class Blackboard
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/blackboard")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.Wood, 0f, 0.75f, 0.03f, 3.7f, 1.3f, 0.06f, 0.015f);
        m.Post(Palette.Board, 0f, 0.82f, 0.045f, 3.54f, 1.16f, 0.05f);
        m.Post(Palette.WoodLight, 0f, 0.72f, 0.1f, 3.4f, 0.03f, 0.12f);
        m.Post(Palette.Red, 1.2f, 0.75f, 0.1f, 0.14f, 0.04f, 0.07f);

        // A sun over a house, drawn by somebody in the break, and two lines of writing.
        var chalk = m.Paint(Palette.Cream);
        chalk.Disc(new Vector3(-1.3f, 1.7f, 0.073f), Vector3.UnitZ, 0.11f, 12);
        Line(m, -1.5f, 1.72f, 1.1f);
        Line(m, -1.5f, 1.52f, 1.5f);
        Line(m, -1.5f, 1.32f, 0.7f);
        foreach (var (x, y, w, h) in (ReadOnlySpan<(float, float, float, float)>)[(-1.25f, 1.05f, 0.5f, 0.02f), (-1.25f, 1.35f, 0.5f, 0.02f), (-1.25f, 1.05f, 0.02f, 0.3f), (-0.77f, 1.05f, 0.02f, 0.3f)])
        {
            m.Paint(Palette.Rose).Sheet(new Vector3(x, y, 0.073f), Vector3.UnitX * w, Vector3.UnitY * h);
        }

        m.Paint(Palette.Mustard).Plate(new Vector3(-1.3f, 1.36f, 0.073f), new Vector3(0.3f, 0.2f, 0f), new Vector3(0.012f, -0.018f, 0f), Vector3.UnitZ * 0.002f);
        m.Paint(Palette.Mustard).Plate(new Vector3(-1f, 1.56f, 0.073f), new Vector3(0.3f, -0.2f, 0f), new Vector3(0.012f, 0.018f, 0f), Vector3.UnitZ * 0.002f);
    }
    /// <summary>Words of different length with gaps between them. Readers stand in front, so they see X run to the left.</summary>
    private static void Line(Model m, float from, float y, float length)
    {
        float x = from;
        for (int i = 0; x < from + length; i++)
        {
            float word = 0.08f + (0.16f * Palette.Chance(i + (int)(y * 100f)));
            m.Paint(Palette.Cream).Sheet(new Vector3(-x - word, y, 0.073f), Vector3.UnitX * word, Vector3.UnitY * 0.035f);
            x += word + 0.05f;
        }
    }
}
