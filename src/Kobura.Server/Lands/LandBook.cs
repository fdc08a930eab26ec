using System.Globalization;
using Kobura.Protocol;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Lands;

/// <summary>Keeps the lands of each player, and the one with which their rooms begin.</summary>
public sealed class LandBook(KoburaDb db, RateLimits rates)
{
    /// <summary>Lands of the player's own, and copies beside them.</summary>
    private const int Most = 30, MostCopies = 20;

    /// <summary>So few cubes are gone as if it were none. Of the versions of one land some of each time stay, also where a later one has all that an early one had.</summary>
    private const int Few = 40;

    /// <summary>New copies that push out another one: games make two in a minute. To choose that one takes a while.</summary>
    private const int ChosenAtOnce = 40, ChosenInMinute = 10;

    // The copy that this land replaces. Others of the player's changes don't come in between.
    private (string Content, long Id)? _least;

    public async Task<LandRow[]> List(Player player) => await db.Set<Land>().AsNoTracking().Where(l => l.PlayerId == player.Id && l.Name != "")
        .OrderByDescending(static l => l.Saved).Select(static l => new LandRow(l.Id, l.Name, l.Cubes, l.Saved, l.IsChosen)).ToArrayAsync();

    /// <summary>One of the player's own; 0 is the one with which their rooms begin. Null if there is none.</summary>
    public Task<Land?> Find(Player player, long id) =>
        db.Set<Land>().FirstOrDefaultAsync(l => l.PlayerId == player.Id && (id == 0 ? l.Name == "" : l.Id == id));

    /// <param name="isCopy">The game keeps it by itself. It takes no place from the player's own lands.</param>
    /// <exception cref="Refusal">Why it can't be kept.</exception>
    public async Task Keep(Player player, string name, string content, bool replaces, bool isCopy)
    {
        int cubes = CountOf(content);
        if (name.Trim() != name || name.Length == 0 || name.Any(char.IsControl))
        {
            throw new Refusal("Give the land a name");
        }

        var old = await db.Set<Land>().FirstOrDefaultAsync(l => l.PlayerId == player.Id && l.Name == name);
        if (isCopy && old is { IsCopy: true } && old.Content != content)
        {
            // The game names them by the second, and may make several in one.
            await Keep(player, name + " (2)", content, replaces, isCopy);
            return;
        }

        if (old is not null && (!replaces || (isCopy && !old.IsCopy)))
        {
            throw new Refusal("There is already a land of that name");
        }

        if (isCopy)
        {
            old ??= await PlaceForCopy(player, content, cubes);
        }
        else if (old is not { IsCopy: false }
            && await db.Set<Land>().CountAsync(l => l.PlayerId == player.Id && l.Name != "" && !l.IsCopy) >= Most)
        {
            throw new Refusal($"You can keep {Most} lands beside the copies that the game makes. Delete one first");
        }

        var land = Put(old, player, name, content, cubes);
        (land.Name, land.IsCopy) = (name, isCopy);
    }

    /// <summary>Has the player's next room begin with this.</summary>
    /// <param name="known">
    /// When that was kept which the game had last, as ticks. What another machine has kept since, on which the player went on meanwhile, becomes a copy.
    /// </param>
    /// <returns>The land as it is kept now.</returns>
    public async Task<Land> BeginWith(Player player, string content, long? known = null)
    {
        int cubes = CountOf(content);
        var last = await Find(player, 0);
        if (known is not null && last is { Cubes: > 0 } && last.Saved.Ticks != known && last.Content != content
            && !await db.Set<Land>().AnyAsync(l => l.PlayerId == player.Id && l.Name != "" && l.Cubes == last.Cubes && l.Content == last.Content))
        {
            // Two of one second don't replace each other.
            string name = NameOf(last.Saved);
            for (int i = 1; await db.Set<Land>().AnyAsync(l => l.PlayerId == player.Id && l.Name == name); i++)
            {
                name = NameOf(last.Saved.AddSeconds(i));
            }

            await Keep(player, name, last.Content, replaces: false, isCopy: true);
        }

        return Put(last, player, "", content, cubes);
    }

    /// <summary>The same with one that is kept under a name. The one before becomes a copy: the player's games take over what is here, and it may lie nowhere else.</summary>
    public async Task Choose(Land land, Player player)
    {
        await BeginWith(player, land.Content, known: 0);
        foreach (var one in await db.Set<Land>().Where(l => l.PlayerId == player.Id && l.IsChosen).ToListAsync())
        {
            one.IsChosen = false;
        }

        land.IsChosen = true;
    }

    public void Delete(Land land) => db.Remove(land);

    /// <summary>
    /// The copy that a new one replaces: the same land, or if there are too many the one of which the least is gone then, as it stands in others, too. Friends
    /// who build and tear down with the player cause a copy each minute, and the only one of a castle isn't theirs to push out. Of equals it is the one that
    /// others before and after it stand for best. So the first one stays, however many somebody causes. Null while there is room.
    /// </summary>
    private async Task<Land?> PlaceForCopy(Player player, string content, int cubes)
    {
        var copies = db.Set<Land>().Where(l => l.PlayerId == player.Id && l.IsCopy);
        if (await copies.FirstOrDefaultAsync(l => l.Cubes == cubes && l.Content == content) is { } same)
        {
            return same;
        }

        if (await copies.CountAsync() < MostCopies)
        {
            return null;
        }

        if (_least is { } least && least.Content == content)
        {
            return await copies.SingleAsync(l => l.Id == least.Id);
        }

        if (!rates.Allows($"copies of {player.Id}", ChosenAtOnce, ChosenInMinute, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal(Unheard.Much);
        }

        // Everybody's changes would wait while twenty lands are compared.
        throw new Unprepared(async () => _least = (content, await Least(player.Id, content)));
    }

    /// <summary>The number of the copy of which the least is gone where another land takes its place.</summary>
    private async Task<long> Least(long player, string content)
    {
        var kept = await db.Set<Land>().Where(l => l.PlayerId == player && l.IsCopy).OrderBy(static l => l.Saved).ThenBy(static l => l.Id)
            .Select(static l => new { l.Id, l.Saved, l.Content }).ToListAsync();
        int[] alone = CubesAlone(player, [.. kept.Select(static l => l.Content), content]);
        var now = DateTime.UtcNow;
        return kept[Enumerable.Range(1, kept.Count - 1).MinBy(i => (alone[i] / Few, (i + 1 < kept.Count ? kept[i + 1].Saved : now) - kept[i - 1].Saved))].Id;
    }

    /// <summary>
    /// How many of the owner's cubes in each land stand in none of the others, however they are turned. What somebody else has put up there doesn't count: whoever
    /// builds with the owner could add ever new ones until no other land is left.
    /// </summary>
    private static int[] CubesAlone(long owner, string[] lands)
    {
        int[][] all = Array.ConvertAll(lands, l => CubeText.Places(l).Where(c => c.Maker == 0 || c.Maker == owner).Select(static c => c.Place).ToArray());
        byte[] times = new byte[CubeText.MostPlaces];
        foreach (int place in all.SelectMany(static l => l))
        {
            times[place]++;
        }

        return Array.ConvertAll(all, l => l.Count(place => times[place] == 1));
    }

    private static string NameOf(DateTime saved) => string.Create(CultureInfo.InvariantCulture, $"{saved:yyyy-MM-dd HH:mm:ss}");

    private static int CountOf(string content) => CubeText.Read(content)?.Count ?? throw new Refusal("This is no land of cubes");

    private Land Put(Land? old, Player player, string name, string content, int cubes)
    {
        var land = old ?? db.Add(new Land { PlayerId = player.Id, Name = name, Content = content }).Entity;

        // Not every database keeps more than microseconds, and the game compares it.
        var now = DateTime.UtcNow;
        now = now.AddTicks(-(now.Ticks % TimeSpan.TicksPerMillisecond));

        // It would take an earlier one for what a server has left that was begun anew, and clocks are set back.
        var next = name.Length == 0 ? land.Saved.AddMilliseconds(1) : now;
        (land.Content, land.Cubes, land.Saved) = (content, cubes, next > now ? next : now);
        return land;
    }
}
