/*
 * Runs the weekly fashion contests: lists them, takes entries and votes, and finds the winners.
 * Contests themselves aren't stored; Contest derives them from their number, and only entries and
 * votes are rows. Looks does the central work: it builds one row of looks, and the first look of
 * row 0 in a finished contest is the winner, which List, IsWonBy and Enter rely on.
 * SendWinnerLetters sets a counter for the winner, which Looks then ranks above votes. Enter also
 * clears away old contests, after their winners have been told.
 */
using Kobura.Protocol.Looks;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social.Contests;

/// <summary>Methods that change something need a transaction.</summary>
public sealed class ContestBook(KoburaDb db, ListedPlayers players, Letters letters, Closet closet, ContestRights rights)
{
    /// <summary>
    /// If contest 50 is open, List goes from 51, the upcoming one, down to 46, so four finished
    /// contests are shown.
    /// </summary>
    private const int KeptContests = 4, MostShownVoters = 50;

    private const long ShufflePrime = 8191, ViewerPrime = 5077;

    private DbSet<ContestEntry> Entries => db.Set<ContestEntry>();

    private DbSet<ContestVote> Votes => db.Set<ContestVote>();

    public async Task<List<ListedContest>> List(long viewer)
    {
        var all = new List<ListedContest>();
        for (int id = Contest.Open.Id + 1; id >= Contest.Open.Id - KeptContests; id--)
        {
            var contest = new Contest(id);
            // Item 0 exists even if nobody entered, since Looks fills the row with samples.
            var best = contest.State == ContestState.Finished ? (await Looks(viewer, contest, 0))[0] : null;
            all.Add(new ListedContest
            {
                Id = id,
                Name = contest.Name,
                Theme = contest.Theme,
                State = contest.State,
                Begins = contest.Begins,
                Ends = contest.Ends,
                Winner = best?.Player?.Name ?? best?.Sample ?? "",
            });
        }

        return all;
    }

    public async Task<List<Contest>> WonBy(long player)
    {
        int open = Contest.Open.Id;
        // The same range as the finished contests in List: 46 to 49 while 50 is open.
        int[] entered = await Entries.Where(e => e.PlayerId == player && e.ContestId < open && e.ContestId >= open - KeptContests)
            .Select(static e => e.ContestId).ToArrayAsync();
        var won = new List<Contest>();
        foreach (var contest in entered.Select(static id => new Contest(id)))
        {
            if (await IsWonBy(player, contest))
            {
                won.Add(contest);
            }
        }

        return won;
    }

    public async Task SendWinnerLetters(long player)
    {
        int open = Contest.Open.Id;
        var over = await Entries.Where(e => e.PlayerId == player && e.ContestId < open && !e.IsTold).ToListAsync();
        foreach (var entry in over)
        {
            // Set for losers as well, so that each entry is judged once and a repeated call sends
            // no second letter.
            entry.IsTold = true;
            var contest = new Contest(entry.ContestId);
            if (await IsWonBy(player, contest))
            {
                // Once stored, this counter keeps the player in first place in Looks, whatever
                // becomes of the votes.
                await db.Count(player, WinnerCounter(contest));
                await letters.Send(player, null, Letter.Notice, $"You have won the fashion contest \"{contest.Name}\"");
            }
        }
    }

    /// <param name="row">Number of the row, from 0.</param>
    public async Task<ContestRow> Row(Player viewer, string edition, Contest contest, int row)
    {
        var today = DateTime.UtcNow.Date;
        // Rows is rounded up: if a row held 4 looks, 9 looks would give (9 + 4 - 1) / 4 = 3. A
        // contest without entries still has one row, of samples. NextVote is null as long as
        // today's vote is unused.
        return new ContestRow
        {
            Looks = await Looks(viewer.Id, contest, row),
            Rows = Math.Max(1, (await ShownTo(viewer.Id, contest).CountAsync() + ContestRow.LooksPerRow - 1) / ContestRow.LooksPerRow),
            HasEntered = await Entries.AnyAsync(e => e.ContestId == contest.Id && e.PlayerId == viewer.Id),
            NextVote = await Votes.AnyAsync(v => v.PlayerId == viewer.Id && v.Day == today) ? today.AddDays(1) : null,
            LacksToVote = await rights.LacksToVote(viewer, edition),
            LacksToEnter = await rights.LacksToEnter(viewer, edition),
        };
    }

    /// <summary>False if the player has already voted today.</summary>
    public async Task<bool> Vote(Player who, string edition, Contest contest, long look)
    {
        if (contest.State != ContestState.Open)
        {
            throw new Refusal("This contest is not open");
        }

        if (await rights.LacksToVote(who, edition) is { Length: > 0 } lack)
        {
            throw new Refusal(lack);
        }

        var entry = await Entries.SingleOrDefaultAsync(e => e.Id == look && e.ContestId == contest.Id);
        // Samples have negative ids and no entry, so they are checked against the contest's own
        // samples instead.
        if (entry is null && !contest.HasSample(look))
        {
            throw new Refusal("This look has gone");
        }

        // For a sample the left side is null, which equals no player.
        if (entry?.PlayerId == who.Id)
        {
            throw new Refusal("That is your own look");
        }

        var today = DateTime.UtcNow.Date;
        // The contest isn't part of the condition: a player has one vote a day, which is also the
        // key of ContestVote.
        if (await Votes.AnyAsync(v => v.PlayerId == who.Id && v.Day == today))
        {
            return false;
        }

        Votes.Add(new ContestVote { PlayerId = who.Id, Day = today, ContestId = contest.Id, LookId = look });
        // Samples belong to no player, so there is nobody to count the vote for.
        if (entry is not null)
        {
            await db.Count(entry.PlayerId, Leaders.ContestVotesCounter);
        }

        return true;
    }

    /// <summary>False if the player already has a look in the contest.</summary>
    /// <param name="look">JSON of the player's clothes.</param>
    public async Task<bool> Enter(Player who, string edition, Contest contest, string look, int idle)
    {
        if (contest.State != ContestState.Open)
        {
            throw new Refusal("This contest is not open");
        }

        if (await rights.LacksToEnter(who, edition) is { Length: > 0 } lack)
        {
            throw new Refusal(lack);
        }

        // One look for each player and contest; a unique index in ContestEntry holds to this too.
        if (await Entries.AnyAsync(e => e.ContestId == contest.Id && e.PlayerId == who.Id))
        {
            return false;
        }

        // Deletes looks of old contests. Absent winners still get their letter.
        int oldest = contest.Id - KeptContests;
        // With contest 50 open, contests below 46 go. Their winners must be found first, as this
        // takes the votes that are deleted below.
        foreach (int gone in await Entries.Where(e => e.ContestId < oldest).Select(static e => e.ContestId).Distinct().ToListAsync())
        {
            // Null if the school's own look has won.
            if ((await Looks(who.Id, new Contest(gone), 0))[0].Player is { } winner)
            {
                await SendWinnerLetters(winner.Id);
            }
        }

        // ExecuteDelete goes straight to the database. The IsTold marks must be saved while their
        // rows exist, or a later save would try to update deleted rows and fail.
        await db.SaveChangesAsync();
        await Entries.Where(e => e.ContestId < oldest).ExecuteDeleteAsync();
        await Votes.Where(v => v.ContestId < oldest).ExecuteDeleteAsync();
        // Only the cleaned look is stored, not the text that was handed in.
        string clean = await closet.Clean(who.Id, edition, look) ?? throw new Refusal("This look can't be read");
        Entries.Add(new ContestEntry { ContestId = contest.Id, PlayerId = who.Id, Look = clean, Idle = idle });
        return true;
    }

    /// <summary>
    /// Takes back the player's look along with its votes. False if there was none.
    /// </summary>
    public async Task<bool> Withdraw(Player who, Contest contest)
    {
        var own = Entries.Where(e => e.ContestId == contest.Id && e.PlayerId == who.Id);
        // 0 without an entry. That matches no votes, so the counter stays as it is.
        long look = await own.Select(static e => e.Id).SingleOrDefaultAsync();
        var votes = Votes.Where(v => v.ContestId == contest.Id && v.LookId == look);

        // Counted before the votes are deleted, to take the same number off the player's total
        // below.
        int counted = await votes.CountAsync();
        // The total stops at 0: with 3 on the counter and 5 votes counted it becomes 0, not -2.
        await db.Counters.Where(c => c.PlayerId == who.Id && c.Name == Leaders.ContestVotesCounter)
            .ExecuteUpdateAsync(set => set.SetProperty(static c => c.Value, c => c.Value > counted ? c.Value - counted : 0));
        await votes.ExecuteDeleteAsync();
        return await own.ExecuteDeleteAsync() > 0;
    }

    public async Task<string> WearableLook(Player who, string edition, long look)
    {
        var entry = await Entries.FindAsync(look);
        // Looks can be worn only after their contest has finished. Players get their own look
        // whole; from another's the local things are removed. A missing entry, an unfinished
        // contest and an unreadable look end in the same refusal.
        return entry is not null && new Contest(entry.ContestId).State == ContestState.Finished
            && await closet.Clean(who.Id, edition, entry.Look) is { } clean
            ? entry.PlayerId == who.Id ? clean : LookRecord.RemoveLocalThings(clean)
            : throw new Refusal("This look has gone");
    }

    /// <summary>The counter marks the winner for good. Votes can disappear later, with the accounts of their voters.</summary>
    private static string WinnerCounter(Contest contest) => $"contest won {contest.Id}";

    /// <summary>
    /// False if a sample has won, as it has no Player.
    /// </summary>
    private async Task<bool> IsWonBy(long player, Contest contest) =>
        (await Looks(player, contest, 0))[0].Player?.Id == player;

    private IQueryable<ContestEntry> ShownTo(long viewer, Contest contest)
    {
        var (entries, blocked) = (Entries.AsNoTracking().Where(e => e.ContestId == contest.Id), BlockedBy(viewer));
        // A finished contest shows blocked players too, so that the winner doesn't depend on who
        // is asking.
        return contest.State == ContestState.Finished ? entries : entries.Where(e => !blocked.Contains(e.PlayerId));
    }

    private IQueryable<long> BlockedBy(long viewer) => db.Set<Acquaintance>().Where(a => a.PlayerId == viewer && a.IsBlocked).Select(static a => a.OtherId);

    /// <summary>During the contest the order differs from viewer to viewer, so that all looks get votes.</summary>
    private async Task<List<ContestLook>> Looks(long viewer, Contest contest, int row)
    {
        var (isOver, won, blocked) = (contest.State == ContestState.Finished, WinnerCounter(contest), BlockedBy(viewer));
        // Lies between 1 and 8190, so it is no multiple of the prime 8191, and ids less than 8191
        // apart get different places. For viewer 2 it is 1 + 10154 % 8190 = 1965: entry 1 is
        // sorted by 1965, entry 5 by 9825 % 8191 = 1634, so entry 5 comes first.
        long mixed = 1 + (viewer * ViewerPrime % (ShufflePrime - 1));
        var entries = ShownTo(viewer, contest).Select(e => new
        {
            Entry = e,
            HasWon = db.Counters.Any(c => c.PlayerId == e.PlayerId && c.Name == won),
            Votes = Votes.Count(v => v.ContestId == contest.Id && v.LookId == e.Id),
        });
        // In a finished contest the marked winner leads, then the votes decide. Before that,
        // viewers see their own look first and the rest shuffled.
        var inOrder = isOver
            ? entries.OrderByDescending(static e => e.HasWon).ThenByDescending(static e => e.Votes)
            : entries.OrderByDescending(e => e.Entry.PlayerId == viewer).ThenBy(e => e.Entry.Id * mixed % ShufflePrime);
        // The id settles ties, so that no look is repeated or left out between rows.
        var found = await inOrder.ThenBy(static e => e.Entry.Id).Skip(row * ContestRow.LooksPerRow).Take(ContestRow.LooksPerRow).ToListAsync();
        var listed = await players.Of(viewer, [.. found.Select(static e => e.Entry.PlayerId)]);
        var looks = found.ConvertAll(e => new ContestLook
        {
            Id = e.Entry.Id, Player = listed[e.Entry.PlayerId], Idle = e.Entry.Idle,
            Look = e.Entry.PlayerId == viewer ? e.Entry.Look : LookRecord.RemoveLocalThings(LookRecord.Clean(e.Entry.Look) ?? "{}"),
        });
        // Fills the free places, so a row has LooksPerRow looks even with no entries.
        looks.AddRange(Enumerable.Range(0, ContestRow.LooksPerRow - looks.Count).Select(contest.SampleAt).Select(static s => new ContestLook { Id = s.Id, Sample = s.Name }));

        long[] ids = [.. looks.Select(static l => l.Id)];
        // The newest votes come first, and the lookup keeps that order, so the cut below leaves
        // out the oldest.
        var votes = (await Votes.Where(v => v.ContestId == contest.Id && ids.Contains(v.LookId))
            .Join(
                db.Players, static v => v.PlayerId, static p => p.Id,
                (v, p) => new { v.LookId, v.Day, p.Name, IsBlocked = blocked.Contains(p.Id) })
            .OrderByDescending(static v => v.Day).ToListAsync())
            .ToLookup(static v => v.LookId);
        foreach (var look in looks)
        {
            // Votes of blocked players count, but their names aren't shown to the viewer.
            look.Votes = votes[look.Id].Count();
            look.Voters = [.. votes[look.Id].Where(static v => !v.IsBlocked).Take(MostShownVoters).Select(static v => new ContestVoter(v.Name, v.Day))];
        }

        long? winner = found.Find(static e => e.HasWon)?.Entry.Id;
        // Samples joined after the query had sorted, so a finished row is sorted again: a sample
        // with 5 votes passes a look with 3. The sort is stable, so on equal votes the player's
        // look stays ahead of the sample.
        return isOver ? [.. looks.OrderByDescending(l => l.Id == winner).ThenByDescending(static l => l.Votes)] : looks;
    }
}
