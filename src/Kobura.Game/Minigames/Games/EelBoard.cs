/*
 * Lays out and draws the board of a dice game with shortcuts forward and slides back. PlaceOf
 * turns a field number into a spot in the board's own coordinates; tiles, lettering, escalators,
 * eels and the game figures take their positions from it, so they stay aligned. JumpOf answers
 * from the same table that Draw reads when it joins two fields. Board wraps Draw as a Prop, and
 * Build puts that prop on a scene object.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

internal static class EelBoard
{
    /// <summary>
    /// Fields run from 0 to 46, so the sixth row has only seven of its eight places filled.
    /// </summary>
    public const int End = 46;

    public const int TrapField = 42;

    private const int Columns = 8;

    private const float FieldMetres = 1.9f;

    /// <summary>
    /// The key is the field where a move ends, the value the signed distance: 3 leads to 11, 14
    /// back to 7. No target is itself a key, the dark field or the end, so a landing leads to one
    /// jump at most.
    /// </summary>
    private static readonly Dictionary<int, int> Jumps = new() { [3] = 8, [10] = 9, [18] = 7, [27] = 10, [35] = 5, [14] = -7, [22] = -9, [31] = -12, [38] = -8, [44] = -15 };

    internal static readonly Prop Board = new(Draw);

    /// <summary>Positive for an escalator, negative for an eel, 0 on any other field.</summary>
    public static int JumpOf(int field) => Jumps.GetValueOrDefault(field);

    /// <summary>
    /// Odd rows run backwards, so consecutive fields touch: 7 is row 0, column 7, and 8 is row 1,
    /// column 7 - 0 = 7. Columns are centred on X, which puts field 8 at X = 3.5 * 1.9 = 6.65 and Z
    /// = 1.5 * 1.9 = 2.85.
    /// </summary>
    public static Vector3 PlaceOf(int field)
    {
        int row = field / Columns;
        int column = row % 2 == 0 ? field % Columns : Columns - 1 - (field % Columns);
        return new Vector3((column - ((Columns - 1) / 2f)) * FieldMetres, 0.12f, (row + 0.5f) * FieldMetres);
    }

    public static void Build(SceneObject it) => Board.Build(it);

    private static void Draw(Model m)
    {
        ReadOnlySpan<Color> colors = [Palette.Cream, Palette.Peach];
        m.Post(Palette.Wood, 0f, -0.16f, 3f * FieldMetres, (Columns * FieldMetres) + 0.5f, 0.16f, (6f * FieldMetres) + 0.5f, 0.06f);
        m.SolidPost(new Vector3(0f, -0.16f, 3f * FieldMetres), Columns * FieldMetres, 0.24f, 6f * FieldMetres);
        for (int i = 0; i <= End; i++)
        {
            var at = PlaceOf(i);
            // The first match wins, so end and dark field keep their own colours. Plain fields
            // alternate by number, which gives a chequered pattern because the rows turn back.
            var color = i == End ? Palette.Mustard : i == TrapField ? Palette.Navy : JumpOf(i) > 0 ? Palette.LeafLight : JumpOf(i) < 0 ? Palette.Rose : colors[i % 2];
            m.Paint(color, Finish.Airy).Post(at with { Y = 0f }, FieldMetres * 0.92f, 0.12f, FieldMetres * 0.92f, 0.04f);
            WriteOnGround(m, i == 0 ? "START" : i == End ? "END" : $"{i}", at + new Vector3(0f, 0.012f, -0.58f), i == TrapField ? Palette.White : Palette.Navy);
        }

        foreach (var (from, by) in Jumps)
        {
            var (a, b) = (PlaceOf(from), PlaceOf(from + by));
            if (by > 0)
            {
                Escalator(m, a, b);
            }
            else
            {
                Eel(m, a, b, from);
            }
        }
    }

    private static void WriteOnGround(Model m, string text, Vector3 at, Color color)
    {
        var upright = new Model();
        Lettering.Write(upright, text, Vector3.Zero, 0.24f, color);
        if (upright.DraftOf(Finish.Airy) is { } letters)
        {
            // Lays upright letters flat: text X becomes -X, text Y becomes Z and depth becomes Y.
            // This is a pure rotation, so the letters aren't mirrored.
            m.Paint(Color.White, Finish.Airy).Add(letters, new Matrix4x4(-1f, 0f, 0f, 0f, 0f, 0f, 1f, 0f, 0f, 1f, 0f, 0f, at.X, at.Y, at.Z, 1f));
        }
    }

    private static void Escalator(Model m, Vector3 from, Vector3 to)
    {
        var way = to - from;
        // Both later divisions need at least one step. The shortest escalators, such as 3 to 11,
        // are about 2.69 m long and get 8.
        int steps = (int)(way.Length() / 0.32f);
        var aside = Vector3.Normalize(Vector3.Cross(way, Vector3.UnitY)) * 0.26f;
        for (int i = 0; i <= steps; i++)
        {
            float part = (float)i / steps;
            // The half sine lifts the middle to 0.39 m, while both ends stay 0.05 m above their
            // fields.
            var at = Vector3.Lerp(from, to, part) + new Vector3(0f, 0.05f + (0.34f * MathF.Sin(part * MathF.PI)), 0f);
            m.Paint(i % 2 == 0 ? Palette.Metal : Palette.MetalDark).Rod(at - aside, at + aside, 0.05f, 5);
            if (i > 0)
            {
                float last = (float)(i - 1) / steps;
                var before = Vector3.Lerp(from, to, last) + new Vector3(0f, 0.05f + (0.34f * MathF.Sin(last * MathF.PI)), 0f);
                m.Rod(Palette.Coral, before - aside, at - aside, 0.04f, 5).Rod(Palette.Coral, before + aside, at + aside, 0.04f, 5);
            }
        }
    }

    private static void Eel(Model m, Vector3 head, Vector3 tail, int number)
    {
        var way = tail - head;
        var aside = Vector3.Normalize(Vector3.Cross(way, Vector3.UnitY));
        int parts = (int)(way.Length() / 0.16f);
        var color = number % 2 == 0 ? Palette.Teal : Palette.RoofBlue;
        for (int i = 0; i <= parts; i++)
        {
            float part = (float)i / parts;
            // The sideways wave grows from nothing over the first fifth of the length, so the body
            // meets the head without a kink.
            var at = Vector3.Lerp(head, tail, part) + (aside * 0.3f * MathF.Sin(part * 14f) * MathF.Min(1f, part * 5f)) + new Vector3(0f, 0.1f, 0f);
            m.Paint(i % 5 == 0 ? Palette.White : color.Vary(i)).Ball(at, 0.04f + (0.13f * (1f - part)), 1);
        }

        var front = head + new Vector3(0f, 0.16f, 0f);
        m.Paint(color).Ball(front, new Vector3(0.22f, 0.17f, 0.22f), 2);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var eye = front + (aside * side * 0.11f) + new Vector3(0f, 0.13f, 0f) - (Vector3.Normalize(way) * 0.07f);
            m.Paint(Palette.White).Ball(eye, 0.06f, 1);
            m.Paint(Palette.Navy).Ball(eye + new Vector3(0f, 0.035f, 0f), 0.035f, 1);
        }
    }
}
