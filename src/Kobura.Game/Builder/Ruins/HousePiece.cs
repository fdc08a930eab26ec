using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Builder;

/// <param name="Form">Form relative to the middle of the house, or to the first piece of the ruin.</param>
public sealed record HousePiece(ThingKind Kind, Form Form)
{
    /// <summary>The number shown above a piece of a ruin; null for a piece of a house.</summary>
    public int? Number { get; init; }

    public static IReadOnlyList<HousePiece> Read(TextBlock plan) => [.. plan.Lines.Select(Read)];

    private static HousePiece Read(TextLine line)
    {
        string[] parts = line.Value.Split(';', StringSplitOptions.TrimEntries);
        float[] place = [.. parts[0].Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];
        if (ThingKind.Find(line.Field) is not { } kind || place.Length != 3 || parts.Length < 3)
        {
            throw line.Fault("needs a thing of the catalogue, a place, quarter turns and a pattern");
        }

        var turn = Angles.ToRotation(0f, 90f * int.Parse(parts[1], CultureInfo.InvariantCulture), 0f);
        Color? color = parts.Length > 3 ? Color.FromHex(parts[3]) : null;
        return new HousePiece(kind, new Form(new Vector3(place[0], place[1], place[2]), turn, Vector3.One, color) { Pattern = Pattern.Find(parts[2]) });
    }
}
