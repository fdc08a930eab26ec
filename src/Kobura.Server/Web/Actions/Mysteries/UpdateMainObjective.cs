using System.Globalization;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Changes something of the story, adds a copy of it or removes it. Fields: id; px to sz; name; chapters, the number of its day;
/// live, "1" or "0"; intID; resourceItem; position; newNotUpdate, "1" to add; deleteConfirm, "1" to remove. For something new
/// without a model id is 0 and objective its kind. Reply: OK†message.
/// </summary>
[Allow(Who.Admin)]
public sealed class UpdateMainObjective(KoburaDb db) : WebAction
{
    private const float Farthest = 1000f;

    public override async Task<string> Run(Ask ask)
    {
        int id = ask.Number("id", 0, int.MaxValue);
        var row = id == 0 ? null : await db.Set<StoryObjective>().FindAsync(id).ConfigureAwait(false) ?? throw new Refusal("This is gone already");
        if (ask.Text("deleteConfirm") == "1")
        {
            (row ?? throw new Refusal("This is gone already")).IsGone = true;
            return Reply.Ok("Removed");
        }

        var objective = row is null ? New(ask.Text("objective")) : StoryBook.Read(row) ?? throw new Refusal("This is gone already");
        Fill(objective, ask);
        string kind = StoryKinds.Of(objective);
        int day = int.TryParse(ask.Optional("chapters"), NumberStyles.None, CultureInfo.InvariantCulture, out int told) ? told : row?.Day ?? ask.Number("chapter", 0, 1000);
        if (StoryText.Days.All(d => d.Number != day))
        {
            throw new Refusal("There is no such day");
        }

        if (row is null || ask.Text("newNotUpdate") == "1")
        {
            row = db.Add(new StoryObjective { Key = "own/" + Guid.NewGuid().ToString("N"), Kind = kind }).Entity;
        }

        (row.Day, row.Record) = (day, StoryJson.Write(objective));
        return Reply.Ok("Saved");
    }

    private static QVRJSONObjective New(string kind) =>
        StoryKinds.All.TryGetValue(kind, out var known) ? (QVRJSONObjective)Activator.CreateInstance(known.Record)! : throw new Refusal("The story knows nothing of that kind");

    private static void Fill(QVRJSONObjective objective, Ask ask)
    {
        (objective.px, objective.py, objective.pz) = (Place(ask, "px"), Place(ask, "py"), Place(ask, "pz"));
        (objective.rx, objective.ry, objective.rz) = (Place(ask, "rx"), Place(ask, "ry"), Place(ask, "rz"));
        (objective.sx, objective.sy, objective.sz) = (Place(ask, "sx"), Place(ask, "sy"), Place(ask, "sz"));
        (objective.name, objective.isLIVE) = (ask.Text("name"), ask.Text("live") == "1");
        string look = ask.Optional("resourceItem");
        if (objective is QVRJSONStoryModeItemTeleportSpot spot)
        {
            (spot.intID, spot.position) = (ask.Optional("intID"), ask.Number("position", -1, int.MaxValue));
        }

        switch (objective)
        {
            case QVRJSONStoryModeItem item:
                (item.resourceItem, item.position) = (look, ask.Number("position", -1, int.MaxValue));
                break;
            case QVRJSONStoryModeItemArea area:
                area.resourceItem = look;
                break;
            case QVRJSONStoryModeItemPhoto photo:
                photo.resourceItem = look;
                break;
            case QVRJSONStoryModeItemAutoTrigger trigger:
                trigger.resourceItem = look;
                break;
        }
    }

    private static float Place(Ask ask, string field) =>
        float.TryParse(ask.Text(field), NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && MathF.Abs(number) <= Farthest
            ? number
            : throw new Refusal($"The field {field} must be a number up to {Farthest}");
}
