/*
 * Turns a downloaded text file into a clip that an animator can play. Read checks the size and the
 * head line, then hands the rows to Movement; a file that fails a check or can't be parsed gives
 * null.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Downloads;

/// <summary>A downloadable movement: a line with "movement", its seconds and perhaps "loops" and "mirrors", then the movement's rows.</summary>
public static class MovementBundle
{
    private const float MostSeconds = 60f;

    private const int MostBytes = 100_000;

    public static Clip? Read(string name, byte[] file)
    {
        string text = file.Length <= MostBytes ? Encoding.UTF8.GetString(file) : "";
        int end = text.IndexOf('\n');
        // Without a line break end is -1 and the head stays empty, so such a file, like one that
        // is too large, is refused below.
        string[] head = text[..Math.Max(0, end)].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (head.Length < 2 || head[0] != "movement"
            || !float.TryParse(head[1], CultureInfo.InvariantCulture, out float seconds) || seconds is not (> 0f and <= MostSeconds))
        {
            return null;
        }

        try
        {
            return new Movement(name, seconds, text[end..]) { Loops = head.Contains("loops"), HasMirroredHalf = head.Contains("mirrors") }.ToClip();
        }
        catch (Exception e) when (e is FormatException or ArgumentException or IndexOutOfRangeException)
        {
            return null;
        }
    }
}
