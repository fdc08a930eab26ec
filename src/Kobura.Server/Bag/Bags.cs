using Kobura.Protocol.Bag;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Bag;

/// <summary>What players carry. Call everything inside a transaction.</summary>
public sealed class Bags(KoburaDb db)
{
    private const int Rows = 7, FirstSurprises = 3;

    private static readonly BagRules Rules = new(Rows);

    private DbSet<OwnedGear> All => db.Set<OwnedGear>();

    private DbSet<Voucher> Vouchers => db.Set<Voucher>();

    /// <summary>The player's bag; a first one comes with some surprises, and nobody stays without any weapon.</summary>
    public async Task<BagState> Open(Player player)
    {
        if (player.BagVersion == 0)
        {
            player.BagVersion = 1;
            for (int i = 0; i < FirstSurprises; i++)
            {
                Promise(player, Voucher.Surprise, level: 1);
            }

            await db.SaveChangesAsync().ConfigureAwait(false);
        }

        var items = await All.AsNoTracking().Where(g => g.PlayerId == player.Id).OrderBy(static g => g.Id).ToListAsync().ConfigureAwait(false);
        if (!items.Exists(static g => GearKind.Find(g.Kind)?.IsWeapon == true) && !await Vouchers.AnyAsync(v => v.PlayerId == player.Id).ConfigureAwait(false))
        {
            Promise(player, Voucher.Surprise, level: 0);
            await db.SaveChangesAsync().ConfigureAwait(false);
        }

        int surprises = await Vouchers.CountAsync(v => v.PlayerId == player.Id && v.Kind == Voucher.Surprise).ConfigureAwait(false);
        return new BagState(player.BagVersion, Rows, surprises, [.. items.Select(static g => new BagEntry(g.Id, g.Kind, g.Place, g.Cell, g.Roll))]);
    }

    /// <summary>
    /// Puts everything where the player wants it and throws away what they say. Refuses the whole if anything about it is wrong;
    /// false if the bag has changed meanwhile.
    /// </summary>
    public async Task<bool> Arrange(Player player, int version, IReadOnlyList<BagSpot> spots, IReadOnlyList<long> thrown)
    {
        if (version != player.BagVersion)
        {
            return false;
        }

        var owned = await All.Where(g => g.PlayerId == player.Id).ToDictionaryAsync(static g => g.Id).ConfigureAwait(false);
        if (spots.Count + thrown.Count != owned.Count || !spots.Select(static s => s.Id).Concat(thrown).ToHashSet().SetEquals(owned.Keys))
        {
            throw new Refusal("These are not your things");
        }

        if (Rules.Fault([.. spots.Select(s => new BagItem(s.Id, GearKind.Find(owned[s.Id].Kind)!, s.Place, s.Cell))]) is { } fault)
        {
            throw new Refusal(fault);
        }

        if (spots.Any(s => s.Place == BagPlace.New && owned[s.Id].Place != BagPlace.New))
        {
            throw new Refusal("Only new things lie there");
        }

        foreach (var spot in spots)
        {
            (owned[spot.Id].Place, owned[spot.Id].Cell) = (spot.Place, spot.Cell);
        }

        All.RemoveRange(thrown.Select(id => owned[id]));
        player.BagVersion++;
        return true;
    }

    /// <summary>The player has earned something new, which is rolled when they open it.</summary>
    public void Promise(Player player, string kind, int level) => Vouchers.Add(new Voucher { PlayerId = player.Id, Kind = kind, Level = level });

    /// <summary>Opens the oldest promise of that kind; null if there is none.</summary>
    public async Task<GearKind?> Redeem(Player player, string kind)
    {
        if (await Vouchers.Where(v => v.PlayerId == player.Id && v.Kind == kind).OrderBy(static v => v.Id).FirstOrDefaultAsync().ConfigureAwait(false) is not { } voucher)
        {
            return null;
        }

        Vouchers.Remove(voucher);
        var kinds = await All.Where(g => g.PlayerId == player.Id).Select(static g => g.Kind).ToListAsync().ConfigureAwait(false);
        var found = kinds.Exists(static k => GearKind.Find(k)?.IsWeapon == true) ? GearDice.Any() : GearDice.FirstWeapon();
        Give(player, found, GearDice.Roll(found, voucher.Level));
        return found;
    }

    /// <summary>The one way by which anything new gets to a player: it waits among the new things until they put it away.</summary>
    public void Give(Player player, GearKind kind, GearRoll roll)
    {
        All.Add(new OwnedGear { PlayerId = player.Id, Kind = kind.Key, Place = BagPlace.New, Roll = roll });
        player.BagVersion++;
    }

    /// <summary>What a player has in the hands, for all to see.</summary>
    public Task<Dictionary<BagPlace, string>> InHands(Player player) => All.AsNoTracking()
        .Where(g => g.PlayerId == player.Id && (g.Place == BagPlace.Hand || g.Place == BagPlace.OtherHand))
        .ToDictionaryAsync(static g => g.Place, static g => g.Kind);
}
