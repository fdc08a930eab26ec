/*
 * Checks names of rooms, answers who has blocked whom, and keeps a record of openings and visits
 * in the database. The hub asks AcceptsName and IsNameReserved before a room opens, and calls
 * Record with the answer afterwards. Record decides at once what to note and leaves the writing to
 * a task that nobody awaits. Each database access makes its own service scope.
 */
using Kobura.Protocol.Rooms;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Rooms;

/// <summary>Records who opened which room, and counts openings and visits.</summary>
internal sealed class RoomBook(IServiceScopeFactory scopes, Wording wording, RateLimits rates, RoomsOptions options, TimeProvider time, ILogger<RoomBook> log)
{
    public const string Opened = "incrementGamesHosted", Joined = "incrementGamesJoined";

    private readonly long _start = time.GetTimestamp();

    /// <summary>
    /// Limits each account and counter separately, so that opening and leaving rooms quickly
    /// doesn't drive up the counts.
    /// </summary>
    private const int MostCountedRoomsPerMinute = 6;

    private const int MostNamesPerPlayer = 30;

    /// <summary>Null is allowed, since a room needs no title.</summary>
    public bool AcceptsName(Visitor who, string? name)
    {
        if (name is null || name.Length > RoomLimits.MostNameCharacters)
        {
            // Null passes and too long a name fails, without a message to the player.
            return name is null;
        }

        string? why = wording.ReasonToRefuseRoomName(name);
        if (why is not null)
        {
            who.Tell(c => c.TextRefused(why));
        }

        // Invisible characters would make two names look the same.
        return why is null && wording.Clean(name, static _ => false) == name.Trim();
    }

    /// <summary>
    /// Reserves names for former hosts after a restart of the server. Otherwise their guests would return to another player's room.
    /// </summary>
    public async Task<bool> IsNameReserved(Visitor who, string? name)
    {
        // Later on, names are free and the database isn't asked.
        if (time.GetElapsedTime(_start) > options.NameReservationTime)
        {
            return false;
        }

        await using var scope = scopes.CreateAsyncScope();
        long giver = await RoomName.LastHostOf(scope.ServiceProvider.GetRequiredService<KoburaDb>(), who.Lobby?.Name, name);
        // The last host always gets the name back. Others are refused if a different account had
        // it; with a giver of 0, only a harmless title is refused.
        return giver != who.Account && (giver != 0 || HarmlessTitle.Is(name));
    }

    public async Task<bool> IsBlockedBy(long host, Visitor guest)
    {
        await using var scope = scopes.CreateAsyncScope();
        // The direction matters: the row must belong to the host. A guest who blocked the host
        // doesn't match.
        return await scope.ServiceProvider.GetRequiredService<KoburaDb>().Set<Acquaintance>()
            .AnyAsync(a => a.PlayerId == host && a.OtherId == guest.Account && a.IsBlocked);
    }

    public async Task<IReadOnlySet<long>> BlockedBy(Visitor who)
    {
        await using var scope = scopes.CreateAsyncScope();
        return await scope.ServiceProvider.GetRequiredService<KoburaDb>().Set<Acquaintance>().Where(a => a.PlayerId == who.Account && a.IsBlocked)
            .Select(static a => a.OtherId).ToHashSetAsync();
    }

    public void Record(Visitor who, RoomRefusal answer, string counter, RoomRequest? opened = null)
    {
        if (answer != RoomRefusal.None)
        {
            return;
        }

        // The limit stops the counting but not the noting of names: an opening beyond it is still
        // recorded with a null counter, because IsNameReserved relies on it. A visit beyond it
        // leaves nothing to do.
        bool counts = rates.Allows($"{counter} {who.Account}", MostCountedRoomsPerMinute, MostCountedRoomsPerMinute, TimeSpan.FromMinutes(1));
        if (counts || opened is not null)
        {
            // The lobby's name is read now, before the task first waits, so a later change of
            // lobby can't alter the key. Nobody awaits the task, so it must catch its own errors.
            _ = Record(who, counts ? counter : null, opened is null ? null : RoomName.KeyOf(who.Lobby?.Name, opened.Name), Room.TitleIn(opened?.Properties) ?? opened?.Name ?? "");
        }
    }

    private async Task Record(Visitor who, string? counter, string? opened, string title)
    {
        long account = who.Account;
        try
        {
            await using var scope = scopes.CreateAsyncScope();
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            await scope.ServiceProvider.GetRequiredService<Changes>().Make(account, async () =>
            {
                if (counter is not null)
                {
                    await db.Count(account, counter);
                }

                await scope.ServiceProvider.GetRequiredService<Needs>().Fill(account, Needs.Fun);
                if (opened is not null)
                {
                    // Name and account together form the key. A host who opens the same room again
                    // only renews the date, and no row is added.
                    if (await db.RoomNames.FindAsync(opened, account) is not { } room)
                    {
                        await ForgetOldNames(db, db.RoomNames.Where(r => r.PlayerId == account));
                        room = db.RoomNames.Add(new RoomName { Name = opened, PlayerId = account }).Entity;
                    }

                    room.Given = DateTime.UtcNow;
                }

                return true;
            });
        }
        catch (Exception e)
        {
            log.LogError(e, "A room isn't noted");
        }
    }

    private static async Task ForgetOldNames(KoburaDb db, IQueryable<RoomName> names)
    {
        // Makes space before the new name is added. With 30 names, Skip(29) finds the 30th newest,
        // which goes together with any as old or older; 29 stay and the new one makes 30. With
        // fewer, the cast to a nullable date gives null and nothing is deleted.
        var last = await names.OrderByDescending(static r => r.Given).Skip(MostNamesPerPlayer - 1).Select(static r => (DateTime?)r.Given).FirstOrDefaultAsync();
        if (last is not null)
        {
            await RoomName.Forget(db, names.Where(r => r.Given <= last));
        }
    }
}
