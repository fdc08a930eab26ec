/*
 * Reads and changes amounts by player and name. A missing row stands for the start count of its
 * kind, or 0 for a name without a kind, and Add creates the row at the first change. Changes stay
 * in the database context; nothing here saves them.
 */
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.SmallAvatars;

/// <summary>Countable things of players. Change them inside a transaction. Gold and gems are in the <see cref="Economy.Purse"/>.</summary>
public sealed class Stocks(KoburaDb db)
{
    public async Task<long> Count(Player player, string name) =>
        await db.Set<Stock>().FindAsync(player.Id, name) is { } stock ? stock.Amount : StartAmount(name);

    public async Task<IReadOnlyDictionary<string, long>> All(Player player)
    {
        var all = StockKind.All.ToDictionary(static k => k.Name, static k => (long)k.StartCount);
        foreach (var stock in await db.Set<Stock>().Where(s => s.PlayerId == player.Id).ToListAsync())
        {
            all[stock.Name] = stock.Amount;
        }

        return all;
    }

    public async Task Add(Player player, string name, long amount)
    {
        if (await db.Set<Stock>().FindAsync(player.Id, name) is not { } stock)
        {
            // A new row begins at the amount that Count gave without it: with a start count of 5,
            // adding 2 stores 7.
            db.Add(stock = new Stock { PlayerId = player.Id, Name = name, Amount = StartAmount(name) });
        }

        stock.Amount += amount;
    }

    /// <summary>
    /// Takes one piece, or returns false and changes nothing if none is left.
    /// </summary>
    public async Task<bool> Take(Player player, string name)
    {
        bool isThere = await Count(player, name) > 0;
        if (isThere)
        {
            await Add(player, name, -1);
        }

        return isThere;
    }

    private static int StartAmount(string name) => StockKind.All.FirstOrDefault(k => k.Name == name)?.StartCount ?? 0;
}
