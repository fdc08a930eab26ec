namespace Kobura.Protocol.Mysteries;

/// <summary>A place where the player learns something by looking around.</summary>
public sealed class QVRJSONStoryModeItemArea : QVRJSONStoryModeItemTeleportSpot
{
    public List<QVRJSONDialogue> jsonDialoguesQVR = [];
    public string key = "", spriteID = "", dialogueText = "", visibility = "";

    public string resourceItem = "";

    public bool hasBeenCollected, collectable;
}
