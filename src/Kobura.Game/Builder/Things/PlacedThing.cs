/*
 * Describes one thing on the building ground and turns it into a line of text and back. ToText
 * leaves out fields with usual values, and Read fills in the same values, so the two must change
 * together. Read returns null for a line that it rejects, and IsOfLaterVersion picks out those
 * whose kind is unknown. The maker isn't in the line, so Read sets 0.
 */
using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <param name="Form">Its place is relative to the middle of the <see cref="BuildingGround"/>.</param>
/// <param name="Maker">Account of the maker in a room; 0 for a player alone.</param>
public sealed record PlacedThing(string Id, ThingKind Kind, Form Form, long Maker)
{
    // Factors along each axis. A thing with a negative size is mirrored.
    public const float LeastSize = 0.1f, MostSize = 10f;

    private const int IdLetters = 12;

    /// <summary>Number of the photo; 0 for none.</summary>
    public long Photo { get; init; }

    /// <summary>Shown above a piece of a ruin during building; null for other things.</summary>
    public int? Number { get; init; }

    /// <summary>Null for the thing's own look.</summary>
    public Pattern? Pattern { get; init; }

    public static bool IsId(string text) => text.Length == IdLetters && text.All(char.IsAsciiHexDigitLower);

    /// <summary>
    /// Two hex letters per byte, so 6 random bytes give the 12 letters that IsId wants.
    /// </summary>
    public static string NewId() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(IdLetters / 2));

    /// <summary>Writes a line such as "3fa9c27710be bench at=1200,0,-5100 turn=0,900,0 color=FFE6F4".</summary>
    public string ToText()
    {
        var line = new StringBuilder($"{Id} {Kind.Name} at={Whole(Form.Place, 1000f)}");
        Add("turn", Whole(Angles.FromRotation(Form.Turn), 10f), "0,0,0");
        Add("size", Whole(Form.Size, 100f), "100,100,100");
        // Takes the six letters after the first one, so alpha isn't written; ReadColor sets it to
        // 255.
        Add("color", Form.Color?.ToHex()[1..7] ?? "", "");
        Add("pattern", Pattern?.Key ?? "", "");
        Add("photo", Photo.ToString(CultureInfo.InvariantCulture), "0");
        Add("number", Number?.ToString(CultureInfo.InvariantCulture) ?? "", "");
        return line.ToString();

        void Add(string field, string value, string usual)
        {
            if (value != usual)
            {
                line.Append(' ').Append(field).Append('=').Append(value);
            }
        }
    }

    /// <summary>The line may come from another player.</summary>
    public static PlacedThing? Read(string line)
    {
        string[] parts = line.Split(' ');
        if (parts.Length < 3 || !IsId(parts[0]) || ThingKind.Find(parts[1]) is not { } kind)
        {
            return null;
        }

        var fields = new Dictionary<string, string>();
        // Old lines are told by a third part without "=". If their count of values is wrong,
        // NameFields returns one empty field, which the check below rejects.
        foreach (string part in parts[2].Contains('=') ? parts[2..] : NameFields(parts[2..]))
        {
            int at = part.IndexOf('=');
            // Rejects a missing or leading "=" and a repeated name. Unknown names pass and are
            // ignored.
            if (at < 1 || !fields.TryAdd(part[..at], part[(at + 1)..]))
            {
                return null;
            }
        }

        // A size out of range rejects the line instead of being clamped: size=1001,100,100 means
        // 10.01, above 10. A bad photo number rejects it too, while a bad colour or piece number
        // just becomes null.
        return Vector("at", 1000f, default) is { } place && Vector("turn", 10f, default) is { } turn && Vector("size", 100f, Vector3.One) is { } size && ClampSize(size) == size
            && Whole("photo") is >= 0 and var photo
            ? new PlacedThing(parts[0], kind, new Form(place, Angles.ToRotation(turn), size, ReadColor()), 0)
            {
                Photo = photo,
                Number = fields.ContainsKey("number") && Whole("number") is >= 0 and < 1000 and var number ? (int)number : null,
                Pattern = Pattern.Find(fields.GetValueOrDefault("pattern") ?? ""),
            }
            : null;

        // A missing field gives the usual value, but a malformed one gives null, which makes Read
        // fail. Just three whole numbers will do: "1200,0" and "1.5,0,0" are both malformed.
        Vector3? Vector(string field, float times, Vector3 usual)
        {
            if (!fields.TryGetValue(field, out string? text))
            {
                return usual;
            }

            string[] numbers = text.Split(',');
            int?[] all = Array.ConvertAll(numbers, static n => int.TryParse(n, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : (int?)null);
            return all is [{ } x, { } y, { } z] ? new Vector3(x, y, z) / times : null;
        }

        // A missing field gives 0, so the caller must ask separately whether there is a number at
        // all.
        long? Whole(string field) =>
            !fields.TryGetValue(field, out string? text) ? 0 : long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long number) ? number : null;

        Color? ReadColor() => Color.TryFromHex(fields.GetValueOrDefault("color") ?? "", out var read) ? read with { A = 255 } : null;
    }

    /// <summary>
    /// Lets a caller tell such a line from a broken one, as Read returns null for both.
    /// </summary>
    public static bool IsOfLaterVersion(string line) => line.Split(' ') is [var id, var kind, _, ..] && IsId(id) && ThingKind.Find(kind) is null;

    public static Vector3 ClampSize(Vector3 wanted)
    {
        return new Vector3(Nearest(wanted.X), Nearest(wanted.Y), Nearest(wanted.Z));

        // Clamps the amount and keeps the sign, so a mirrored thing stays mirrored: -0.05 becomes
        // -0.1, and -20 becomes -10.
        static float Nearest(float size) => MathF.CopySign(Math.Clamp(MathF.Abs(size), LeastSize, MostSize), size);
    }

    // The fields of old lines had no names.
    private static string[] NameFields(string[] values) => values.Length is 11 or 12
        ?
        [
            $"at={values[0]},{values[1]},{values[2]}", $"turn={values[3]},{values[4]},{values[5]}", $"size={values[6]},{values[7]},{values[8]}",
            $"color={values[9]}", $"by={values[10]}", .. values[11..].Select(static p => $"photo={p}"),
        ]
        : [""];

    /// <summary>
    /// Fixed-point text, the reverse of Vector in Read with the same factor: 1.2 times 1000 is
    /// written as 1200. The invariant culture keeps it readable on each player's system.
    /// </summary>
    private static string Whole(Vector3 value, float times)
    {
        value *= times;
        return string.Create(CultureInfo.InvariantCulture, $"{Math.Round(value.X):0},{Math.Round(value.Y):0},{Math.Round(value.Z):0}");
    }
}
