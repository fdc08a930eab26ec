/*
 * Turns the command line into one immutable record of settings. Parse starts from the defaults and
 * folds each argument into a new copy, so a later option replaces an earlier one of the same name.
 * Options with a value fetch it through a local function that moves the index on, and the private
 * methods below check it and return it in usable form. Whatever doesn't fit ends the parsing with
 * an OptionException, whose message Main shows before it returns 2.
 */
using System.Globalization;

namespace Kobura;

public sealed record Options
{
    /// <summary>
    /// This text, the cases in Parse and the Editions array are separate lists. A new option or
    /// edition has to be added to each list that concerns it.
    /// </summary>
    public const string Help = """
        Kobura: a school-life sandbox

          --list              names of all scenes, screens and templates
          --show NAME         one of them alone on a neutral stage
          --turn              turns the stage slowly
          --scene NAME        starts in that scene
          --seconds N         ends after N seconds of game time
          --shot FILE.png     saves the last picture, then ends
          --edition NAME      starts in that edition: QZ, KX, VW, YH, QVR or QEV; a scene may be named, too
          --size WxH          size of the window, such as 1280x720
          --frames N          draws at most N pictures a second, as a slow machine does
          --data DIR          folder for saved games
          --room NAME         goes into that room of the server, or opens it
          --server URL        plays on that server instead of an own one
        """;

    /// <summary>
    /// Must be in upper case, because EditionName compares the upper-case form of the input: "kx"
    /// becomes "KX" and is found.
    /// </summary>
    private static readonly string[] Editions = ["QZ", "KX", "VW", "YH", "QVR", "QEV"];

    public bool IsHelp { get; init; }

    public bool IsList { get; init; }

    public string? ShownThing { get; init; }

    public bool IsTurning { get; init; }

    public string? Scene { get; init; }

    public string? Edition { get; init; }

    /// <summary>
    /// Null means that no limit was given. Play then sets none, or half a second if a picture is
    /// wanted.
    /// </summary>
    public float? PlaySeconds { get; init; }

    public string? LastPictureFile { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>
    /// Null means no limit; Play turns it into int.MaxValue. Values from the command line lie
    /// between 1 and 60.
    /// </summary>
    public int? MostFramesPerSecond { get; init; }

    public string? DataFolder { get; init; }

    public string? Room { get; init; }

    public string? ServerAddress { get; init; }

    /// <summary>
    /// An empty list gives the defaults. The first argument that doesn't fit throws, and those
    /// after it aren't read.
    /// </summary>
    public static Options Parse(IReadOnlyList<string> arguments)
    {
        var options = new Options();
        for (int i = 0; i < arguments.Count; i++)
        {
            string name = arguments[i];
            // Names must match exactly, including case. For --frames, the fraction is cut off
            // before clamping: 0.5 becomes 0 and then 1, while 144 becomes 60. Number stays below
            // a million, so the cast to int can't overflow.
            options = name switch
            {
                "--help" or "-h" => options with { IsHelp = true },
                "--list" => options with { IsList = true },
                "--turn" => options with { IsTurning = true },
                "--show" => options with { ShownThing = Next() },
                "--scene" => options with { Scene = Next() },
                "--edition" => options with { Edition = EditionName(Next()) },
                "--seconds" => options with { PlaySeconds = Number(name, Next()) },
                "--shot" => options with { LastPictureFile = PictureFile(Next()) },
                "--size" => Size(options, Next()),
                "--frames" => options with { MostFramesPerSecond = Math.Clamp((int)Number(name, Next()), 1, 60) },
                "--data" => options with { DataFolder = Next() },
                "--room" => options with { Room = Next() },
                "--server" => options with { ServerAddress = Address(Next()) },
                _ => throw new OptionException($"Unknown option \"{name}\"; --help lists all"),
            };

            // Moves i onto the value, so that the loop doesn't read it as an option. A text that
            // starts with two dashes counts as the next option: "--show --turn" fails because
            // --show has no value. A single dash passes, so "-5" is left for Number to refuse.
            string Next() =>
                i + 1 < arguments.Count && !arguments[i + 1].StartsWith("--", StringComparison.Ordinal)
                    ? arguments[++i]
                    : throw new OptionException($"{name} needs a value");
        }

        return options;
    }

    private static string EditionName(string text) =>
        Editions.Contains(text.ToUpperInvariant()) ? text.ToUpperInvariant() : throw new OptionException($"--edition needs one of {string.Join(", ", Editions)}, not \"{text}\"");

    /// <summary>
    /// The invariant culture expects a decimal point whatever the system's language is, and "1e3"
    /// is read as 1000. Both limits are exclusive, and NaN fails too, because it is neither above
    /// nor below anything.
    /// </summary>
    private static float Number(string name, string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && value is > 0f and < 1e6f
            ? value
            : throw new OptionException($"{name} needs a number above 0, not \"{text}\"");

    /// <summary>
    /// Checks only the ending. Whether the file can be written shows when the picture is saved.
    /// </summary>
    private static string PictureFile(string text) =>
        text.EndsWith(".png", StringComparison.OrdinalIgnoreCase)
            ? text
            : throw new OptionException($"--shot saves PNG pictures: \"{text}\" must end with .png");

    /// <summary>
    /// Only a small x separates the numbers, and NumberStyles.None allows nothing but digits, so
    /// "1280X720", "-64x64" and "1280 x 720" are all refused.
    /// </summary>
    private static Options Size(Options options, string text)
    {
        string[] parts = text.Split('x');
        return parts.Length == 2
            && int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out int width)
            && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out int height)
            && width is >= 64 and <= 8192 && height is >= 64 and <= 8192
                ? options with { Width = width, Height = height }
                : throw new OptionException($"--size needs width and height from 64 to 8192, such as 1280x720, not \"{text}\"");
    }

    /// <summary>
    /// Plain http passes only if the host is this machine. Slashes at the end are cut off, so the
    /// same address with and without them is stored alike.
    /// </summary>
    private static string Address(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var uri) && (uri.Scheme == "https" || (uri.Scheme == "http" && uri.IsLoopback))
            ? text.TrimEnd('/')
            : throw new OptionException($"--server needs an https:// address (http:// only on this machine), not \"{text}\"");
}
