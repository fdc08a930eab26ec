/*
 * Describes a photo motif and its lines, as a teleport spot whose position starts at -1 instead of
 * the inherited 0.
 */
namespace Kobura.Protocol.Mysteries;

public sealed class QVRJSONStoryModeItemPhoto : QVRJSONStoryModeItemTeleportSpot
{
    public List<QVRJSONDialogue> jsonDialoguesQVR = [];

    public string key = "", spriteID = "", dialogueText = "", visibility = "", resourceItem = "";
    public bool hasBeenCollected, collectable;

    public QVRJSONStoryModeItemPhoto() => position = -1;
}
