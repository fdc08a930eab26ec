/*
 * Turns a drawing written as text into an Outline. Read goes through the words once, and its local
 * functions Number and Point take the next words and move i on, so the order of the arguments in
 * each call is the order of the values in the text. Commands stand apart from their numbers, as in
 * "M 10 5".
 */
using System.Globalization;
using System.Numerics;

namespace Kobura.Engine;

internal static class PathReader
{
    public static Outline Read(string path, float unit)
    {
        var outline = new Outline();
        string[] words = path.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        int i = 0;
        // The command stays until the next letter, so "L 1 1 2 2" draws two lines. A path has to
        // begin with a command.
        string command = "";
        while (i < words.Length)
        {
            if (char.IsLetter(words[i][0]))
            {
                command = words[i++];
            }

            // Taken once for each command, so all the points of a lower-case curve count from
            // where the pen was before it. R and A don't use it.
            var from = char.IsLower(command, 0) ? outline.Pen : Vector2.Zero;
            switch (command.ToUpperInvariant())
            {
                case "M":
                    outline.MoveTo(from + Point());
                    break;
                case "L":
                    outline.LineTo(from + Point());
                    break;
                case "Q":
                    outline.CurveTo(from + Point(), from + Point());
                    break;
                case "C":
                    outline.CurveTo(from + Point(), from + Point(), from + Point());
                    break;
                case "O":
                    outline.Circle(from + Point(), Number());
                    break;
                case "R":
                    RoundedBox(outline, Point(), Point(), Number());
                    break;
                case "A":
                    // Number multiplies by the unit, so the division gives the last two values
                    // back as they are written.
                    outline.Arc(Point(), Number(), Number() / unit, Number() / unit);
                    break;
                case "Z":
                    outline.Close();
                    break;
                default:
                    throw new FormatException($"\"{command}\" is no path command in \"{path}\"");
            }
        }

        return outline;

        float Number() => float.Parse(words[i++], CultureInfo.InvariantCulture) * unit;

        Vector2 Point() => new(Number(), Number());
    }

    /// <summary>
    /// Goes once around and ends where it began. With a box of 10 by 6 at zero and r = 2, it starts
    /// at (2, 0), draws to (8, 0), then bends by the corner (10, 0) to (10, 2).
    /// </summary>
    private static void RoundedBox(Outline outline, Vector2 at, Vector2 size, float r)
    {
        var (right, bottom) = (at.X + size.X, at.Y + size.Y);
        outline.MoveTo(new Vector2(at.X + r, at.Y));
        outline.LineTo(new Vector2(right - r, at.Y));
        outline.CurveTo(new Vector2(right, at.Y), new Vector2(right, at.Y + r));
        outline.LineTo(new Vector2(right, bottom - r));
        outline.CurveTo(new Vector2(right, bottom), new Vector2(right - r, bottom));
        outline.LineTo(new Vector2(at.X + r, bottom));
        outline.CurveTo(new Vector2(at.X, bottom), new Vector2(at.X, bottom - r));
        outline.LineTo(new Vector2(at.X, at.Y + r));
        outline.CurveTo(at, new Vector2(at.X + r, at.Y));
    }
}
