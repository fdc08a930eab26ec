/*
 * Makes and ends bonds, each stored as two BondYes rows, one per direction, with the same Since.
 * Agree records one player's consent and turns both rows into a bond once the other's consent is
 * fresh enough; End deletes both rows. Both methods call LockPair before they read the rows, so
 * that neither decides on consents that the other is changing.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social.Friendship;

/// <summary>Methods that change something need a transaction.</summary>
public sealed class BondBook(KoburaDb db, ListedPlayers players)
{
    private static readonly TimeSpan AgreementTime = TimeSpan.FromMinutes(1);

    private DbSet<BondYes> All => db.Set<BondYes>();

    /// <summary>Games repeat the call until both players have agreed.</summary>
    public async Task<BondReply> Agree(Player who, long other)
    {
        if (other == who.Id || !await db.RealPlayers.AnyAsync(p => p.Id == other))
        {
            throw new Refusal("There is no such player");
        }

        await db.LockPair(who.Id, other);
        var now = DateTime.UtcNow;
        var (own, theirs) = (await All.FindAsync(who.Id, other), await All.FindAsync(other, who.Id));
        // The player who agreed first learns of the bond only by calling again, so the answer
        // stays NewBond for the first minute.
        if (own is { IsBond: true })
        {
            return now - own.Since < AgreementTime ? BondReply.NewBond : BondReply.OldBond;
        }

        if (await IsFull(who.Id) || await IsFull(other))
        {
            return BondReply.TooManyBonds;
        }

        own ??= All.Add(new BondYes { PlayerId = who.Id, OtherId = other }).Entity;
        // Each repeated call renews the consent, so a player who keeps asking stays within the
        // time limit.
        own.Since = now;
        // If the other agreed at 12:00:00, a call at 12:00:50 makes the bond, but one at 12:01:10
        // waits until the other calls again.
        if (theirs is null || now - theirs.Since > AgreementTime)
        {
            return BondReply.WaitsForOther;
        }

        (own.IsBond, theirs.IsBond, theirs.Since) = (true, true, now);
        return BondReply.NewBond;
    }

    public async Task End(Player who, long other)
    {
        await db.LockPair(who.Id, other);
        var both = All.Where(b => (b.PlayerId == who.Id && b.OtherId == other) || (b.PlayerId == other && b.OtherId == who.Id));
        if (await both.AnyAsync(static b => b.IsBond))
        {
            // Must come before the delete, since the rank is worked out from the bonds still
            // stored.
            await db.KeepFriendshipRank(who.Id);
            await db.KeepFriendshipRank(other);
        }

        await both.ExecuteDeleteAsync();
    }

    public async Task<List<ListedBond>> Of(Player who)
    {
        var bonds = await All.AsNoTracking().Where(b => b.PlayerId == who.Id && b.IsBond).OrderBy(static b => b.Since).ToListAsync();
        var listed = await players.Of(who.Id, [.. bonds.Select(static b => b.OtherId)]);
        return bonds.ConvertAll(b => new ListedBond { Player = listed[b.OtherId], Days = (int)(DateTime.UtcNow - b.Since).TotalDays });
    }

    private async Task<bool> IsFull(long player) => await All.CountAsync(b => b.PlayerId == player && b.IsBond) >= BondRules.MostBonds;
}
