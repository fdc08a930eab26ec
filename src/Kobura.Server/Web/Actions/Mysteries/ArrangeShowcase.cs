/*
 * Edits the figures of one set and then replies with that set's list, so the caller sees the
 * result of the change at once. The switch only stages changes in the database context, and the
 * save after it writes them before the list is read back. A fetch matches no case and goes
 * straight on to the reading. A refusal leaves the method before that save.
 */
using System.Globalization;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Figures that administrators put into a map. fetch, update, delete and deleteAll reply with all figures of a
/// set, as <see cref="QVR_NPC_Jsons.JSONNPCExtraUsers"/>. Field: "extra_id", the set. update also takes id (0 for
/// a new figure), npcId, posx to rotz and idle. For a new figure it also takes position, the outfit's place in
/// the person's list. delete also takes id.
/// </summary>
[Allow(Who.Admin)]
[Answers("fetch_QVR_NPCs_Showcase", "update_QVR_NPCs_Showcase", "delete_QVR_NPCs_Showcase", "deleteAll_QVR_NPCs_Showcase")]
public sealed class ArrangeShowcase(KoburaDb db, StoryClothes clothes) : WebAction
{
    private const int MostFiguresPerSet = 60;

    public override async Task<string> Run(Ask ask)
    {
        var all = db.Set<ShowcasePerson>();
        // An empty extra_id means set 0, for deleteAll as well.
        int set = ask.Optional("extra_id").Length > 0 ? ask.Number("extra_id", 0, int.MaxValue) : 0;
        switch (ask.Func)
        {
            case "update_QVR_NPCs_Showcase":
                int id = ask.Number("id", 0, int.MaxValue), number = ask.Number("npcId", 0, int.MaxValue);
                // The number must belong to somebody in the cast, because the reply leaves out
                // rows whose person isn't found there.
                if (MysteryCast.All.All(p => p.Number != number))
                {
                    throw new Refusal("Choose somebody first");
                }

                // With 59 rows in the set the new figure becomes the 60th; with 60 it is refused.
                if (id == 0 && await all.CountAsync(p => p.Set == set) >= MostFiguresPerSet)
                {
                    throw new Refusal("There is no room for more");
                }

                // Id 0 adds a new row, another id loads a tracked one. The assignments below
                // overwrite its set too, so an update can move a figure to the set in extra_id.
                var person = id == 0 ? all.Add(new ShowcasePerson()).Entity : await all.FindAsync(id) ?? throw new Refusal("This is gone already");
                (person.Set, person.Person, person.Idle) = (set, number, ask.Number("idle", 0, 100));
                (person.X, person.Y, person.Z) = (ReadFloat(ask, "posx"), ReadFloat(ask, "posy"), ReadFloat(ask, "posz"));
                (person.TurnX, person.TurnY, person.TurnZ) = (ReadFloat(ask, "rotx"), ReadFloat(ask, "roty"), ReadFloat(ask, "rotz"));
                // The field position is read just for a new figure; an update keeps the stored
                // outfit.
                person.Outfit = id == 0 ? ask.Number("position", 0, StoryClothes.HighestListPosition) : person.Outfit;
                break;
            case "delete_QVR_NPCs_Showcase":
                all.Remove(await all.FindAsync(ask.Number("id", 1, int.MaxValue)) ?? throw new Refusal("This is gone already"));
                break;
            case "deleteAll_QVR_NPCs_Showcase":
                all.RemoveRange(all.Where(p => p.Set == set));
                break;
        }

        // Must come before the query below, which reads from the database and wouldn't find a row
        // that is only staged.
        await db.SaveChangesAsync();
        var shown = new QVR_NPC_Jsons.JSONNPCExtraUsers();
        foreach (var row in await all.AsNoTracking().Where(p => p.Set == set).OrderBy(static p => p.Id).ToListAsync())
        {
            if (MysteryCast.All.FirstOrDefault(p => p.Number == row.Person) is { } who)
            {
                shown.jsonNPCExtraUsers.Add(new()
                {
                    id = row.Id,
                    npc_id = row.Person,
                    extraId = row.Set,
                    idle = row.Idle,
                    npc_name = who.Name,
                    npc_key = who.Key,
                    pos_x = row.X,
                    pos_y = row.Y,
                    pos_z = row.Z,
                    rot_x = row.TurnX,
                    rot_y = row.TurnY,
                    rot_z = row.TurnZ,
                    base64_content = (await clothes.NewestAt(who, row.Outfit))?.Look ?? "",
                });
            }
        }

        // Counts the figures listed, not the rows, so it agrees with the list even when a row was
        // skipped.
        shown.totalPartners = shown.jsonNPCExtraUsers.Count;
        return StoryJson.Write(shown);
    }

    /// <summary>
    /// Parses with the invariant culture, so "1.5" is read alike whatever the server's locale, and
    /// "1,5" is refused. The range is -1000 to 1000 with both ends included; NaN and infinity fail
    /// that comparison and are refused too.
    /// </summary>
    private static float ReadFloat(Ask ask, string field) =>
        float.TryParse(ask.Text(field), NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && MathF.Abs(number) <= 1000f
            ? number
            : throw new Refusal($"The field {field} must be a number");
}
