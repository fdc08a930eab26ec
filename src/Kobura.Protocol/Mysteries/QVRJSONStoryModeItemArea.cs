namespace Kobura.Protocol.Mysteries;

/// <summary>A place that tells something to a player who looks round in it.</summary>
public sealed class QVRJSONStoryModeItemArea : QVRJSONStoryModeItemTeleportSpot
{
    public List<QVRJSONDialogue> jsonDialoguesQVR = [];
    public string key = "", spriteID = "", dialogueText = "", visibility = "";

    /// <summary>Template of its looks.</summary>
    public string resourceItem = "";

    public bool hasBeenCollected, collectable;
}
