/*
 * Manages a player's gear and unopened surprises, stored as OwnedGear and Voucher rows. Gear
 * arrives among the new things through Give, and Arrange or MakeRoom moves it on. BagVersion ties
 * the game's picture of the bag to the stored one: Open hands it out, and Arrange accepts only the
 * current one, so an outdated picture can't overwrite a newer state. Open saves its own changes;
 * the other methods change tracked entities without calling SaveChangesAsync.
 */
using System.Globalization;
using Kobura.Protocol.Bag;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Bag;

/// <summary>Methods that change something need a transaction.</summary>
public sealed class Bags(KoburaDb db)
{
    internal const int SuperiorSurpriseLevel = 12;

    private const int FirstRows = 7, RowsPerPurchase = 2, FirstSurprises = 3;

    /// <summary>The game can't show more new things. Found things and presents need a free place among them, earned things don't.</summary>
    internal const int MostNewThings = 9;

    private const string Full = "Your bag is full. Throw something away first";

    private DbSet<OwnedGear> All => db.Set<OwnedGear>();

    private DbSet<Voucher> Vouchers => db.Set<Voucher>();

    /// <summary>A player without weapons and surprises gets a surprise that contains a weapon.</summary>
    /// <param name="hasGifts">Whether surprises come as gifts in this edition. Then a new bag has only the surprise with the weapon.</param>
    public async Task<BagState> Open(Player player, bool hasGifts = false)
    {
        // Version 0 marks a bag that was never opened, so the first surprises come only once. They
        // are saved at once because the queries below ask the database, which doesn't know of
        // unsaved vouchers.
        if (player.BagVersion == 0)
        {
            player.BagVersion = 1;
            for (int i = 0; i < FirstSurprises && !hasGifts; i++)
            {
                AddSurprise(player, Voucher.Surprise, level: 1);
            }

            await db.SaveChangesAsync();
        }

        var items = await All.AsNoTracking().Where(g => g.PlayerId == player.Id).OrderBy(static g => g.Id).ToListAsync();
        // Any waiting voucher is enough, whatever its level: GearDice.Next gives a weapon to
        // whoever has none.
        if (!items.Exists(static g => GearKind.Find(g.Kind)?.IsWeapon == true) && !await Vouchers.AnyAsync(v => v.PlayerId == player.Id))
        {
            // Level 0 makes all values of the weapon's roll 0.
            AddSurprise(player, Voucher.Surprise, level: 0);
            await db.SaveChangesAsync();
        }

        int surprises = await Vouchers.CountAsync(v => v.PlayerId == player.Id), grown = await RowPurchases(player);
        return new BagState(
            player.BagVersion, Rows(grown), surprises, [.. items.Select(static g => new BagEntry(g.Id, g.Kind, g.Place, g.Cell, g.Roll))],
            BagOffer.Box.FirstPrice, BagOffer.Rows.PriceAfter(grown));
    }

    /// <summary>New things may be missing in <paramref name="spots"/>, since they can arrive at any time.</summary>
    public async Task<bool> Arrange(Player player, int version, IReadOnlyList<BagSpot> spots, IReadOnlyList<long> thrown)
    {
        // False means that the game has to open the bag again; nothing has been changed yet.
        if (version != player.BagVersion)
        {
            return false;
        }

        var owned = await All.Where(g => g.PlayerId == player.Id).ToDictionaryAsync(static g => g.Id);

        // Things of a newer game version wait among the new things, where nothing can be put over them.
        foreach (var strange in owned.Values.Where(static g => GearKind.Find(g.Kind) is null).ToArray())
        {
            strange.Place = BagPlace.New;
            // No longer counted as owned below: a request that names it is refused, and one that
            // leaves it out passes.
            owned.Remove(strange.Id);
        }

        // The set shows three faults: an id told twice, an id the player doesn't own, and a thing
        // already arranged that is left out. Spots 1 and 2 with 2 thrown, for example, give two
        // ids for three entries. From here on, looking up a told id in owned can't fail.
        var told = spots.Select(static s => s.Id).Concat(thrown).ToHashSet();
        if (told.Count < spots.Count + thrown.Count || !told.IsSubsetOf(owned.Keys) || owned.Values.Any(g => g.Place != BagPlace.New && !told.Contains(g.Id)))
        {
            throw new Refusal("These are not your things");
        }

        if (thrown.Any(id => GearKind.Find(owned[id].Kind)?.Category == GearCategory.Keys))
        {
            throw new Refusal("Keys can't be thrown away");
        }

        // The size comes from the purchases in the database, not from the request.
        var rules = new BagRules(Rows(await RowPurchases(player)));
        if (rules.Fault([.. spots.Select(s => new BagItem(s.Id, GearKind.Find(owned[s.Id].Kind)!, s.Place, s.Cell))]) is { } fault)
        {
            throw new Refusal(fault);
        }

        // New things may stay where they are, but others can't be put back among them, where they
        // would take no room in the bag. This compares with the stored places, so it must come
        // before the loop that overwrites them.
        if (spots.Any(s => s.Place == BagPlace.New && owned[s.Id].Place != BagPlace.New))
        {
            throw new Refusal("Only new things lie there");
        }

        foreach (var spot in spots)
        {
            (owned[spot.Id].Place, owned[spot.Id].Cell) = (spot.Place, spot.Cell);
        }

        All.RemoveRange(thrown.Select(id => owned[id]));
        // Makes the version just used outdated, so the same request can't be applied twice.
        player.BagVersion++;
        return true;
    }

    public void AddSurprise(Player player, string kind, int level) => Vouchers.Add(new Voucher { PlayerId = player.Id, Kind = kind, Level = level });

    /// <summary>
    /// False if the purse doesn't pay; the surprise is added only after payment.
    /// </summary>
    public bool BuyBox(Player player)
    {
        if (!Purse.Pay(player, BagOffer.Box.Currency, BagOffer.Box.FirstPrice))
        {
            return false;
        }

        AddSurprise(player, Voucher.SuperiorSurprise, SuperiorSurpriseLevel);
        return true;
    }

    public async Task<bool> BuyRows(Player player)
    {
        int grown = await RowPurchases(player);
        int price = BagOffer.Rows.PriceAfter(grown);
        // Must be checked before paying, since 0 here means that the limit is reached, not that
        // the rows are free. Below the limit the price rises with each purchase: at a first price
        // of 10, the third costs 30.
        if (price == 0)
        {
            throw new Refusal("This is the largest bag");
        }

        if (!Purse.Pay(player, BagOffer.Rows.Currency, price))
        {
            return false;
        }

        // The key is the purchase's number, so the third has "3". RowPurchases counts these
        // possessions, and the bag's size follows from that.
        db.Give(player.Id, Possession.BagRows, (grown + 1).ToString(CultureInfo.InvariantCulture));
        return true;
    }

    /// <summary>
    /// Opens the voucher with the lowest id and returns its gear and level, or null if none is
    /// waiting.
    /// </summary>
    public async Task<(GearKind Kind, int Level)?> Redeem(Player player)
    {
        if (await Vouchers.Where(v => v.PlayerId == player.Id).OrderBy(static v => v.Id).FirstOrDefaultAsync() is not { } voucher)
        {
            return null;
        }

        Vouchers.Remove(voucher);
        return (await GiveRandom(player, voucher.Level), voucher.Level);
    }

    /// <summary>
    /// Looks only at saved gear. Of two calls without saving in between, the second doesn't know
    /// what the first gave. Kinds unknown to this version become null, which GearDice.Next accepts.
    /// </summary>
    public async Task<GearKind> GiveRandom(Player player, int level)
    {
        var kinds = await All.Where(g => g.PlayerId == player.Id).Select(static g => g.Kind).ToListAsync();
        var found = GearDice.Next([.. kinds.Select(GearKind.Find)]);
        Give(player, found, GearDice.Roll(found, level));
        return found;
    }

    /// <summary>
    /// Doesn't check how many new things there are; where a free place is needed, MakeRoom has to
    /// come first.
    /// </summary>
    public void Give(Player player, GearKind kind, GearRoll roll) => All.Add(new OwnedGear { PlayerId = player.Id, Kind = kind.Key, Place = BagPlace.New, Roll = roll });

    /// <summary>
    /// Afterwards fewer than MostNewThings are new, or it throws. With a free place it does
    /// nothing; otherwise it moves every new thing that fits into the bag, not just one.
    /// </summary>
    public async Task MakeRoom(Player player)
    {
        var owned = await All.Where(g => g.PlayerId == player.Id).OrderBy(static g => g.Id).ToListAsync();
        int waiting = owned.Count(static g => g.Place == BagPlace.New);
        if (waiting < MostNewThings)
        {
            return;
        }

        var rules = new BagRules(Rows(await RowPurchases(player)));
        // Only things in the bag itself occupy its cells; worn ones don't count here.
        List<BagItem> items = [.. owned.Where(static g => g.Place == BagPlace.Bag && GearKind.Find(g.Kind) is not null)
            .Select(static g => new BagItem(g.Id, GearKind.Find(g.Kind)!, g.Place, g.Cell))];

        foreach (var gear in owned.Where(static g => g.Place == BagPlace.New))
        {
            if (GearKind.Find(gear.Kind) is { } kind && rules.FirstFree(items, kind) is { } cell)
            {
                (gear.Place, gear.Cell) = (BagPlace.Bag, cell);
                // Without this the next thing could get the same cells.
                items.Add(new BagItem(gear.Id, kind, BagPlace.Bag, cell));
                waiting--;
            }
        }

        if (waiting >= MostNewThings)
        {
            throw new Refusal(Full);
        }

        // At least one thing has moved by now, so arrangements based on the earlier version must
        // be refused.
        player.BagVersion++;
    }

    /// <summary>
    /// 7 rows at first, and 7 + 2 * 3 = 13 after three purchases.
    /// </summary>
    private static int Rows(int grown) => FirstRows + (RowsPerPurchase * grown);

    private Task<int> RowPurchases(Player player) => db.Possessions.CountAsync(p => p.PlayerId == player.Id && p.Kind == Possession.BagRows);

    /// <summary>
    /// Worn is whatever lies neither in the bag nor among the new things. Unknown kinds are sorted
    /// out in memory, since the database can't run GearKind.Find.
    /// </summary>
    public async Task<List<OwnedGear>> Worn(Player player)
    {
        var worn = await All.AsNoTracking().Where(g => g.PlayerId == player.Id && g.Place != BagPlace.Bag && g.Place != BagPlace.New).ToListAsync();
        return worn.FindAll(static g => GearKind.Find(g.Kind) is not null);
    }
}
