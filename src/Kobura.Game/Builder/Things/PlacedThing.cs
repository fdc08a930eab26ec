using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>One thing that somebody has placed.</summary>
/// <param name="Id">Given once and for all, whoever makes it.</param>
/// <param name="Form">Seen from the middle of its ground.</param>
/// <param name="Maker">Account of who placed it; 0 for who brought the whole ground.</param>
public sealed record PlacedThing(string Id, ThingKind Kind, Form Form, long Maker)
{
    private const int IdLetters = 12;
    private const int Fields = 13;

    /// <summary>Number of the photo that hangs in it; 0 for none.</summary>
    public long Photo { get; init; }

    public static string NewId() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(IdLetters / 2));

    /// <summary>
    /// A line such as "3fa9c27710be bench 1200 0 -5100 0 900 0 100 100 100 FFE6F4 0": millimetres, tenths of degrees and hundredths
    /// of the size, which is as exact as a thing is ever placed. A frame has its photo's number at the end.
    /// </summary>
    public string ToText()
    {
        var turn = Angles.FromRotation(Form.Turn);
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{Id} {Kind.Name} {Whole(Form.Place, 1000f)} {Whole(turn, 10f)} {Whole(Form.Size, 100f)} {Form.Color?.ToHex()[1..7] ?? "-"} {Maker}{(Photo > 0 ? $" {Photo}" : "")}");
    }

    /// <summary>Reads such a line, whoever wrote it. Null if it is none, or names what this game doesn't know; sizes become possible ones.</summary>
    public static PlacedThing? Read(string line)
    {
        string[] parts = line.Split(' ', Fields + 2);
        long photo = 0;
        if (parts.Length is not (Fields or Fields + 1) || (parts.Length > Fields && !long.TryParse(parts[Fields], NumberStyles.None, CultureInfo.InvariantCulture, out photo)) || parts[0].Length != IdLetters || !parts[0].All(char.IsAsciiHexDigitLower) || ThingKind.Find(parts[1]) is not { } kind)
        {
            return null;
        }

        Span<int> numbers = stackalloc int[9];
        for (int i = 0; i < numbers.Length; i++)
        {
            if (!int.TryParse(parts[i + 2], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out numbers[i]))
            {
                return null;
            }
        }

        Color? color = Color.TryFromHex(parts[11], out var read) ? read with { A = 255 } : null;
        return long.TryParse(parts[12], NumberStyles.None, CultureInfo.InvariantCulture, out long maker)
            ? new PlacedThing(parts[0], kind, new Form(Parts(numbers, 1000f), Angles.ToRotation(Parts(numbers[3..], 10f)), Size(kind, Parts(numbers[6..], 100f)), color), maker) { Photo = photo }
            : null;
    }

    /// <summary>The nearest size that such a thing can have.</summary>
    public static Vector3 Size(ThingKind kind, Vector3 wanted) => Vector3.Clamp(wanted, new Vector3(kind.Least), new Vector3(kind.Most));

    private static string Whole(Vector3 value, float times)
    {
        value *= times;
        return string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(value.X):0} {MathF.Round(value.Y):0} {MathF.Round(value.Z):0}");
    }

    private static Vector3 Parts(ReadOnlySpan<int> numbers, float times) => new Vector3(numbers[0], numbers[1], numbers[2]) / times;
}
