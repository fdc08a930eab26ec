/*
 * Gathers what a player gets of one day: the chapter's start and a list for each kind of object.
 * StoryDay.With creates it and passes objects one by one to Add, which sorts them by class; All
 * joins the lists again. People are the exception in both directions, since their list belongs to
 * chapterInit.
 */
namespace Kobura.Protocol.Mysteries;

public sealed class QVRJSONStoryModeItems
{
    /// <summary>Changes whenever an administrator changes any day of the story, or the clothes in it.</summary>
    public string version = "";

    public QVRJSONStoryModeChapterInit chapterInit = new();
    public List<QVRJSONStoryQuest> quests = [];
    public List<QVRJSONStoryModeItem> qvrJSONStoryModeItems = [];
    public List<QVRJSONStoryModeItemArea> areas = [];
    public List<QVRJSONStoryModeItemPhoto> photos = [];
    public List<QVRJSONStoryModeItemTeleportSpot> teleportLocations = [];
    public List<QVRJSONStoryModeItemAutoTrigger> autoTriggers = [];

    /// <summary>
    /// Builds a new collection at each call, so later additions don't show in it, but the objects
    /// in it are the same ones.
    /// </summary>
    public IEnumerable<QVRJSONObjective> All() => [.. quests, .. teleportLocations, .. photos, .. areas, .. chapterInit.npcs, .. qvrJSONStoryModeItems, .. autoTriggers];

    internal void Add(QVRJSONObjective objective)
    {
        switch (objective)
        {
            case QVRJSONStoryQuest quest:
                quests.Add(quest);
                break;
            case QVRJSONStoryModeItem item:
                qvrJSONStoryModeItems.Add(item);
                break;
            case QVRJSONStoryModeItemArea area:
                areas.Add(area);
                break;
            case QVRJSONStoryModeItemPhoto photo:
                photos.Add(photo);
                break;
            // Areas and photos are teleport spots too, so their cases have to stand above this
            // one.
            case QVRJSONStoryModeItemTeleportSpot spot:
                teleportLocations.Add(spot);
                break;
            case QVRJSONStoryModeItemAutoTrigger trigger:
                autoTriggers.Add(trigger);
                break;
            case QVRJSONStoryModeChapterNPC person:
                chapterInit.npcs.Add(person);
                break;
        }
    }
}
