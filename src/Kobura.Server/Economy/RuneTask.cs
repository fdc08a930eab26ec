/*
 * Reads the rune tasks from one table: KX has a block of its own with its own codes, and other
 * editions share the plain rows. Of and PossessionKind choose by the same edition, so use them
 * together.
 */
using System.Globalization;
using Kobura.Protocol.Texts;
using Kobura.Server.Data;

namespace Kobura.Server.Economy;

/// <param name="Number">Number of the rune, from 1.</param>
/// <param name="Measure">One of <see cref="RuneProgress.Measures"/>, or an event from the table "counters".</param>
public sealed record RuneTask(int Number, string Code, string Measure, int Amount, string Text)
{
    private const string EditionWithOwnRunes = "KX";
    /// <summary>
    /// Must stand above the two arrays, as static fields are initialized in the order of the text.
    /// </summary>
    private static readonly TextTable Table = TextTable.Read("rune-tasks", "server");

    /// <summary>
    /// The row's place gives the number: the third row becomes RUNE_3, and a row inserted before it
    /// makes it RUNE_4.
    /// </summary>
    private static readonly RuneTask[] UsualTasks =
        [.. Table.Rows.Select(static (row, i) => new RuneTask(i + 1, $"RUNE_{i + 1}", row[0], row.Number(1), row[2]))];

    private static readonly RuneTask[] OwnTasks =
        [.. Table.Blocks.Single(static b => b.Name == EditionWithOwnRunes).Lines.Select(static (row, i) => new RuneTask(i + 1, row[0], row[1], row.Number(2), row[3]))];

    public string Key => Number.ToString(CultureInfo.InvariantCulture);

    public static IReadOnlyList<RuneTask> Of(string edition) => edition == EditionWithOwnRunes ? OwnTasks : UsualTasks;

    public static string PossessionKind(string edition) => edition == EditionWithOwnRunes ? Possession.KxRune : Possession.Rune;
}
