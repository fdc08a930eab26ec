/*
 * Keeps friend lists and blocks, and builds the overview of people that a player sees. Add, Block
 * and Forget first lock the pair, since each depends on or changes the rows of both directions.
 * They mix tracked changes, which wait for a save, with deletions that run at once, so only a
 * transaction keeps the two together. News for live connections waits until the changes are saved.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.Server.Social.Friendship;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>Friendships and blocks. Two players are friends if each has added the other. Methods that change something need a transaction.</summary>
public sealed class Acquaintances(
    KoburaDb db, Changes changes, Connections connections, ListedPlayers players, Letters letters, Whereabouts whereabouts)
{
    /// <summary>
    /// Counts only requests that the other player hasn't answered by adding back.
    /// </summary>
    private const int MostOpenRequests = 30;

    private const int MostPlayersPerList = 500;

    private const int MostShownRequests = 100;

    private const string NewFriend = "Is your friend now";

    private DbSet<Acquaintance> All => db.Set<Acquaintance>();

    /// <summary>Sends a friend request, or accepts one that the other player has sent. Null if too many requests are open.</summary>
    public async Task<Ties?> Add(Player who, long other)
    {
        await CheckAndLock(who, other);
        // A block by the other player doesn't count as asking, so the request then looks like any
        // unanswered one.
        bool hasAsked = await All.AnyAsync(a => a.PlayerId == other && a.OtherId == who.Id && !a.IsBlocked);
        var own = await All.FindAsync(who.Id, other);
        var ties = Ties.Added | (hasAsked ? Ties.AddedBack : Ties.None);
        // Adding someone twice changes nothing and sends no second letter.
        if (own is { IsBlocked: false })
        {
            return ties;
        }

        // Accepting a request opens no new one, so it works even at the limit.
        if (!hasAsked && await OpenRequestsOf(who.Id).CountAsync() >= MostOpenRequests)
        {
            return null;
        }

        // If the player had blocked the other, this turns the same row into an added one, which is
        // why the connections are told to unblock as well.
        await Store(own, who, other, isBlocked: false);
        changes.WhenSaved(() => connections.Unblock(who.Id, other));
        if (hasAsked)
        {
            await letters.ReplaceRequest(who.Id, other, Letter.FriendRequest, NewFriend);
            await letters.Send(other, who.Id, Letter.Notice, NewFriend);
        }
        else
        {
            await letters.Send(other, who.Id, Letter.FriendRequest, "Wants to be your friend");
        }

        return ties;
    }

    public async Task Block(Player who, long other)
    {
        await CheckAndLock(who, other);
        // The first pattern matches null too and only names the row; the second decides. A missing
        // row and an added one both lead to a block, an existing block is left alone.
        if (await All.FindAsync(who.Id, other) is var own && own is not { IsBlocked: true })
        {
            await Store(own, who, other, isBlocked: true);
            await EndFriendshipAndRequests(who, other);
        }
    }

    /// <summary>Ends a friendship, takes back or refuses a friend request, or unblocks a player.</summary>
    public async Task Forget(Player who, long other)
    {
        // Doesn't check that the other account exists, unlike Add and Block, as it creates no row.
        await db.LockPair(who.Id, other);
        changes.WhenSaved(() => connections.Unblock(who.Id, other));
        await All.Where(a => a.PlayerId == who.Id && a.OtherId == other).ExecuteDeleteAsync();
        await EndFriendshipAndRequests(who, other);
    }

    /// <summary>
    /// Removes what the other player holds towards this one. The caller deals with the player's own
    /// row: Block has turned it into a block, Forget has deleted it.
    /// </summary>
    private async Task EndFriendshipAndRequests(Player who, long other)
    {
        // Rows with IsBond set stay, in both directions.
        await db.Set<BondYes>().Where(b => !b.IsBond && ((b.PlayerId == who.Id && b.OtherId == other) || (b.PlayerId == other && b.OtherId == who.Id)))
            .ExecuteDeleteAsync();
        // A block by the other player survives, so nobody can lift it by forgetting them.
        await All.Where(a => a.PlayerId == other && a.OtherId == who.Id && !a.IsBlocked).ExecuteDeleteAsync();
        await letters.Withdraw(who.Id, other, Letter.FriendRequest);
        await letters.Withdraw(other, who.Id, Letter.FriendRequest);
    }

    /// <summary>
    /// Lists those the player added or blocked, followed by those who ask to be friends.
    /// </summary>
    public async Task<Circle> Of(Player who, string edition)
    {
        var own = All.Where(a => a.PlayerId == who.Id).Select(static a => a.OtherId);
        // Leaves out players who are already in the own list, so no number comes twice and
        // requests from blocked players stay hidden. Verified players come first, then the oldest
        // requests, as only 100 are shown.
        var asking = All.Where(a => a.OtherId == who.Id && !a.IsBlocked && !own.Contains(a.PlayerId))
            .OrderByDescending(a => db.Verified.Any(p => p.Id == a.PlayerId)).ThenBy(static a => a.Since).Select(static a => a.PlayerId).Take(MostShownRequests);
        long[] ids = [.. await own.ToListAsync(), .. await asking.ToListAsync()];
        var people = await players.Of(who.Id, ids, namesBlocked: true);
        long[] friends = [.. people.Values.Where(static p => p.Ties == Ties.Friends).Select(static p => p.Id)];
        // A friend can have several records; the latest one counts. Friends without any are
        // missing here and get null for Seen.
        var seen = await db.Records.Where(r => friends.Contains(r.PlayerId)).GroupBy(static r => r.PlayerId)
            .Select(static g => new { g.Key, Last = g.Max(static r => r.Seen) }).ToDictionaryAsync(static s => s.Key, static s => s.Last);
        var hidden = await db.Players.Where(p => friends.Contains(p.Id) && p.HidesRoom).Select(static p => p.Id).ToHashSetAsync();
        var blocked = people.Values.Where(static p => p.Ties == Ties.Blocked).Select(static p => p.Id).ToHashSet();
        return new Circle
        {
            Status = who.Status,
            ShowsRoom = !who.HidesRoom,
            ShowsPlay = who.ShowsPlay,
            StrangersWrite = !who.OnlyFriendsWrite,
            People = [.. people.Values.Select(p => p.Ties == Ties.Friends ? Friend(p) : new ListedFriend { Player = p })],
            Gone = await db.FormerNumbers(blocked),
        };

        // Only friends pass through here. For everyone else the caller fills in just the player,
        // so their presence and room aren't revealed.
        ListedFriend Friend(ListedPlayer player) => new()
        {
            Player = player,
            IsOnline = whereabouts.IsOnline(player.Id),
            Room = hidden.Contains(player.Id) ? "" : whereabouts.RoomOf(player.Id, blocked, edition),
            Seen = seen.TryGetValue(player.Id, out var last) ? last : null,
        };
    }

    /// <summary>
    /// A request is open as long as the other player has no unblocked row in return.
    /// </summary>
    private IQueryable<Acquaintance> OpenRequestsOf(long player) =>
        All.Where(a => a.PlayerId == player && !a.IsBlocked && !All.Any(b => b.PlayerId == a.OtherId && b.OtherId == player && !b.IsBlocked));

    private async Task CheckAndLock(Player who, long other)
    {
        if (other == who.Id)
        {
            throw new Refusal("That is you");
        }

        if (!await db.Players.AnyAsync(p => p.Id == other))
        {
            throw new Refusal("There is no such player");
        }

        // Add and Block read the rows only after this, so that their decisions rest on the state
        // under the lock.
        await db.LockPair(who.Id, other);
    }

    private async Task Store(Acquaintance? own, Player who, long other, bool isBlocked)
    {
        if (own is null)
        {
            // Only a new row can lengthen a list. Friends and blocks are counted apart: with 500
            // players added, a block still finds room.
            if (await All.CountAsync(a => a.PlayerId == who.Id && a.IsBlocked == isBlocked) >= MostPlayersPerList)
            {
                throw new Refusal("Your lists are full");
            }

            All.Add(own = new Acquaintance { PlayerId = who.Id, OtherId = other });
        }

        (own.IsBlocked, own.Since) = (isBlocked, DateTime.UtcNow);
    }
}
