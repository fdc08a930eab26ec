using System.Globalization;
using Kobura.Protocol;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Lands;

public sealed class LandBook(KoburaDb db)
{
    private const int MostLands = 30, MostAutomaticCopies = 20;

    public async Task<LandRow[]> List(Player player) => await db.Set<Land>().AsNoTracking().Where(l => l.PlayerId == player.Id && l.Name != "")
        .OrderByDescending(static l => l.Saved).Select(static l => new LandRow(l.Id, l.Name, l.Cubes, l.Saved, l.IsChosen)).ToArrayAsync();

    /// <param name="id">Number of the land; 0 for the current one.</param>
    public Task<Land?> Find(Player player, long id) =>
        db.Set<Land>().FirstOrDefaultAsync(l => l.PlayerId == player.Id && (id == 0 ? l.Name == "" : l.Id == id));

    public async Task Save(Player player, string name, string content, bool replaces, bool isCopy)
    {
        int cubes = CountCubes(content);
        if (name.Trim() != name || name.Length == 0 || name.Any(char.IsControl))
        {
            throw new Refusal("Give the land a name");
        }

        var old = await db.Set<Land>().FirstOrDefaultAsync(l => l.PlayerId == player.Id && l.Name == name);
        if (isCopy && old is { IsCopy: true } && old.Content != content)
        {
            // Copies are named after the date and second, and the game may make several in one second.
            await Save(player, name + " (2)", content, replaces, isCopy);
            return;
        }

        if (old is not null && (!replaces || (isCopy && !old.IsCopy)))
        {
            throw new Refusal("There is already a land of that name");
        }

        if (isCopy)
        {
            old ??= await CopyToReplace(player, content, cubes);
        }
        else if (old is not { IsCopy: false }
            && await db.Set<Land>().CountAsync(l => l.PlayerId == player.Id && l.Name != "" && !l.IsCopy) >= MostLands)
        {
            throw new Refusal($"You can keep {MostLands} lands beside the copies that the game makes. Delete one first");
        }

        var land = Put(old, player, name, content, cubes);
        (land.Name, land.IsCopy) = (name, isCopy);
    }

    /// <param name="known">The last time of saving that the game knows, in ticks. If the stored land has another time, a copy of it is kept; null
    /// keeps no copy.</param>
    public async Task<Land> SetCurrent(Player player, string content, long? known = null)
    {
        int cubes = CountCubes(content);
        var last = await Find(player, 0);
        if (known is not null && last is { Cubes: > 0 } && last.Saved.Ticks != known && last.Content != content
            && !await db.Set<Land>().AnyAsync(l => l.PlayerId == player.Id && l.Name != "" && l.Cubes == last.Cubes && l.Content == last.Content))
        {
            string name = CopyName(last.Saved);
            for (int i = 1; await db.Set<Land>().AnyAsync(l => l.PlayerId == player.Id && l.Name == name); i++)
            {
                name = CopyName(last.Saved.AddSeconds(i));
            }

            await Save(player, name, last.Content, replaces: false, isCopy: true);
        }

        return Put(last, player, "", content, cubes);
    }

    /// <summary>The previous current land becomes a copy, since it may exist nowhere else.</summary>
    public async Task Choose(Land land, Player player)
    {
        foreach (var one in await db.Set<Land>().Where(l => l.PlayerId == player.Id && l.IsChosen).ToListAsync())
        {
            one.IsChosen = false;
        }

        land.IsChosen = true;

        // Otherwise the copy of the previous land could replace the chosen one.
        await db.SaveChangesAsync();
        await SetCurrent(player, land.Content, known: 0);
    }

    public void Delete(Land land) => db.Remove(land);

    /// <summary>Keeps the first copy of each day as long as possible.</summary>
    private async Task<Land?> CopyToReplace(Player player, string content, int cubes)
    {
        var copies = db.Set<Land>().Where(l => l.PlayerId == player.Id && l.IsCopy);
        if (await copies.FirstOrDefaultAsync(l => l.Cubes == cubes && l.Content == content) is { } same)
        {
            return same;
        }

        var kept = await copies.Where(static l => !l.IsChosen).OrderBy(static l => l.Saved).Select(static l => new { l.Id, l.Saved.Date }).ToListAsync();
        if (kept.Count < MostAutomaticCopies)
        {
            return null;
        }

        var least = kept.Where((l, i) => i > 0 && l.Date == kept[i - 1].Date).FirstOrDefault() ?? kept[0];
        return await copies.SingleAsync(l => l.Id == least.Id);
    }

    private static string CopyName(DateTime saved) => string.Create(CultureInfo.InvariantCulture, $"{saved:yyyy-MM-dd HH:mm:ss}");

    private static int CountCubes(string content) => CubeText.Read(content)?.Count ?? throw new Refusal("This is no land of cubes");

    private Land Put(Land? old, Player player, string name, string content, int cubes)
    {
        var land = old ?? db.Add(new Land { PlayerId = player.Id, Name = name, Content = content }).Entity;

        // Some databases store only microseconds, and the game compares this time.
        var now = DateTime.UtcNow;
        now = now.AddTicks(-(now.Ticks % TimeSpan.TicksPerMillisecond));

        // Clocks can be set back. The new time must still be later than the last, as the game compares the two.
        var next = name.Length == 0 ? land.Saved.AddMilliseconds(1) : now;
        (land.Content, land.Cubes, land.Saved) = (content, cubes, next > now ? next : now);
        return land;
    }
}
