using System.Globalization;
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Reads the path commands of an <see cref="IconShape"/>.</summary>
internal static class PathReader
{
    public static Outline Read(string path)
    {
        var outline = new Outline();
        var words = path.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        int i = 0;
        string command = "";
        while (i < words.Length)
        {
            if (char.IsLetter(words[i][0]))
            {
                command = words[i++];
            }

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
                case "Z":
                    outline.Close();
                    break;
                default:
                    throw new FormatException($"\"{command}\" is no path command in \"{path}\"");
            }
        }

        return outline;

        float Number() => float.Parse(words[i++], CultureInfo.InvariantCulture);

        Vector2 Point() => new(Number(), Number());
    }
}
