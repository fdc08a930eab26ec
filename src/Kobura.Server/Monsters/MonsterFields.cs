/*
 * Adds the monster table to a player's profile when the edition unlocks by level. The table is
 * read once, when the type is initialised, and all profiles share it.
 */
using System.Globalization;
using Kobura.Protocol.Texts;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Monsters;

internal sealed class MonsterFields : IProfilePart
{
    private static readonly object[] Table =
    [
        .. TextTable.Read("monsters", "server").Rows.Select(static (row, i) => new
        {
            id = i + 1, name = row[0], life = Number(row[1]), extra_life_per_level = Number(row[2]), damage = (int)Number(row[3]),
        }),
    ];

    public Task AddTo(Dictionary<string, object> profile, Player player, string edition)
    {
        if (TimedGifts.UnlocksByLevel(edition))
        {
            profile["zombieLifes"] = Table;
        }

        return Task.CompletedTask;
    }

    private static long Number(string cell) => long.Parse(cell, CultureInfo.InvariantCulture);
}
