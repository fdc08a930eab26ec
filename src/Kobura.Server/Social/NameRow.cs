using Kobura.Server.Data;
using Kobura.Server.Social.Clans;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>What others read in one go over a player's head, in lists and in the chat: the clan's letters, the name, and the status below it.</summary>
internal static class NameRow
{
    /// <summary>Lines to the whole school of one player's that others see at once, and letters of each in which a word from above can go on.</summary>
    private const int LinesSeen = 30, Beginning = 40;

    /// <summary>Whether a bad word goes through it, of which each part is harmless. What isn't about to change is left out.</summary>
    public static async Task<bool> IsBadInRow(this KoburaDb db, Wording wording, Player player, string? clan = null, string? name = null, string? status = null)
    {
        // Also of one whose president hasn't answered yet.
        clan ??= await db.Set<ClanMember>().Where(m => m.PlayerId == player.Id).Select(static m => m.Clan.ShortName).SingleOrDefaultAsync().ConfigureAwait(false) ?? "";
        if (wording.IsTakenApart(clan, name ?? player.Name, status ?? player.Status))
        {
            return true;
        }

        // Both stand over what the player has said to the school before, too, and over the text of their page.
        return (name is not null || status is not null)
            && (await db.Set<ChatMessage>().Where(m => m.PlayerId == player.Id && m.Room == "").OrderByDescending(static m => m.Id).Take(LinesSeen)
                .Select(static m => m.Text).ToListAsync().ConfigureAwait(false))
                .Append(player.AboutMe).Any(line => wording.GoesOnIn(line, name ?? player.Name, status ?? player.Status));
    }

    /// <summary>Whether a bad word begins in the player's name, or in the status below it, and goes on in what they say: everybody reads that beside or below both.</summary>
    public static bool GoesOnIn(this Wording wording, string line, Player who) => wording.GoesOnIn(line, who.Name, who.Status);

    private static bool GoesOnIn(this Wording wording, string line, string name, string status)
    {
        // A photo can stand above the text.
        string text = Wording.WithoutTags(line[(line.LastIndexOf(Reply.Separator) + 1)..]), begins = text[..Math.Min(text.Length, Beginning)];
        return wording.IsTakenApart(name, begins) || (status.Length > 0 && wording.IsTakenApart(name, status, begins));
    }
}
