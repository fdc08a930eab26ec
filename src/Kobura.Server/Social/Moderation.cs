/*
 * Takes complaints about players, lists the open ones for moderators and carries out what they
 * decide. Report gathers evidence first and then stores the complaint through Changes.Make,
 * whereas Decide, ApprovePicture and BanHostForDay rely on the caller's transaction. The penalties
 * change the loaded Player, leave the news for open connections to Changes.WhenSaved, and return
 * the notice for the player's letter. Bulk updates and deletions reach the database at once,
 * without waiting for the changed objects to be saved, so only the transaction keeps both
 * together.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Cards;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.Server.Social.Clans;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>Methods that change something need a transaction, except <see cref="Report"/>.</summary>
public sealed class Moderation(
    KoburaDb db, Changes changes, AccountBook accounts, Names names, Letters letters, ListedPlayers players, ClanBook clans, Connections connections, RateLimits rates, Evidence evidence)
{
    /// <summary>
    /// Limits the open complaints of one reporter and kind. Decided complaints are deleted, so each
    /// decision makes room for another.
    /// </summary>
    private const int MostPictureReportsPerKind = 10;

    private const string TooManyReports = "You have reported much. The moderators need some time";

    private static readonly TimeSpan Day = TimeSpan.FromDays(1), Week = TimeSpan.FromDays(7);

    private DbSet<Report> Reports => db.Set<Report>();

    /// <param name="title">Title of the reported player's room, for a complaint about the room.</param>
    /// <param name="view">Base64 of a picture, or empty.</param>
    public async Task Report(Player who, long about, ReportKind kind, string title = "", string view = "")
    {
        // Comes before the rate limit, so that a complaint about nobody doesn't use up the
        // allowance.
        await CheckIsThere(who, about);
        CheckMayReport(rates, who);
        string said = await evidence.Gather(who, about, kind, title);
        // Only the storing is inside the delegate: running it again neither counts against the
        // rate limit twice nor gathers the evidence anew.
        await changes.Make(who.Id, () => StoreReport(who, about, kind, said, view), mayRunAgain: true);
    }

    public static void CheckMayReport(RateLimits rates, Player who)
    {
        if (who.IsBanned)
        {
            throw new Refusal("You may not do this");
        }

        // The key contains the player's number, so each reporter has an allowance of their own.
        // Banned players are refused earlier and use up none of it.
        if (!rates.Allows($"report {who.Id}", 10, 10, TimeSpan.FromHours(1)))
        {
            throw new Refusal(TooManyReports);
        }
    }

    public async Task<List<OpenReport>> Open(Player viewer, int from)
    {
        // Only administrators see complaints about themselves. The Id decides between equal times,
        // so that the order stays the same from page to page and Skip works.
        var open = await Reports.AsNoTracking().Where(r => r.AboutId != viewer.Id || viewer.IsAdmin).OrderBy(static r => r.Sent).ThenBy(static r => r.Id)
            .Skip(from).Take(OpenReport.MostPerPage).ToListAsync();
        // Pictures that nobody has approved in their present version come with the first page
        // only, in addition to the complaints. That page can therefore have up to twice
        // MostPerPage entries.
        var waiting = from > 0 ? [] : await db.Avatars.Where(a => a.Picture != "" && a.Passed != a.Version && db.Players.Any(p => p.Id == a.PlayerId && p.Role == ""))
            .OrderBy(static a => a.Since).Take(OpenReport.MostPerPage).Select(static a => new { a.PlayerId, a.Version }).ToListAsync();
        // A picture with a complaint on this page is listed there already.
        waiting.RemoveAll(a => open.Exists(r => r.AboutId == a.PlayerId && r.Version == a.Version));
        var involved = await players.Of(
            viewer.Id, [.. open.SelectMany(static r => new[] { r.PlayerId, r.AboutId }).Concat(waiting.Select(static a => a.PlayerId)).Distinct()], isJudge: true);
        long[] reported = [.. open.Select(static r => r.AboutId)];
        // Version 0 marks complaints without an avatar, so these are views of buildings and rooms.
        // Only the numbers are read, not the Base64.
        var views = await db.Set<ReportedPicture>().Where(p => Reports.Any(r => r.Id == p.ReportId && r.Version == 0)).Select(static p => p.ReportId).ToHashSetAsync();
        var now = DateTime.UtcNow;
        // Forbidden names have a time in the future and drop out here. The newest come first, so
        // that DistinctBy below keeps the latest spelling of names that look alike.
        var former = (await db.Set<OldName>().AsNoTracking().Where(n => reported.Contains(n.PlayerId) && n.Until <= now).OrderByDescending(static n => n.Id)
            .ToListAsync()).ToLookup(static n => n.PlayerId);
        // Picture numbers are the version plus 1, which leaves 0 for "no picture": version 3 is
        // sent as 4, and ApprovePicture compares in the same way. Former names count if they were
        // given up less than a week before the complaint or later: for one sent on the 10th, a
        // name given up on the 4th is listed, one given up on the 2nd isn't.
        return
        [
            .. open.Select(r => new OpenReport
            {
                Id = r.Id, Kind = r.Kind, About = involved[r.AboutId], By = involved[r.PlayerId].Name, Picture = r.Version == 0 ? 0 : r.Version + 1,
                HasView = views.Contains(r.Id),
                FormerNames = [.. former[r.AboutId].Where(n => n.Until > r.Sent - Week && n.Read != Names.LookalikeKey(involved[r.AboutId].Name)).DistinctBy(static n => n.Read).Select(static n => n.Name)],
                Said = r.Said, Sent = r.Sent,
            }),
            .. waiting.Select(a => new OpenReport { Kind = ReportKind.Picture, About = involved[a.PlayerId], Picture = a.Version + 1 }),
        ];
    }

    /// <param name="report">Number of the complaint that the moderator has read; 0 for none.</param>
    /// <param name="badName">
    /// The name that the moderator objects to, if the decision is about a name. The player may have another name by now.
    /// </param>
    public async Task Decide(Player judge, long about, Verdict verdict, long report, string badName)
    {
        var player = await accounts.Player(about) ?? throw new Refusal("There is no such player");

        // Moderators can't decide about themselves, and only administrators can punish.
        if (verdict == Verdict.Nothing ? about == judge.Id && !judge.IsAdmin : !judge.IsAdmin || player.IsAdmin || player.NameKey == Player.NobodyKey)
        {
            // For Verdict.Nothing only the first half of the condition counts, so administrators
            // may dismiss even complaints about themselves. The other verdicts fail against
            // administrators and against the player whose key is exactly NobodyKey. Placeholders
            // of deleted accounts have a number behind it and can still be renamed, for instance.
            throw new Refusal("You may not do this");
        }

        // Null means that no letter is sent: for Verdict.Nothing, and for a clan's new name.
        string? notice = verdict switch
        {
            Verdict.ChatBan => ChatBan(player),
            Verdict.Ban => Ban(player, DateTime.UtcNow + Week, "You can't meet other players for 7 days, because you broke the rules."),
            Verdict.Termination => Ban(player, DateTime.UtcNow.AddYears(100), "You can't meet other players any more, because you broke the rules badly."),
            Verdict.NewName => await Rename(player, badName),
            Verdict.NoPicture => await RemovePicture(player),
            Verdict.NoBuilding => BuildingBan(player, isBanned: true),
            Verdict.BuildingAgain => BuildingBan(player, isBanned: false),
            Verdict.NoBan => EndBans(player),
            Verdict.NewClanName => await RenameClan(about, badName),
            _ => null,
        };
        bool isBan = verdict is Verdict.ChatBan or Verdict.Ban or Verdict.Termination;
        if (isBan)
        {
            // Deletes these texts, since a player who is banned from writing couldn't change them.
            (player.Status, player.AboutMe) = ("", "");
            await ResetTableName(player);
        }

        if (notice is not null)
        {
            await letters.Send(about, null, Letter.Notice, notice);
        }

        // Most verdicts settle only the complaint that was read. A termination settles all about
        // the player, and a verdict on name, picture or building all of that kind: NewName for
        // complaint 7 also deletes the player's other name complaints, but none about the picture.
        await Reports.Where(r => r.AboutId == about && (r.Id == report || verdict == Verdict.Termination
            || (verdict == Verdict.NewName && r.Kind == ReportKind.Name)
            || (verdict == Verdict.NoPicture && r.Kind == ReportKind.Picture)
            || (verdict == Verdict.NoBuilding && r.Kind == ReportKind.Building))).ExecuteDeleteAsync();
    }

    /// <param name="picture">Number of the picture that the moderator has seen, from <see cref="ListedPlayer.Picture"/>.</param>
    public async Task ApprovePicture(Player judge, long about, int picture)
    {
        if (about == judge.Id && !judge.IsAdmin)
        {
            throw new Refusal("You may not do this");
        }

        // Comparing and approving are one statement, so a picture that was exchanged meanwhile
        // can't be approved unseen. Number 4 fits version 3; if the player has shown another
        // since, the version is 4, no row changes, and the moderator is refused.
        if (await db.Avatars.Where(a => a.PlayerId == about && a.Version + 1 == picture)
            .ExecuteUpdateAsync(static set => set.SetProperty(static a => a.Passed, static a => a.Version)) == 0)
        {
            throw new Refusal("They have another picture now");
        }

        // Complaints about other versions of the picture stay open.
        await Reports.Where(r => r.AboutId == about && r.Version + 1 == picture).ExecuteDeleteAsync();
    }

    public async Task BanHostForDay(long about)
    {
        var player = await accounts.Player(about) ?? throw new Refusal("Nobody knows who opened this room");
        // Protects every moderator, whereas Decide lets an administrator ban a moderator who isn't
        // one.
        if (player.IsModerator)
        {
            throw new Refusal("You may not do this");
        }

        await letters.Send(
            about, null, Letter.Notice, Ban(player, DateTime.UtcNow + Day, "You can't meet other players for a day, because of a room that you opened."));
    }

    /// <summary>
    /// Also refuses complaints about oneself, with the same words. Placeholders of deleted accounts
    /// pass, because their key is longer than NobodyKey.
    /// </summary>
    private async Task CheckIsThere(Player who, long about)
    {
        if (about == who.Id || !await db.Players.AnyAsync(p => p.Id == about && p.NameKey != Player.NobodyKey))
        {
            throw new Refusal("There is no such player");
        }
    }

    private async Task<bool> StoreReport(Player who, long about, ReportKind kind, string said, string view)
    {
        // The reported player may have deleted the account in the meantime.
        await CheckIsThere(who, about);
        if (kind == ReportKind.Picture && who.IsModerator)
        {
            // Only friends see the picture until it is approved again.
            await db.Avatars.Where(a => a.PlayerId == about).ExecuteUpdateAsync(static set => set.SetProperty(static a => a.Passed, 0));
        }

        // A picture complaint takes picture and version from the database, never from the
        // reporter. The view that was sent along counts only for buildings and rooms and is
        // dropped for other kinds.
        var avatar = kind == ReportKind.Picture ? await db.Avatars.AsNoTracking().SingleOrDefaultAsync(a => a.PlayerId == about) : null;
        var (version, shown) = avatar is null ? (0, kind is ReportKind.Building or ReportKind.Room ? view : "") : (avatar.Version, avatar.Picture);
        // A room complaint without a view isn't held back by this limit, but picture and building
        // complaints are even if they have no picture.
        if ((kind is ReportKind.Picture or ReportKind.Building || shown.Length > 0)
            && await Reports.CountAsync(r => r.PlayerId == who.Id && r.Kind == kind) >= MostPictureReportsPerKind)
        {
            throw new Refusal(TooManyReports);
        }

        // These four columns are the unique index of the table, so there is at most one such row.
        var earlier = Reports.Where(r => r.PlayerId == who.Id && r.AboutId == about && r.Kind == kind && r.Version == version);
        var before = await earlier.Select(static r => new { r.Said, r.Sent }).SingleOrDefaultAsync();
        // Must happen before the new row is saved, or the unique index would reject it.
        await earlier.ExecuteDeleteAsync();
        // Keeps the time of the first complaint, so that repeating it doesn't move it to the end
        // of the list in Open.
        Reports.Add(new Report
        {
            PlayerId = who.Id,
            AboutId = about,
            Kind = kind,
            Version = version,
            Picture = shown.Length > 0 ? new ReportedPicture { Picture = shown } : null,
            Said = before is null || before.Said.EndsWith(said, StringComparison.Ordinal) ? said : $"{before.Said}\n…\n{said}",

            Sent = before?.Sent ?? DateTime.UtcNow,
        });
        return true;
    }

    private string ChatBan(Player player)
    {
        player.ChatBanEnds = DateTime.UtcNow + Week;
        // Waits for the saving, so that open connections don't learn of a ban that failed to be
        // stored.
        changes.WhenSaved(() => connections.UpdateAccount(player));
        return "You can't write to other players for 7 days, because of what you wrote.";
    }

    private string BuildingBan(Player player, bool isBanned)
    {
        player.BannedFromBuilding = isBanned;
        changes.WhenSaved(() => connections.UpdateAccount(player));
        return isBanned ? "You can't build with others any more, because of what you built." : "You can build with others again.";
    }

    private string Ban(Player player, DateTime until, string notice)
    {
        // The later end wins: a ban of 7 days doesn't shorten one that lasts for years.
        until = player.BanEnds > until ? player.BanEnds : until;
        player.BanEnds = until;
        changes.WhenSaved(() =>
        {
            connections.UpdateAccount(player);
            connections.Ban(player.Id, until);
        });
        return notice;
    }

    /// <summary>
    /// Ends the bans from meeting and writing. A building ban stays until Verdict.BuildingAgain.
    /// </summary>
    private string EndBans(Player player)
    {
        player.BanEnds = DateTime.UtcNow;
        if (!player.MayChat)
        {
            player.ChatBanEnds = player.BanEnds;
        }

        changes.WhenSaved(() => connections.UpdateAccount(player));
        return "You can write to other players and meet them again.";
    }

    /// <summary>
    /// A placeholder of a deleted account gets a new name but keeps its key, from which
    /// Remains.FormerNumbers reads the number of the old account.
    /// </summary>
    private async Task<string> Rename(Player player, string badName)
    {
        string name = await accounts.MakeName();

        // The usual way of renaming would show the old name on the player's page.
        await accounts.ForgetNames(player);
        await ResetTableName(player);

        // Needs the old name, so it has to come before the assignment below. The brackets of a
        // placeholder are taken off: for "(Mia)" the name "Mia" is forbidden.
        await db.Forbid(Remains.OriginalName(badName.Length > 0 ? badName : player.Name));

        (player.Name, player.NameKey) = (name, player.NameKey.StartsWith(Player.NobodyKey, StringComparison.Ordinal) ? player.NameKey : Names.Key(name));
        changes.WhenSaved(() => connections.UpdateAccount(player));
        return "Your name broke the rules, so you have got another one.";
    }

    private Task ResetTableName(Player player) => db.Set<CardAccount>().Where(a => a.PlayerId == player.Id)
        .ExecuteUpdateAsync(static set => set.SetProperty(static a => a.StyledName, ""));

    /// <summary>
    /// The name belongs to all members, so their connections are all updated and clan complaints
    /// about any of them are settled, not only those about the given member.
    /// </summary>
    private async Task<string?> RenameClan(long member, string badName)
    {
        long clan = await clans.Rename(member, badName, names);

        var members = await db.Players.Where(p => db.Set<ClanMember>().Any(m => m.ClanId == clan && m.PlayerId == p.Id)).ToListAsync();
        changes.WhenSaved(() => members.ForEach(connections.UpdateAccount));
        await Reports.Where(r => r.Kind == ReportKind.Clan && db.Set<ClanMember>().Any(m => m.ClanId == clan && m.PlayerId == r.AboutId))
            .ExecuteDeleteAsync();
        return null;
    }

    /// <summary>
    /// Bypasses ShownPictures.Show, so the version stays and the picture isn't remembered as a
    /// former one. Without a picture the avatar also leaves the waiting list in Open.
    /// </summary>
    private async Task<string> RemovePicture(Player player)
    {
        (await db.AvatarOf(player)).Picture = "";
        return "Your pictures broke the rules and were taken away.";
    }
}
