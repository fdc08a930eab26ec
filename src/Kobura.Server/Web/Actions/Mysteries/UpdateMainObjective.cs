using System.Globalization;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Changes, copies or removes an element of the story. Reply: OK†message. Fields: "id"; "px" to "sz", its place, turn and size; "name"; "chapters",
/// the number of its day; "live", "1" or "0"; "intID"; "resourceItem"; "position"; "quest", the quest that it solves; "newNotUpdate", "1" to add a
/// copy; "deleteConfirm", "1" to remove the element. A quest also has "kind", its type, and "tells", its description. A person also has "who", the
/// person's key. A new element that isn't a copy has the "id" 0, "objective" (its kind), "chapter" (its day), and its name, place and turn.
/// </summary>
[Allow(Who.Admin)]
public sealed class UpdateMainObjective(KoburaDb db) : WebAction
{
    private const float LargestPlacementValue = 1000f;

    public override async Task<string> Run(Ask ask)
    {
        int id = ask.Number("id", 0, int.MaxValue);
        var row = id == 0 ? null : await db.Set<StoryObjective>().FindAsync(id) ?? throw new Refusal("This is gone already");
        if (ask.Text("deleteConfirm") == "1")
        {
            (row ?? throw new Refusal("This is gone already")).IsGone = true;
            return Reply.Ok("Removed");
        }

        var objective = row is null ? NewObjective(ask) : StoryBook.Read(row) ?? throw new Refusal("Its text is faulty. Mend that first");
        SetNameAndPlace(objective, ask);
        if (row is not null)
        {
            SetDetails(objective, ask);
        }

        string kind = StoryKinds.Of(objective);
        int day = int.TryParse(ask.Optional("chapters"), NumberStyles.None, CultureInfo.InvariantCulture, out int told) ? told : row?.Day ?? ask.Number("chapter", 0, 1000);
        if (StoryText.Days.All(d => d.Number != day))
        {
            throw new Refusal("There is no such day");
        }

        if (row is null || ask.Text("newNotUpdate") == "1")
        {
            row = db.Add(new StoryObjective { Key = "own/" + Guid.NewGuid().ToString("N"), Kind = kind }).Entity;
            if (objective is QVRJSONStoryQuest quest)
            {
                // A new quest gets a key of its own. Otherwise it would be solved together with the original.
                quest.quest = row.Key[..12];
            }
        }

        (row.Day, row.Record) = (day, StoryJson.Write(objective));
        return Reply.Ok("Saved");
    }

    private static QVRJSONObjective NewObjective(Ask ask) =>
        StoryKinds.All.ContainsKey(ask.Text("objective")) ? StoryKinds.New(ask.Text("objective")) : throw new Refusal("The story knows nothing of that kind");

    private static void SetNameAndPlace(QVRJSONObjective objective, Ask ask)
    {
        objective.name = ask.Text("name").Trim();
        if (objective.name.Length == 0 && objective is not QVRJSONStoryModeChapterNPC)
        {
            throw new Refusal("It needs a name");
        }

        (objective.px, objective.py, objective.pz) = (ReadFloat(ask, "px"), ReadFloat(ask, "py"), ReadFloat(ask, "pz"));
        (objective.rx, objective.ry, objective.rz) = (ReadFloat(ask, "rx"), ReadFloat(ask, "ry"), ReadFloat(ask, "rz"));
    }

    private static void SetDetails(QVRJSONObjective objective, Ask ask)
    {
        (objective.sx, objective.sy, objective.sz) = (ReadFloat(ask, "sx"), ReadFloat(ask, "sy"), ReadFloat(ask, "sz"));
        objective.isLIVE = ask.Text("live") == "1";
        string look = ask.Optional("resourceItem");
        if (objective is QVRJSONStoryModeItemTeleportSpot spot)
        {
            (spot.intID, spot.position) = (ask.Optional("intID"), ask.Number("position", -1, int.MaxValue));
        }

        if (objective is QVRJSONStoryQuest quest)
        {
            quest.quest_type = QVRJSONStoryQuest.Kinds.Contains(ask.Text("kind")) ? ask.Text("kind") : throw new Refusal("The field kind must be one of the story's");
            quest.quest_description = ask.Text("tells", 300);
        }
        else
        {
            objective.quest = ask.Optional("quest");
        }

        switch (objective)
        {
            case QVRJSONStoryModeChapterNPC person when MysteryCast.Find(ask.Optional("who")) is { } who:
                foreach (var line in StoryKinds.Lines(person).Where(l => l.keyNPC == person.keyNPC.Replace('_', ' ')))
                {
                    line.keyNPC = who.Name;
                }

                person.keyNPC = who.Key;
                break;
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

    private static float ReadFloat(Ask ask, string field) =>
        float.TryParse(ask.Text(field), NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && MathF.Abs(number) <= LargestPlacementValue
            ? number
            : throw new Refusal($"The field {field} must be a number up to {LargestPlacementValue}");
}
