/*
 * Ties the names of kinds to the classes of their records. Of finds the name for an object, New
 * makes an object with sample content for a name, and Lines collects what an object says, wherever
 * its class keeps it. StoryText uses the same names for its blocks, so a further kind needs an
 * entry in the table and an arm in New as well as a way through StoryText.Read and
 * QVRJSONStoryModeItems.Add.
 */
namespace Kobura.Protocol.Mysteries;

public static class StoryKinds
{
    public static IReadOnlyDictionary<string, (Type Record, string Tells)> All { get; } = new Dictionary<string, (Type, string)>
    {
        ["quest"] = (typeof(QVRJSONStoryQuest), "A riddle to solve"),
        ["teleport"] = (typeof(QVRJSONStoryModeItemTeleportSpot), "A spot to jump to"),
        ["photo"] = (typeof(QVRJSONStoryModeItemPhoto), "Something worth a photo"),
        ["area"] = (typeof(QVRJSONStoryModeItemArea), "A place that tells something"),
        ["person"] = (typeof(QVRJSONStoryModeChapterNPC), "Somebody to talk to"),
        ["item"] = (typeof(QVRJSONStoryModeItem), "Furniture with things in it"),
        ["trigger"] = (typeof(QVRJSONStoryModeItemAutoTrigger), "Ground on which somebody speaks"),
    };

    /// <summary>
    /// Compares exact classes, because a photo or an area is also a teleport spot and would
    /// otherwise match "teleport". A class that isn't in the table makes First throw.
    /// </summary>
    public static string Of(QVRJSONObjective objective) => All.First(k => k.Value.Record == objective.GetType()).Key;

    /// <summary>
    /// "teleport" has no arm of its own: the default arm makes the spot, and does so for unlisted
    /// names too.
    /// </summary>
    public static QVRJSONObjective New(string kind)
    {
        QVRJSONDialogue[] lines = [new() { text = "..." }];
        QVRJSONObjective made = kind switch
        {
            "quest" => new QVRJSONStoryQuest { quest_type = QVRJSONStoryQuest.Optional },
            "photo" => new QVRJSONStoryModeItemPhoto { resourceItem = "mysteries/photo", jsonDialoguesQVR = [.. lines] },
            "area" => new QVRJSONStoryModeItemArea { resourceItem = "mysteries/area", jsonDialoguesQVR = [.. lines] },
            "trigger" => new QVRJSONStoryModeItemAutoTrigger { resourceItem = "mysteries/trigger", jsonDialoguesQVR = [.. lines] },
            "person" => new QVRJSONStoryModeChapterNPC { keyNPC = MysteryCast.All[0].Key, jsonDialoguesQVR = [new() { keyNPC = MysteryCast.All[0].Name, text = "..." }] },
            "item" => new QVRJSONStoryModeItem
            {
                resourceItem = "mysteries/chest",
                actions =
                [
                    new() { name = "Open the lid", actualAction = QVRJSONStoryModeItemAction.Open },
                    new() { name = "Close the lid", actualAction = QVRJSONStoryModeItemAction.Close },
                    new() { name = "Step back", actualAction = QVRJSONStoryModeItemAction.Exit },
                ],
                slots =
                [
                    new()
                    {
                        // Both numbers are 0: the thing lies on anchor 0 and shows while part 0 is
                        // open. The lid's two actions move that part, as their position stays at
                        // its default of 0.
                        key = "thing", name = "...", resourceItem = "mysteries/leaf-card", position = 0, visibilityPosition = 0,
                        visibility = QVRJSONStoryModeItemSlot.Open, zoom = 0.55f, jsonDialoguesQVR = [.. lines],
                    },
                ],
            },
            _ => new QVRJSONStoryModeItemTeleportSpot(),
        };
        made.objective_type = kind;
        return made;
    }

    /// <summary>
    /// Puts the lines that follow a yes directly behind their question, one level deep: a question
    /// A with B and C after a yes, then D, gives A, B, C, D. Furniture yields the lines of its
    /// things first, then those of its locked parts. Quests and plain teleport spots yield nothing.
    /// </summary>
    public static IEnumerable<QVRJSONDialogue> Lines(QVRJSONObjective objective) => (objective switch
    {
        QVRJSONStoryModeItemArea area => area.jsonDialoguesQVR,
        QVRJSONStoryModeItemPhoto photo => photo.jsonDialoguesQVR,
        QVRJSONStoryModeChapterNPC person => person.jsonDialoguesQVR,
        QVRJSONStoryModeItemAutoTrigger trigger => trigger.jsonDialoguesQVR,
        QVRJSONStoryModeItem item => item.slots.SelectMany(static s => s.jsonDialoguesQVR).Concat(item.actions.SelectMany(static a => a.jsonDialoguesQVR ?? [])),
        _ => [],
    }).SelectMany(static l => (l.jsonDialoguesQVR ?? []).Prepend(l));
}
