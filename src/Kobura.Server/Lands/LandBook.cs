using Kobura.Protocol.Building;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Lands;

/// <summary>Keeps the lands of each player, and the one with which their rooms begin.</summary>
public sealed class LandBook(KoburaDb db)
{
    private const int Most = 30;

    public async Task<LandRow[]> List(Player player) => await db.Set<Land>().AsNoTracking().Where(l => l.PlayerId == player.Id && l.Name != "")
        .OrderByDescending(static l => l.Saved).Select(static l => new LandRow(l.Id, l.Name, l.Cubes, l.Saved, l.IsChosen)).ToArrayAsync().ConfigureAwait(false);

    /// <summary>One of the player's own; 0 is the one with which their rooms begin. Null if there is none.</summary>
    public Task<Land?> Find(Player player, long id) =>
        db.Set<Land>().FirstOrDefaultAsync(l => l.PlayerId == player.Id && (id == 0 ? l.Name == "" : l.Id == id));

    /// <exception cref="Refusal">Why it can't be kept.</exception>
    public async Task Keep(Player player, string name, string content, bool replaces)
    {
        int cubes = CountOf(content);
        if (name.Trim() != name || name.Length == 0 || name.Any(char.IsControl))
        {
            throw new Refusal("Give the land a name");
        }

        var old = await db.Set<Land>().FirstOrDefaultAsync(l => l.PlayerId == player.Id && l.Name == name).ConfigureAwait(false);
        if (old is not null && !replaces)
        {
            throw new Refusal("There is already a land of that name");
        }

        if (old is null && await db.Set<Land>().CountAsync(l => l.PlayerId == player.Id && l.Name != "").ConfigureAwait(false) >= Most)
        {
            throw new Refusal($"You can keep {Most} lands. Delete one first");
        }

        Put(old, player, name, content, cubes);
    }

    /// <summary>Has the player's next room begin with this.</summary>
    /// <returns>The land as it is kept now.</returns>
    public async Task<Land> BeginWith(Player player, string content) =>
        Put(await Find(player, 0).ConfigureAwait(false), player, "", content, CountOf(content));

    /// <summary>The same with one that is kept under a name.</summary>
    public async Task Choose(Land land, Player player)
    {
        await BeginWith(player, land.Content).ConfigureAwait(false);
        foreach (var one in await db.Set<Land>().Where(l => l.PlayerId == player.Id && l.IsChosen).ToListAsync().ConfigureAwait(false))
        {
            one.IsChosen = false;
        }

        land.IsChosen = true;
    }

    public void Delete(Land land) => db.Remove(land);

    private static int CountOf(string content) => CubeText.Read(content)?.Count ?? throw new Refusal("This is no land of cubes");

    private Land Put(Land? old, Player player, string name, string content, int cubes)
    {
        var land = old ?? db.Add(new Land { PlayerId = player.Id, Name = name, Content = content }).Entity;

        // Not every database keeps more than microseconds, and the game compares it.
        var now = DateTime.UtcNow;
        (land.Content, land.Cubes, land.Saved) = (content, cubes, now.AddTicks(-(now.Ticks % TimeSpan.TicksPerMillisecond)));
        return land;
    }
}
