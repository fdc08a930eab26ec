using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Resources.Building;

/// <summary>Painted words for signs, in capitals made of straight strokes.</summary>
public static class Lettering
{
    /// <summary>Strokes through points on a grid of 5 by 7, each point as its column and row.</summary>
    private static readonly Dictionary<char, string> Strokes = new()
    {
        ['A'] = "00 26 40|12 32",
        ['B'] = "00 06 36 45 44 33 03|33 42 41 30 00",
        ['C'] = "45 36 16 05 01 10 30 41",
        ['D'] = "00 06 26 44 42 20 00",
        ['E'] = "40 00 06 46|03 33",
        ['F'] = "00 06 46|03 33",
        ['G'] = "45 36 16 05 01 10 30 41 43 23",
        ['H'] = "00 06|40 46|03 43",
        ['I'] = "20 26",
        ['J'] = "46 41 30 10 01",
        ['K'] = "00 06|46 03 40",
        ['L'] = "06 00 40",
        ['M'] = "00 06 23 46 40",
        ['N'] = "00 06 40 46",
        ['O'] = "10 01 05 16 36 45 41 30 10",
        ['P'] = "00 06 36 45 44 33 03",
        ['Q'] = "10 01 05 16 36 45 41 30 10|22 40",
        ['R'] = "00 06 36 45 44 33 03|23 40",
        ['S'] = "45 36 16 05 04 13 33 42 41 30 10 01",
        ['T'] = "06 46|26 20",
        ['U'] = "06 01 10 30 41 46",
        ['V'] = "06 20 46",
        ['W'] = "06 10 24 30 46",
        ['X'] = "00 46|06 40",
        ['Y'] = "06 23 46|23 20",
        ['Z'] = "06 46 00 40",
        ['-'] = "13 33",
        ['1'] = "04 26 20",
        ['2'] = "05 16 36 45 44 00 40",
        ['3'] = "05 16 36 45 44 33 23|33 42 41 30 10 01",
    };

    /// <summary>
    /// Writes a word that looks forward (Z), centred on a point. Readers stand in front of it, so it runs towards -X.
    /// </summary>
    public static void Write(Model m, string text, Vector3 middle, float height, Color color, Finish finish = Finish.Airy)
    {
        float unit = height / 6f;
        float advance = unit * 5.6f;
        float start = ((text.Length * advance) - (unit * 1.6f)) / 2f;
        var draft = m.Paint(color, finish);
        for (int i = 0; i < text.Length; i++)
        {
            if (!Strokes.TryGetValue(text[i], out var strokes))
            {
                continue;
            }

            var corner = middle + new Vector3(start - (i * advance), -height / 2f, 0f);
            foreach (var stroke in strokes.Split('|'))
            {
                Draw(draft, corner, unit, stroke.Split(' '));
            }
        }
    }

    private static void Draw(Shapes.Draft draft, Vector3 corner, float unit, string[] points)
    {
        for (int i = 1; i < points.Length; i++)
        {
            var (a, b) = (At(points[i - 1]), At(points[i]));
            var along = Vector3.Normalize(b - a);
            var across = new Vector3(-along.Y, along.X, 0f) * unit * 0.5f;

            // Strokes are a little longer than their points, so that they meet in bends.
            var (from, to) = (a - (along * unit * 0.35f), b + (along * unit * 0.35f));
            draft.Quad(
                draft.Corner(from - across, Vector3.UnitZ), draft.Corner(to - across, Vector3.UnitZ),
                draft.Corner(to + across, Vector3.UnitZ), draft.Corner(from + across, Vector3.UnitZ));
        }

        Vector3 At(string point) => corner + new Vector3(-(point[0] - '0') * unit, (point[1] - '0') * unit, 0f);
    }
}
