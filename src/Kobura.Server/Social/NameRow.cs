using Kobura.Server.Data;
using Kobura.Server.Social.Clans;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>What others read in one go over a player's head, in lists and in the chat: the clan's letters, the name, and the status below it.</summary>
internal static class NameRow
{
    /// <summary>Whether a bad word goes through it, of which each part is harmless. What isn't about to change is left out.</summary>
    public static async Task<bool> IsBadInRow(this KoburaDb db, Wording wording, Player player, string? clan = null, string? name = null, string? status = null) =>
        wording.IsTakenApart(
            // Also of one whose president hasn't answered yet.
            clan ?? await db.Set<ClanMember>().Where(m => m.PlayerId == player.Id).Select(static m => m.Clan.ShortName).SingleOrDefaultAsync().ConfigureAwait(false) ?? "",
            name ?? player.Name, status ?? player.Status);
}
