/*
 * Turns the lines of a text table into girl records. Read keeps lines that hold a '|' and don't
 * begin with '#', and Girl maps the columns of each by position.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Foundation;

namespace Kobura.Game.Resources.Saves;

/// <summary>The girls that come with the game, from "tables/girls.txt".</summary>
internal static class BuiltInGirls
{
    /// <summary>New records at each call.</summary>
    public static List<JSONQuessa> Read() =>
    [
        .. (BuiltIn.ReadText("tables/girls.txt") ?? "").Split('\n')
            .Where(static l => l.Contains('|') && l[0] != '#')
            .Select(static (line, i) => Girl(i + 1, line.Split('|', StringSplitOptions.TrimEntries))),
    ];

    /// <summary>
    /// Numbers count only the kept lines, from 1, so a row put in between renumbers those after it;
    /// number 7 gives "KB-007". A row needs at least eight columns.
    /// </summary>
    private static JSONQuessa Girl(int number, string[] row)
    {
        var girl = new JSONQuessa
        {
            id = number,
            key = row[0],
            active = true,
            spawn = true,
            identity = new() { gender = "Girl", placeOfBirth = row[5], personality = row[6], recordHistory = row[7], serialNumber = $"KB-{number:000}" },
        };
        new SchoolLook(row[1], row[2], Color.FromHex(row[3]), row[4]).PutOn(girl.outfit);
        return girl;
    }
}
