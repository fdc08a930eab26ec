namespace Kobura.Protocol.Mysteries;

/// <summary>Something worth a photo.</summary>
public sealed class QVRJSONStoryModeItemPhoto : QVRJSONStoryModeItemTeleportSpot
{
    /// <summary>What the player thinks of the picture.</summary>
    public List<QVRJSONDialogue> jsonDialoguesQVR = [];

    public string key = "", spriteID = "", dialogueText = "", visibility = "", resourceItem = "";
    public bool hasBeenCollected, collectable;

    public QVRJSONStoryModeItemPhoto() => position = -1;
}
