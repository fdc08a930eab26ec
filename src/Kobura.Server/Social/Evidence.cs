/*
 * Collects what a moderator needs to judge a complaint into one text: the reported player's clan,
 * names and profile texts, then recent chat lines and letters. Empty lines are dropped, and tags
 * are taken out of the players' texts, since the speakers' names are set in bold with tags of its
 * own.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Social.Clans;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>Material for moderators about the player in a complaint, from the server's own records.</summary>
public sealed class Evidence(KoburaDb db)
{
    /// <summary>
    /// Applies to letters and chat separately, so there are 60 at most together.
    /// </summary>
    private const int MostLinesPerSource = 30;

    public async Task<string> Gather(Player by, long about, ReportKind kind, string title)
    {
        var other = await db.Players.AsNoTracking().SingleAsync(p => p.Id == about);
        string atTable = await db.Set<CardAccount>().Where(a => a.PlayerId == about).Select(static a => a.StyledName).SingleOrDefaultAsync() ?? "";
        // ClanBook.Rename compares this exact form, "[OWL] Night Owls", so both must change
        // together. Without an approved membership the line is empty, but a complaint about a clan
        // is refused.
        string clan = await db.Set<ClanMember>().Where(m => m.PlayerId == about && m.IsApproved).Select(static m => "[" + m.Clan.ShortName + "] " + m.Clan.Name)
            .SingleOrDefaultAsync() ?? (kind == ReportKind.Clan ? throw new Refusal(ClanBook.NoClan) : "");
        // Only letters between the two players, in either direction.
        var letters = await db.Set<SentLetter>()
            .Where(l => l.Kind == Letter.Message && ((l.PlayerId == by.Id && l.FromId == about) || (l.PlayerId == about && l.FromId == by.Id)))
            .OrderByDescending(static l => l.Id).Take(MostLinesPerSource).Select(static l => new { By = l.FromId, l.Text }).ToListAsync();
        // Takes the lines of both players, but only from rooms where the reported one has written.
        // Both lists have the newest first; reversing them together below gives the chat from old
        // to new, then the letters from old to new.
        var lines = await db.Set<ChatMessage>()
            .Where(m => (m.PlayerId == about || m.PlayerId == by.Id) && db.Set<ChatMessage>().Any(o => o.PlayerId == about && o.Room == m.Room))
            .OrderByDescending(static m => m.Id).Take(MostLinesPerSource).Select(static m => new { By = m.PlayerId, m.Text }).ToListAsync();

        // The clan comes first, since moderators' games read its name from the first line.
        return string.Join('\n', new[] { clan, title, kind == ReportKind.Name ? other.Name : "", other.Status, other.AboutMe, atTable }.Select(Wording.WithoutTags)
            .Concat(letters.Concat(lines.AsEnumerable()).Reverse().Select(l => $"<b>{(l.By == about ? other.Name : by.Name)}:</b> {Wording.WithoutTags(l.Text)}"))
            .Where(static line => line.Length > 0));
    }
}
