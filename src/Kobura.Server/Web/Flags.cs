using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Web;

/// <summary>Flags for clans, from "flags.txt".</summary>
public static class Flags
{
    private static readonly IReadOnlyList<TextLine> Rows = TextTable.Read("flags", "server").Rows;

    public static IReadOnlyList<Flag> All { get; } =
        [.. Rows.Select(static (row, i) => new Flag((i + 1).ToString(CultureInfo.InvariantCulture), row[0], row[1], ""))];

    /// <summary>The flag with its picture. Flags count from 1.</summary>
    public static Flag Painted(int id) => All[id - 1] with { FlagBase64 = new RecipePicture(Rows[id - 1][2], Rows[id - 1][3]).Paint() };

    public sealed record Flag(string FlagID, string FlagName, string FlagDate, string FlagBase64);
}
