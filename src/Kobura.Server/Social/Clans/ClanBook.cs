/*
 * Keeps clans and their members: founding, requests, approval, ranks, flags, renaming and leaving.
 * A request is a member row that isn't approved, so it takes up the player's single membership as
 * well. No column names the president; the office is worked out from ApprovedByRank whenever it is
 * needed. FoundClan and RequestToJoin answer with a ClanRefusal, while the president's actions on
 * other members go through MemberForPresident, which throws. CloseEmptyClans removes clans without
 * approved members and runs before names or clans are looked up.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social.Clans;

/// <summary>
/// The president is the member with the highest rank; of equals, the one who joined first. Methods that change something need a transaction.
/// </summary>
public sealed class ClanBook(KoburaDb db, ListedPlayers players, Letters letters, Wording wording)
{
    /// <summary>
    /// Evidence refuses with the same words.
    /// </summary>
    internal const string NoClan = "They belong to no clan";

    private DbSet<ClanMember> Members => db.Set<ClanMember>();

    private DbSet<Clan> Clans => db.Set<Clan>();

    /// <summary>
    /// The first row of a clan is its president, as a lower number is a higher rank. Members with
    /// ranks 2, 2 and 5 leave the two with 2 to be compared by Since; PlayerId settles a tie, so
    /// the order doesn't vary between queries.
    /// </summary>
    public static IOrderedQueryable<ClanMember> ApprovedByRank(IQueryable<ClanMember> members) =>
        members.Where(static m => m.IsApproved).OrderBy(static m => m.Rank).ThenBy(static m => m.Since).ThenBy(static m => m.PlayerId);

    public async Task<ClanRefusal> FoundClan(Player who, string name, string shortName, int flag)
    {
        // The checks below read first and the clan is added later, so the lock has to come before
        // them.
        await db.LockNames();
        // Frees the names of abandoned clans before the checks look for them.
        await CloseEmptyClans();
        (string key, shortName) = (Names.Key(name), shortName.ToUpperInvariant());
        // The first reason that applies wins, and the queries after it don't run. Only moderators
        // may use a title in a name. A waiting request counts against the founder too, through
        // ReasonNotToJoin.
        var refusal = !Names.IsAllowed(name) || wording.IsBadName(name) || !IsShortName(shortName) || wording.IsBadRoomName(shortName)
                || (!who.IsModerator && (Names.HasTitle(name) || Names.HasTitle(shortName))) ? ClanRefusal.BadNames
            : await db.IsForbidden(name) || await Clans.AnyAsync(c => c.NameKey == key)
                ? ClanRefusal.NameTaken
            : await db.IsForbidden(WithPrefix(shortName))
                || await Clans.AnyAsync(c => c.ShortName == shortName) ? ClanRefusal.ShortNameTaken
            : await ReasonNotToJoin(who);
        // Payment comes last, so that a founder refused for another reason isn't charged.
        if (refusal == ClanRefusal.None && !Purse.Pay(who, Currency.Loyalty, ClanRules.FoundingPrice))
        {
            refusal = ClanRefusal.TooPoor;
        }

        if (refusal == ClanRefusal.None)
        {
            var now = DateTime.UtcNow;
            var clan = new Clan { Name = name, NameKey = key, ShortName = shortName, Flag = flag, Founded = now };
            // ClanId isn't set here: EF Core fills it in through the Members collection when the
            // clan is saved. This row makes the founder president and keeps CloseEmptyClans from
            // removing the clan.
            clan.Members.Add(new ClanMember { PlayerId = who.Id, Rank = ClanRanks.President, IsApproved = true, Since = now });
            Clans.Add(clan);
        }

        return refusal;
    }

    public async Task<ClanRefusal> RequestToJoin(Player who, string shortName)
    {
        await CloseEmptyClans();
        shortName = shortName.ToUpperInvariant();
        // Short names are stored in capitals, by FoundClan and by Rename, hence the conversion
        // before this comparison.
        var clan = await Clans.SingleOrDefaultAsync(c => c.ShortName == shortName);
        var refusal = clan is null ? ClanRefusal.Unknown
            : await ReasonNotToJoin(who);
        // Only approved members count, so several requests may wait for the last place. Approve
        // checks again.
        if (refusal == ClanRefusal.None && await IsFull(clan!.Id))
        {
            refusal = ClanRefusal.Full;
        }

        // The price is due with the request, not with the approval. Leave, NotifyAndRefund and
        // CloseEmptyClans pay it back if the request comes to nothing.
        if (refusal == ClanRefusal.None && !Purse.Pay(who, Currency.Loyalty, ClanRules.JoiningPrice))
        {
            refusal = ClanRefusal.TooPoor;
        }

        if (refusal == ClanRefusal.None)
        {
            Members.Add(new ClanMember { PlayerId = who.Id, ClanId = clan!.Id, Rank = ClanRanks.Lowest, Since = DateTime.UtcNow });
            await letters.Send(await President(clan.Id), who.Id, ClanRules.JoinRequestLetter, "Wants to join your clan");
        }

        return refusal;
    }

    /// <summary>
    /// Serves four cases: a member leaves, a player takes back a request, a president removes a
    /// member or turns down a request. The last two have a leaver other than who.
    /// </summary>
    public async Task Leave(Player who, long leaver)
    {
        if (leaver != who.Id)
        {
            // Has to come before the removal, as it needs the row. It throws unless who is the
            // president of the leaver's clan.
            await NotifyAndRefund(await MemberForPresident(who, leaver));
        }

        if (await MembershipOf(leaver) is not { } left)
        {
            return;
        }

        if (!left.IsApproved)
        {
            await letters.Withdraw(await President(left.ClanId), leaver, ClanRules.JoinRequestLetter);
            // Only a player who takes back a request is refunded here. For one who was turned
            // down, NotifyAndRefund has already done it, and a second refund would pay twice.
            if (leaver == who.Id)
            {
                Purse.Refund(who, Currency.Loyalty, ClanRules.JoiningPrice);
            }
        }

        // Must be asked before the removal; afterwards the query would give the successor.
        bool led = await IsPresident(left);
        Members.Remove(left);
        // President reads the database, so the row must be gone there before the successor is
        // looked up.
        await db.SaveChangesAsync();
        // President gives 0 when no approved member is left. Then nobody gets a letter, and
        // CloseEmptyClans below removes the clan.
        if (led && await President(left.ClanId) is > 0 and var next)
        {
            await letters.Send(next, null, Letter.Notice, $"You are the president of \"{left.Clan.Name}\" now");
        }

        await CloseEmptyClans();
    }

    public async Task Approve(Player who, long newcomer)
    {
        var member = await MemberForPresident(who, newcomer);
        // The clan may have filled up since the request was made.
        if (!member.IsApproved && await IsFull(member.ClanId))
        {
            throw new Refusal("Your clan is full");
        }

        // Since starts again at the approval, so seniority among equal ranks doesn't count the
        // time spent waiting. Approving a member twice changes nothing and sends no letter.
        if (!member.IsApproved)
        {
            (member.IsApproved, member.Since) = (true, DateTime.UtcNow);
            await letters.ReplaceRequest(who.Id, newcomer, ClanRules.JoinRequestLetter, "Belongs to your clan now");
            await letters.Send(newcomer, null, Letter.Notice, $"You belong to \"{member.Clan.Name}\" now");
        }
    }

    /// <summary>
    /// Presidents can't change their own rank, since MemberForPresident refuses their own row.
    /// </summary>
    public async Task SetRank(Player who, long member, int rank) => (await MemberForPresident(who, member)).Rank = rank;

    /// <summary>
    /// False for anyone but a president, without an exception. An applicant gets false too, as only
    /// approved members can be president.
    /// </summary>
    public async Task<bool> SetFlag(Player who, int flag)
    {
        var own = await MembershipOf(who.Id);
        bool may = own is not null && await IsPresident(own);
        if (may)
        {
            own!.Clan.Flag = flag;
        }

        return may;
    }

    /// <param name="badName">Both names that the moderator objected to, such as "[OWL] Night Owls"; empty for the member's present clan.</param>
    public async Task<long> Rename(long member, string badName, Names names)
    {
        await CloseEmptyClans();
        // The text must equal the clan's present names, in the form that Evidence.Gather writes. A
        // second complaint about names that were already replaced therefore finds nothing.
        var clan = await Clans.SingleOrDefaultAsync(c => badName == ""
            ? c.Members.Any(m => m.PlayerId == member && m.IsApproved) : "[" + c.ShortName + "] " + c.Name == badName);
        if (clan is null)
        {
            // 0 means that no clan bears these names any more. With an empty badName the member
            // has no approved membership, which is an error.
            return badName.Length == 0 ? throw new Refusal(NoClan) : 0;
        }

        // Otherwise the president could found another clan with the old name.
        await db.Forbid(clan.Name);
        await db.Forbid(WithPrefix(clan.ShortName));
        (string name, string shortName) = (clan.Name, clan.ShortName);
        // The first test is true because the clan itself still holds the old names, so at least
        // one new pair is made. Both names are drawn again even if only one is taken. The upper
        // bounds are exclusive: short names run from "A100" to "Z999".
        while (await Clans.AnyAsync(c => c.NameKey == Names.Key(name) || c.ShortName == shortName))
        {
            (name, shortName) = (names.Make(), $"{(char)Random.Shared.Next('A', 'Z' + 1)}{Random.Shared.Next(100, 1000)}");
        }

        (clan.Name, clan.NameKey, clan.ShortName) = (name, Names.Key(name), shortName);
        await letters.Send(
            await President(clan.Id), null, Letter.Notice, "The name of your clan broke the rules, so it has got another one.");
        return clan.Id;
    }

    /// <summary>
    /// Null for a player with neither a membership nor a request.
    /// </summary>
    public async Task<ClanHome?> HomeOf(Player who)
    {
        if (await MembershipOf(who.Id) is not { } own)
        {
            return null;
        }

        var members = await ApprovedByRank(Members.AsNoTracking().Where(m => m.ClanId == own.ClanId)).ToListAsync();
        long president = members.Count > 0 ? members[0].PlayerId : 0;
        // Requests are added only after the president was read from the first place. Approved
        // members see the waiting requests, up to the limit; an applicant sees no request but
        // their own.
        members.AddRange(await Members.AsNoTracking().Where(m => m.ClanId == own.ClanId && !m.IsApproved && (own.IsApproved || m.PlayerId == who.Id))
            .OrderBy(static m => m.Since).Take(ClanRules.MostMembers).ToListAsync());
        var listed = await players.Of(who.Id, [.. members.Select(static m => m.PlayerId)]);
        // The president is shown with the highest rank even if the stored rank is lower, as it can
        // be after inheriting the office.
        return new ClanHome
        {
            Name = own.Clan.Name,
            ShortName = own.Clan.ShortName,
            Flag = own.Clan.Flag,
            IsMine = president == who.Id,
            Members =
            [
                .. members.Select(m => new ClanMate
                {
                    Player = listed[m.PlayerId],
                    Rank = m.PlayerId == president ? ClanRanks.President : m.Rank,
                    IsApproved = m.IsApproved,
                    Since = m.Since,
                }),
            ],
        };
    }

    /// <summary>
    /// Asks the database, so a change of rank that isn't saved yet has no effect on the answer.
    /// </summary>
    public async Task<bool> IsPresident(ClanMember member) => await President(member.ClanId) == member.PlayerId;

    /// <summary>
    /// PlayerId is the key, so there is one row at most. The row is tracked: callers change it, or
    /// its Clan, and the next save writes that.
    /// </summary>
    public Task<ClanMember?> MembershipOf(long player) => Members.Include(static m => m.Clan).SingleOrDefaultAsync(m => m.PlayerId == player);

    /// <summary>Without the prefix, a forbidden abbreviation would be forbidden as a player's name too.</summary>
    private static string WithPrefix(string shortName) => $"clan {shortName}";

    private static bool IsShortName(string text) => text.Length is >= 2 and <= ClanRules.MostShortNameLetters && text.All(char.IsAsciiLetterOrDigit);

    /// <summary>
    /// 0 if the clan has no approved member.
    /// </summary>
    private Task<long> President(long clan) => ApprovedByRank(Members.Where(m => m.ClanId == clan)).Select(static m => m.PlayerId).FirstOrDefaultAsync();

    private async Task<bool> IsFull(long clan) => await Members.CountAsync(m => m.ClanId == clan && m.IsApproved) >= ClanRules.MostMembers;

    private async Task<ClanRefusal> ReasonNotToJoin(Player who) => await MembershipOf(who.Id) is not { } own ? ClanRefusal.None
        : await IsPresident(own) ? ClanRefusal.IsPresident : ClanRefusal.IsMember;

    private async Task<ClanMember> MemberForPresident(Player who, long other)
    {
        var (own, member) = (await MembershipOf(who.Id), await MembershipOf(other));
        // Both rows come from tracking queries, so the same player gives the same object and own
        // == member catches presidents who aim at themselves.
        if (own is null || member is null || own.ClanId != member.ClanId || own == member || !await IsPresident(own))
        {
            throw new Refusal("Only the president of the clan can do this");
        }

        // A president who inherited the office gets the highest rank, so that no later promotion of others can take it away.
        own.Rank = ClanRanks.President;
        return member;
    }

    private async Task NotifyAndRefund(ClanMember member)
    {
        // Only applicants get the price back; a removed member doesn't.
        if (!member.IsApproved)
        {
            await db.Lock(member.PlayerId);
            Purse.Refund(await db.Players.SingleAsync(p => p.Id == member.PlayerId), Currency.Loyalty, ClanRules.JoiningPrice);
        }

        await letters.Send(member.PlayerId, null, Letter.Notice, RemovalNotice(member.Clan));
    }

    private async Task CloseEmptyClans()
    {
        // Members of these clans are all applicants, so the queries below needn't look at
        // IsApproved.
        foreach (var clan in await Clans.AsNoTracking().Where(static c => !c.Members.Any(static m => m.IsApproved)).ToListAsync())
        {
            // A query, not a list. It runs in the refund and again for the letters, both before
            // the clan is deleted.
            var waiting = Members.Where(m => m.ClanId == clan.Id).Select(static m => m.PlayerId);
            await db.Players.Where(p => waiting.Contains(p.Id))
                .ExecuteUpdateAsync(static set => set.SetProperty(static p => p.Loyalty, static p => p.Loyalty + ClanRules.JoiningPrice));
            foreach (long refused in await waiting.ToListAsync())
            {
                await letters.Send(refused, null, Letter.Notice, RemovalNotice(clan));
            }

            await Clans.Where(c => c.Id == clan.Id).ExecuteDeleteAsync();
        }
    }

    private static string RemovalNotice(Clan clan) => $"You don't belong to \"{clan.Name}\" any more";
}
