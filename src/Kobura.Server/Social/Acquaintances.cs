using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>
/// Who is whose friend, and who hears nothing of whom. Friends are who have added each other. Call what changes something
/// inside a transaction.
/// </summary>
public sealed class Acquaintances(
    KoburaDb db, Changes changes, Connections connections, ListedPlayers players, Letters letters, Whereabouts whereabouts)
{
    /// <summary>How many can wait for an answer at a time: all of one's class, and not the whole school.</summary>
    private const int MostOpen = 30;

    /// <summary>Friends, and as many blocked players: also who has very many friends gets rid of somebody.</summary>
    private const int MostOfAll = 500;

    /// <summary>Players who wait for an answer and are shown, verified ones first: accounts made for it neither hide them nor make the list endless.</summary>
    private const int MostAsking = 100;

    private const string NewFriend = "Is your friend now";

    private DbSet<Acquaintance> All => db.Set<Acquaintance>();

    /// <summary>Adds somebody as a friend, or agrees to somebody who asked; null if too many are open.</summary>
    /// <param name="who">Who adds.</param>
    /// <param name="other">Number of the other one's account.</param>
    /// <param name="network">Where the player is.</param>
    public async Task<Ties?> Add(Player who, long other)
    {
        await Check(who, other).ConfigureAwait(false);
        bool hasAsked = await All.AnyAsync(a => a.PlayerId == other && a.OtherId == who.Id && (!a.IsBlocked || a.HadAdded)).ConfigureAwait(false);
        var own = await All.FindAsync(who.Id, other).ConfigureAwait(false);
        var ties = Ties.Added | (hasAsked ? Ties.AddedBack : Ties.None);
        if (own is { IsBlocked: false })
        {
            return ties;
        }

        if (!hasAsked && await Open(who.Id).CountAsync().ConfigureAwait(false) >= MostOpen)
        {
            return null;
        }

        await Keep(own, who, other, isBlocked: false).ConfigureAwait(false);
        changes.WhenSaved(() => connections.Hear(who.Id, other));
        if (hasAsked)
        {
            await letters.Settle(who.Id, other, Letter.FriendRequest, NewFriend).ConfigureAwait(false);
            await letters.Send(other, who.Id, Letter.Notice, NewFriend).ConfigureAwait(false);
        }
        else
        {
            await letters.Send(other, who.Id, Letter.FriendRequest, "Wants to be your friend").ConfigureAwait(false);
        }

        return ties;
    }

    public async Task Block(Player who, long other)
    {
        await Check(who, other).ConfigureAwait(false);
        var (own, theirs) = (await All.FindAsync(who.Id, other).ConfigureAwait(false), await All.FindAsync(other, who.Id).ConfigureAwait(false));
        if (own is { IsBlocked: true })
        {
            // The other one goes on reading what there was to read the first time.
            return;
        }

        bool hasAsked = own is { IsBlocked: false } && theirs is not ({ IsBlocked: false } or { HadAdded: true });
        if (own is { IsBlocked: false } && theirs is { IsBlocked: false } && theirs.Since < own.Since && !await IsRenamedSince(who, theirs.Since).ConfigureAwait(false))
        {
            // Pages go on telling since when they are friends. Who has another name since then isn't known by that.
            theirs.Since = own.Since;
        }

        await Keep(own, who, other, isBlocked: true).ConfigureAwait(false);
        if (hasAsked)
        {
            // Their open request is taken back, too: who said yes to it now would read what is for friends, and seem to be one to all others.
            own!.HadAdded = false;
            await letters.Withdraw(other, who.Id, Letter.FriendRequest).ConfigureAwait(false);
        }
    }

    /// <summary>Ends a friendship for both, takes back or refuses a request, or hears a blocked player again, who is a friend as before.</summary>
    public async Task Forget(Player who, long other)
    {
        await db.LockPair(who.Id, other).ConfigureAwait(false);
        changes.WhenSaved(() => connections.Hear(who.Id, other));
        if (await All.FindAsync(who.Id, other).ConfigureAwait(false) is { IsBlocked: true, HadAdded: true } blocked)
        {
            // Whoever knew the password may have blocked all friends, who would have to be asked again.
            (blocked.IsBlocked, blocked.HadAdded) = (false, false);
            var since = (await All.FindAsync(other, who.Id).ConfigureAwait(false))?.Since ?? blocked.Since;
            if (await IsRenamedSince(who, since).ConfigureAwait(false))
            {
                // By then perhaps only the other one had said yes. What they have given up since may never have been the player's to read.
                var names = db.Set<OldName>().Where(n => n.PlayerId == other && n.Until > since && n.Until <= blocked.Since);
                since = await names.MaxAsync(static n => (DateTime?)n.Until).ConfigureAwait(false) ?? since;
            }

            blocked.Since = since;
            return;
        }

        await All.Where(a => (a.PlayerId == who.Id && a.OtherId == other) || (a.PlayerId == other && a.OtherId == who.Id && !a.IsBlocked))
            .ExecuteDeleteAsync().ConfigureAwait(false);
        await All.Where(a => a.PlayerId == other && a.OtherId == who.Id).ExecuteUpdateAsync(static set => set.SetProperty(a => a.HadAdded, false)).ConfigureAwait(false);
        await letters.Withdraw(who.Id, other, Letter.FriendRequest).ConfigureAwait(false);
        await letters.Withdraw(other, who.Id, Letter.FriendRequest).ConfigureAwait(false);
    }

    public async Task<Circle> Of(Player who, string edition)
    {
        var own = All.Where(a => a.PlayerId == who.Id).Select(static a => a.OtherId);
        var asking = All.Where(a => a.OtherId == who.Id && (!a.IsBlocked || a.HadAdded) && !own.Contains(a.PlayerId))
            .OrderByDescending(a => db.Verified.Any(p => p.Id == a.PlayerId)).ThenBy(static a => a.Since).Select(static a => a.PlayerId).Take(MostAsking);
        long[] ids = [.. await own.ToListAsync().ConfigureAwait(false), .. await asking.ToListAsync().ConfigureAwait(false)];
        var people = await players.Of(who.Id, ids, namesBlocked: true).ConfigureAwait(false);
        long[] friends = [.. people.Values.Where(static p => p.Ties == Ties.Friends).Select(static p => p.Id)];
        var seen = await db.Records.Where(r => friends.Contains(r.PlayerId)).GroupBy(static r => r.PlayerId)
            .Select(static g => new { g.Key, Last = g.Max(static r => r.Seen) }).ToDictionaryAsync(static s => s.Key, static s => s.Last).ConfigureAwait(false);
        var hidden = await db.Players.Where(p => friends.Contains(p.Id) && p.HidesRoom).Select(static p => p.Id).ToHashSetAsync().ConfigureAwait(false);
        var blocking = await players.Blocking(who.Id, friends).ConfigureAwait(false);
        var blocked = people.Values.Where(static p => p.Ties == Ties.Blocked).Select(static p => p.Id).ToHashSet();
        return new Circle
        {
            Status = who.Status,
            ShowsRoom = !who.HidesRoom,
            ShowsPlay = who.ShowsPlay,
            StrangersWrite = !who.OnlyFriendsWrite,
            People = [.. people.Values.Select(p => p.Ties == Ties.Friends ? Friend(p) : new ListedFriend { Player = p })],
            Gone = await db.NumbersBefore(blocked).ConfigureAwait(false),
        };

        ListedFriend Friend(ListedPlayer player)
        {
            // Who stands before the player can't seem to be away.
            bool isSilent = blocking.ContainsKey(player.Id) && !whereabouts.AreTogether(player.Id, who.Id, edition);
            return new()
            {
                Player = player,
                IsOnline = !isSilent && whereabouts.IsOnline(player.Id),
                Room = isSilent || hidden.Contains(player.Id) ? "" : whereabouts.RoomOf(player.Id, who, blocked, edition),
                Seen = isSilent ? blocking[player.Id] : seen.TryGetValue(player.Id, out var last) ? last : null,
            };
        }
    }

    private Task<bool> IsRenamedSince(Player who, DateTime then) => db.Set<OldName>().AnyAsync(n => n.PlayerId == who.Id && n.Until > then);

    private IQueryable<Acquaintance> Open(long player) =>
        All.Where(a => a.PlayerId == player && !a.IsBlocked && !All.Any(b => b.PlayerId == a.OtherId && b.OtherId == player && (!b.IsBlocked || b.HadAdded)));

    private async Task Check(Player who, long other)
    {
        if (other == who.Id)
        {
            throw new Refusal("That is you");
        }

        if (!await db.Players.AnyAsync(p => p.Id == other).ConfigureAwait(false))
        {
            throw new Refusal("There is no such player");
        }

        await db.LockPair(who.Id, other).ConfigureAwait(false);
    }

    private async Task Keep(Acquaintance? own, Player who, long other, bool isBlocked)
    {
        bool hadAdded = own is { IsBlocked: false } or { HadAdded: true };
        if (own is null)
        {
            if (await All.CountAsync(a => a.PlayerId == who.Id && a.IsBlocked == isBlocked).ConfigureAwait(false) >= MostOfAll)
            {
                throw new Refusal("Your lists are full");
            }

            All.Add(own = new Acquaintance { PlayerId = who.Id, OtherId = other });
        }

        (own.IsBlocked, own.HadAdded, own.Called, own.Since) = (isBlocked, isBlocked && hadAdded, isBlocked ? who.Name : "", DateTime.UtcNow);
    }
}
