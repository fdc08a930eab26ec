/*
 * Merges the story texts that ship with the game with the rows in the database, and adds what a
 * player has solved or collected. AddMissingObjectives gives every shipped objective a row, whose
 * Id becomes the objective's number. Day and QuestsOf then load the rows that aren't gone and turn
 * each into an objective through Read. Version fingerprints the administrators' changes and is
 * sent along with each day.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Mysteries;

/// <summary>The game's own story texts with the changes by administrators, and the progress of players.</summary>
public sealed class StoryBook(KoburaDb db)
{
    /// <summary>The possession's key is a <see cref="StoryProgress.Mark"/>.</summary>
    public const string SolvedQuestPossession = "story";

    public const string CollectedThingPossession = "story-thing";

    private const string QuestKind = "quest";

    private DbSet<StoryObjective> Objectives => db.Set<StoryObjective>();

    /// <summary>
    /// Inserts only keys without a row, so it can run repeatedly. Rows marked as gone count as
    /// known too, which keeps a removed objective from coming back.
    /// </summary>
    public void AddMissingObjectives()
    {
        var known = Objectives.Select(static o => o.Key).ToHashSet();
        foreach (var day in StoryText.Days)
        {
            Objectives.AddRange(day.Objectives.Where(o => !known.Contains(o.Key))
                .Select(o => new StoryObjective { Key = o.Key, Day = day.Number, Kind = o.Value.objective_type }));
        }

        db.SaveChanges();
    }

    public async Task<QVRJSONStoryModeItems> Day(int number, Player player)
    {
        var day = StoryText.Days.FirstOrDefault(d => d.Number == number) ?? throw new Refusal("There is no such day");
        var rows = await Objectives.AsNoTracking().Where(o => o.Day == number && !o.IsGone).OrderBy(static o => o.Id).ToListAsync();
        // A row that Read can't turn into an objective becomes a placeholder for administrators;
        // for other players OfType drops the null.
        var document = day.With(rows.Select(r => Read(r) ?? (player.IsAdmin ? PlaceholderFor(r) : null)).OfType<QVRJSONObjective>());
        document.version = await Version();
        var collected = await db.Owned(player.Id, CollectedThingPossession);
        foreach (var item in document.qvrJSONStoryModeItems)
        {
            item.slots.ForEach(s => s.hasBeenCollected = collected.Contains(CollectedKey(item.id, s.key)));
        }

        if (player.IsAdmin)
        {
            // Read leaves json_code empty, so this fills it in for administrators. Placeholders
            // already carry their faulty record there and must keep it.
            foreach (var objective in document.All().Where(static o => o.json_code.Length == 0))
            {
                objective.json_code = ToBase64(objective);
            }
        }

        return document;
    }

    /// <summary>The objective in this row; null if the game no longer has it or it can't be read.</summary>
    public static QVRJSONObjective? Read(StoryObjective row)
    {
        // A stored record wins over the game's own text, which is looked up by day and key.
        // Writing the own text to JSON and reading it back yields a new object, so the assignments
        // below don't alter the shared StoryText.
        string? record = row.Record
            ?? (StoryText.Days.FirstOrDefault(d => d.Number == row.Day)?.Objectives.GetValueOrDefault(row.Key) is { } own ? StoryJson.Write(own) : null);
        if (record is null || !StoryKinds.All.TryGetValue(row.Kind, out var kind))
        {
            return null;
        }

        try
        {
            // Number and kind come from the row, whatever the JSON says about them.
            var objective = (QVRJSONObjective)StoryJson.ReadStrictly(record, kind.Record);
            (objective.id, objective.objective_type, objective.json_code) = (row.Id, row.Kind, "");
            return objective;
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>Lets an administrator see and mend a record that can't be read.</summary>
    private static QVRJSONObjective? PlaceholderFor(StoryObjective row)
    {
        // Without a stored record there is nothing to mend, and an unknown kind can't be created.
        if (row.Record is null || !StoryKinds.All.ContainsKey(row.Kind))
        {
            return null;
        }

        var objective = StoryKinds.New(row.Kind);
        (objective.id, objective.name, objective.json_code) = (row.Id, "Faulty: mend its text", ToBase64(JsonSerializer.Deserialize<JsonElement>(row.Record)));
        return objective;
    }

    private static string ToBase64(object record) => Convert.ToBase64String(System.Text.Encoding.UTF8.GetBytes(StoryJson.WriteForPeople(record)));

    public async Task<JSONSolvedQuests> QuestsOf(Player player)
    {
        var rows = await Objectives.AsNoTracking().Where(static o => o.Kind == QuestKind && !o.IsGone).OrderBy(static o => o.Id).ToListAsync();
        var solved = await db.Owned(player.Id, SolvedQuestPossession);
        // Quests that can't be read are left out here, for administrators too.
        return StoryProgress.CreateUnsolved(rows.Select(static r => (r.Day, Quest: Read(r) as QVRJSONStoryQuest)).Where(static r => r.Quest is not null)!).With(solved);
    }

    /// <summary>
    /// Hashes only rows that differ from the game's own text, plus outfits and choices. Each query
    /// is sorted by Id because the same data in another order would give another hash. The first 8
    /// bytes become 16 hex digits.
    /// </summary>
    public async Task<string> Version()
    {
        var changed = await Objectives.AsNoTracking().Where(static o => o.Record != null || o.IsGone).OrderBy(static o => o.Id)
            .Select(static o => new { o.Id, o.Day, o.IsGone, o.Record }).ToListAsync();
        var outfits = await db.Set<StoryOutfit>().AsNoTracking().OrderBy(static o => o.Id).Select(static o => new { o.Id, o.Position }).ToListAsync();
        var choices = await db.Set<StoryWardrobe>().AsNoTracking().OrderBy(static c => c.Id)
            .Select(static c => new { c.Id, c.Person, c.IsActive, c.Outfit }).ToListAsync();
        return Convert.ToHexString(SHA256.HashData(JsonSerializer.SerializeToUtf8Bytes(new { changed, outfits, choices })).AsSpan(0, 8));
    }

    /// <summary>
    /// Furniture 7 and thing "lamp" give "7/lamp". Day compares this with stored possession keys,
    /// so changing the format would lose what players have collected.
    /// </summary>
    public static string CollectedKey(int furniture, string thing) => string.Create(CultureInfo.InvariantCulture, $"{furniture}/{thing}");
}
