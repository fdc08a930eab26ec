namespace Kobura.Protocol.Mysteries;

/// <summary>Everything that the story can put into its map, by the name that editors and texts give it.</summary>
public static class StoryKinds
{
    public static IReadOnlyDictionary<string, (Type Record, string Tells)> All { get; } = new Dictionary<string, (Type, string)>
    {
        ["teleport"] = (typeof(QVRJSONStoryModeItemTeleportSpot), "A spot to jump to"),
        ["photo"] = (typeof(QVRJSONStoryModeItemPhoto), "Something worth a photo"),
        ["area"] = (typeof(QVRJSONStoryModeItemArea), "A place that tells something"),
        ["person"] = (typeof(QVRJSONStoryModeChapterNPC), "Somebody to talk to"),
        ["item"] = (typeof(QVRJSONStoryModeItem), "Furniture with things in it"),
        ["trigger"] = (typeof(QVRJSONStoryModeItemAutoTrigger), "Ground on which somebody speaks"),
    };

    public static string Of(QVRJSONObjective objective) => All.First(k => k.Value.Record == objective.GetType()).Key;

    /// <summary>Everybody's texts and lines, for who checks or translates them.</summary>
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
