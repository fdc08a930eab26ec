/*
 * Builds the school's signs for rooms and stairs. Room and Stairs work out a width from their text
 * and hand ProjectingSign a callback, which it calls once for each face of a board standing out
 * from a wall. Flight returns a separate model, centred on its origin for the caller to place,
 * with text on one face. Stairs and Flight share Floor, which draws a floor name with its arrow,
 * and FloorTextWidth, which must leave room for both.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

internal static class SchoolSigns
{
    private const float SignHeightAboveFloor = 2.3f;

    private const float LetterHeight = 0.2f;

    public static void Room(Model m, string name, Vector3 wall, Color tone) =>
        ProjectingSign(m, wall, Lettering.Width(name, LetterHeight) + 0.24f, tone, 1f, text => Lettering.Write(text, name, new Vector3(0f, 0.18f, 0.032f), LetterHeight, Palette.Navy));

    /// <param name="up">The floor above; empty for none.</param>
    /// <param name="down">The floor below; empty for none.</param>
    /// <param name="side">1 if the sign stands out to the north of the wall, -1 if to the south.</param>
    public static void Stairs(Model m, string up, string down, Vector3 wall, Color tone, float side)
    {
        (string Floor, bool GoesUp)[] ways = [.. new[] { (up, true), (down, false) }.Where(static w => w.Item1.Length > 0)];
        // An empty name has been dropped from ways, so it takes no width. The rest are laid from
        // the +X end towards -X, up before down.
        float width = ways.Sum(static w => FloorTextWidth(w.Floor)) + 0.1f;
        ProjectingSign(m, wall, width, tone, side, text =>
        {
            float x = (width / 2f) - 0.05f;
            foreach (var (floor, goesUp) in ways)
            {
                Floor(text, floor, goesUp, new Vector3(x - (FloorTextWidth(floor) / 2f), 0.18f, 0.032f), Palette.Navy);
                x -= FloorTextWidth(floor);
            }
        });
    }

    /// <summary>Draws a sign that hangs above a flight of stairs. Its text faces forward (Z).</summary>
    public static Model Flight(string floor, bool goesUp, Color tone)
    {
        var m = new Model();
        m.Post(tone, 0f, -0.2f, 0f, FloorTextWidth(floor) + 0.12f, 0.4f, 0.04f, 0.01f);
        m.SolidOverhead(Vector3.Zero, new(FloorTextWidth(floor) + 0.12f, 0.4f, 0.1f));
        foreach (float x in (ReadOnlySpan<float>)[-0.3f, 0.3f])
        {
            m.Rod(Palette.MetalDark, new Vector3(x, 0.19f, 0f), new Vector3(x, 0.7f, 0.12f), 0.012f, 6);
        }

        Floor(m, floor, goesUp, new Vector3(0f, 0f, 0.024f), tone == Palette.Mustard ? Palette.Navy : Palette.White);
        return m;
    }

    /// <summary>
    /// The extra 0.42 m holds the arrow and the margins. For letters 1 m wide the total is 1.42:
    /// Floor puts the letters from -0.64 to 0.36 and the arrow from 0.43 to 0.65.
    /// </summary>
    private static float FloorTextWidth(string floor) => Lettering.Width(floor, LetterHeight) + 0.42f;

    private static void Floor(Model m, string floor, bool goesUp, Vector3 middle, Color color)
    {
        float up = goesUp ? 0.11f : -0.11f;
        var arrow = m.Paint(color, Finish.Airy);
        var at = middle + new Vector3((FloorTextWidth(floor) / 2f) - 0.17f, 0f, 0f);
        int left = arrow.Corner(at + new Vector3(0.11f, -up, 0f), Vector3.UnitZ), right = arrow.Corner(at + new Vector3(-0.11f, -up, 0f), Vector3.UnitZ);
        int tip = arrow.Corner(at + new Vector3(0f, up, 0f), Vector3.UnitZ);
        // Swapping the base corners for a downward arrow keeps the winding of an upward one, so
        // both face the same way.
        arrow.Triangle(tip, goesUp ? left : right, goesUp ? right : left);
        Lettering.Write(m, floor, middle - new Vector3(0.14f, 0f, 0f), LetterHeight, color);
    }

    private static void ProjectingSign(Model m, Vector3 wall, float width, Color tone, float side, Action<Model> write)
    {
        // The wall point is at floor level. Half the width plus 0.12 puts the board's near edge
        // 0.12 m from the wall, whichever way side points.
        var at = wall + new Vector3(0f, SignHeightAboveFloor, side * (0.12f + (width / 2f)));
        m.Post(tone, at.X, at.Y, at.Z, 0.05f, 0.36f, width, 0.01f).Post(Palette.White, at.X, at.Y + 0.035f, at.Z, 0.06f, 0.29f, width - 0.07f);
        m.SolidOverhead(at + new Vector3(0f, 0.18f, 0f), new Vector3(0.1f, 0.4f, width));
        foreach (float turn in (ReadOnlySpan<float>)[-90f, 90f])
        {
            var text = new Model();
            // The callback runs twice, each time on an empty model, so it must start its layout
            // anew; Stairs therefore sets x inside it.
            write(text);
            m.Put(text, at, turn);
        }
    }
}
