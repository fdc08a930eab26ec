namespace Kobura.Protocol.Mysteries;

/// <summary>A thing in a piece of furniture. Its coordinates are relative to its anchor.</summary>
public sealed class QVRJSONStoryModeItemSlot
{
    public const string Open = "OPEN", Close = "CLOSE", Always = "ALLWAYS";

    public List<QVRJSONDialogue> jsonDialoguesQVR = [];

    /// <summary>Name of the thing within its furniture. It never changes.</summary>
    public string key = "";

    /// <summary>The quest that is solved by looking at the thing; empty for none.</summary>
    public string quest = "";

    public string name = "", dialogueText = "", intID = "";

    /// <summary>The kind of gear that the player gets for finding the thing.</summary>
    public string spriteID = "";

    public string resourceItem = "";

    /// <summary>State of the part <see cref="visibilityPosition"/> in which the thing is visible: open, closed or always.</summary>
    public string visibility = "";

    public bool hasBeenCollected, collectable;

    /// <summary>Number of the anchor on which the thing lies.</summary>
    public int position = -1;

    /// <summary>Number of the part that hides the thing; -1 for things that are always visible, -2 for things that never are.</summary>
    public int visibilityPosition = -1;

    /// <summary>Metres between the camera and the thing when the player looks at it.</summary>
    public float zoom = 1.2f;

    public float px, py, pz, rx, ry, rz, sx = 1f, sy = 1f, sz = 1f;
}
